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
