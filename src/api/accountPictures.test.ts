import { interrupt } from '../testing/interrupt';
import { accountPictures } from './accountPictures';

jest.mock('../platform/device/pictures', () => ({ photoForm: async () => new FormData() }));

afterEach(() => jest.restoreAllMocks());

test.each([
  [400, '{"success":false}'],
  [404, '404 Not Found'],
])('a banner whose own address answers %i is sent as a kind of avatar', async (status, body) => {
  const sent = interrupt((request) =>
    request.endsWith('/me/cover') ? new Response(body, { status }) : undefined,
  );
  await accountPictures.changeCover({} as never).catch(() => undefined);
  expect(sent).toEqual(['POST /api/users/me/cover', 'POST /api/users/me/avatar?type=cover']);
});

test.each([
  ['a photo', new Uint8Array([0xff, 0xd8, 0xff]), 'data:image/jpeg;base64,/9j/'],
  ['a drawing', '<svg/>', 'data:image/svg+xml;base64,PHN2Zy8+'],
])(
  'the certificate of residence, %s, comes with the token, which no other host gets',
  async (_what, body, shown) => {
    const sent = interrupt(() => new Response(body));
    expect(await accountPictures.residenceDoc('/uploads/d1')).toMatchObject({ data: shown });
    const elsewhere = 'https://elsewhere.example/uploads/d1';
    expect(await accountPictures.residenceDoc(elsewhere)).toMatchObject({ data: elsewhere });
    expect(sent).toEqual(['GET /uploads/d1']);
  },
);
