import { interrupt } from '../testing/interrupt';
import { accountPictures } from './accountPictures';

jest.mock('../platform/device/pictures', () => ({ photoForm: async () => new FormData() }));

afterEach(() => jest.restoreAllMocks());

test.each([
  ['refused for a reason goes nowhere else', 400, ['cover']],
  [
    'that has no address of its own is sent as a kind of avatar',
    404,
    ['cover', 'avatar?type=cover'],
  ],
])('a banner %s', async (_what, status, addresses) => {
  const sent = interrupt((request) =>
    request.endsWith('/me/cover') ? Response.json({ success: false }, { status }) : undefined,
  );
  await accountPictures.changeCover({} as never).catch(() => undefined);
  expect(sent).toEqual(addresses.map((address) => `POST /api/users/me/${address}`));
});
