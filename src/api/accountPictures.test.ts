import { interrupt } from '../testing/interrupt';
import { accountPictures } from './accountPictures';

jest.mock('../platform/device/pictures', () => ({ photoForm: async () => new FormData() }));

afterEach(() => jest.restoreAllMocks());

const REFUSAL = '{"success":false}';

test.each([
  ['refused for a reason goes nowhere else', 400, REFUSAL, ['cover']],
  [
    'that has no address of its own is sent as a kind of avatar',
    404,
    REFUSAL,
    ['cover', 'avatar?type=cover'],
  ],
  [
    'whose missing address is answered with a plain page goes there too',
    404,
    '404 Not Found',
    ['cover', 'avatar?type=cover'],
  ],
])('a banner %s', async (_what, status, body, addresses) => {
  const sent = interrupt((request) =>
    request.endsWith('/me/cover') ? new Response(body, { status }) : undefined,
  );
  await accountPictures.changeCover({} as never).catch(() => undefined);
  expect(sent).toEqual(addresses.map((address) => `POST /api/users/me/${address}`));
});
