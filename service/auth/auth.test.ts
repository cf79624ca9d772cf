/*
 * Signs in, renews tokens, ends sessions and resets passwords by sending requests to the app, and
 * checks the statuses and messages that come back. Each test gets its own client from testClient;
 * after signIn, the later send calls go out in that member's name until another sign-in or bearing
 * changes the token. Where a limit of minutes or a day matters, Date.now is mocked instead of
 * waiting.
 */
import type { SignIn } from '../../src/api/auth';
import { testClient } from '../testClient';

const MEMBER = '034 00 000 01';

test('a refresh token serves until the phone has shown that the new pair reached it', async () => {
  const { send, signIn, bearing } = testClient();
  const { data: first } = await signIn('+261 34 00 000 01');
  const renew = ({ refreshToken }: Pick<SignIn, 'refreshToken'>) =>
    send<SignIn>('POST', '/api/auth/refresh', { refreshToken });

  // The first answer is lost, and the phone still uses its old access token.
  await renew(first);
  // The old access token is tied to the first refresh token, so using it does not clear
  // formerToken. That is why the next renewal with the first token still works.
  expect((await send('GET', '/api/auth/me')).httpStatus).toBe(200);
  const { data: second } = await renew(first);
  // Using an access token of the new pair proves that the pair arrived: acceptToken then clears
  // formerToken, and the first refresh token gets 401.
  bearing(second.accessToken);
  expect((await send('GET', '/api/auth/me')).httpStatus).toBe(200);
  expect((await renew(first)).httpStatus).toBe(401);

  // No access token of the third pair is used here. Renewing with the third refresh token makes it
  // the former one, which pushes the second out.
  const { data: third } = await renew(second);
  expect((await renew(third)).httpStatus).toBe(200);
  expect((await renew(second)).httpStatus).toBe(401);
});

test('whoever signs out after a lost renewal is signed out', async () => {
  const { send, signIn } = testClient();
  const { refreshToken } = (await signIn(MEMBER)).data;
  await send('POST', '/api/auth/refresh', { refreshToken });
  // The phone knows only the token from before the lost renewal, so signing out has to work with a
  // former token too.
  await send('POST', '/api/auth/logout', { refreshToken });
  expect((await send('GET', '/api/auth/me')).httpStatus).toBe(401);
});

test('an access token runs out after a quarter of an hour', async () => {
  const { send, signIn } = testClient();
  await signIn(MEMBER);
  const start = Date.now();
  const clock = jest.spyOn(Date, 'now');
  // Access tokens last 15 minutes from their issue, so 14 is just inside the limit and 16 just
  // outside.
  clock.mockReturnValue(start + 14 * 60_000);
  expect((await send('GET', '/api/auth/me')).httpStatus).toBe(200);
  clock.mockReturnValue(start + 16 * 60_000);
  expect((await send('GET', '/api/auth/me')).httpStatus).toBe(401);
});

test.each([
  ['034 00 000 07', 'pending_admin'],
  ['034 00 000 08', 'suspended'],
  ['034 00 000 09', 'disabled'],
  ['034 00 000 10', 'rejected'],
])('%s signs in, %s, and gets no further than the status page', async (phone, status) => {
  const { send, signIn } = testClient();
  expect((await signIn(phone)).data.user.status).toBe(status);
  expect(await send('GET', '/api/notifications')).toMatchObject({
    httpStatus: 403,
    status,
    message: expect.stringMatching(/^Votre /),
  });
  // The app sends these by itself on the status page. A 403 would end the session.
  expect(await send('GET', '/api/auth/me')).toMatchObject({ httpStatus: 200, data: { status } });
  expect(await send('GET', '/api/notifications/unread-count')).toMatchObject({ httpStatus: 200 });
  expect(await send('POST', '/api/users/me/push-token', { token: 'x' })).toMatchObject({
    httpStatus: 200,
  });
});

test('a phone gets the messages of the member signed in there, for as long as that lasts', async () => {
  const { store, send, signIn } = testClient();
  const readers = () =>
    store.sessions
      .filter(({ pushToken }) => pushToken === 'phone')
      .map(({ accountId }) => accountId);
  const announce = () => send('POST', '/api/users/me/push-token', { token: 'phone' });
  await signIn(MEMBER);
  await announce();
  await signIn('034 00 000 02');
  await announce();
  // Both sessions announced the same push token, but only the later one may keep it. Otherwise the
  // first member's messages would still reach this phone.
  expect(readers()).toEqual([2]);
  // New sessions are added at the end of the list, so the last one is that of the second sign-in.
  const { id } = store.sessions.at(-1)!;
  await send('DELETE', `/api/auth/sessions/${id}`);
  expect(readers()).toEqual([]);
});

test('a suspension ends on its day', async () => {
  const { store, signIn } = testClient();
  const account = store.accounts.find(({ status }) => status === 'suspended');
  // The end is set one second in the past, and the sign-in itself has to notice it.
  Object.assign(account ?? {}, { suspended_until: new Date(Date.now() - 1000).toISOString() });
  expect((await signIn('034 00 000 08')).data.user.status).toBe('active');
});

test('ten wrong passwords within a minute close the number for the rest of it', async () => {
  const { signIn } = testClient();
  for (let i = 0; i < 10; i += 1) {
    expect((await signIn(MEMBER, 'faux')).httpStatus).toBe(401);
  }
  // The password is right this time: the limit goes by the failed tries for the number, not by
  // what is typed now.
  expect(await signIn(MEMBER)).toMatchObject({
    httpStatus: 429,
    message: 'Trop de tentatives de connexion. Réessayez dans une minute.',
  });
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 61_000);
  expect((await signIn(MEMBER)).httpStatus).toBe(200);
});

test('a new password takes the right code, once, and ends the open sessions', async () => {
  const { send, signIn } = testClient();
  await signIn(MEMBER);
  const { data } = await send<{ resetToken: string }>('POST', '/api/auth/forgot-password', {
    phone: MEMBER,
  });
  const { code } = await send<unknown, { code: string }>('GET', `/demo/sms?phone=0340000001`);
  const reset = (typed: string) =>
    send('POST', '/api/auth/reset-password', { ...data, code: typed, newPassword: 'nouveau-mot' });

  // The wrong code is chosen by looking at the real one, so it can never be right by chance.
  expect((await reset(code === '000000' ? '000001' : '000000')).httpStatus).toBe(400);
  expect((await reset(code)).httpStatus).toBe(200);
  // The code was deleted when it was used. answerRepeats replaces only a 404 or 409, so this 400
  // comes through unchanged.
  expect((await reset(code)).httpStatus).toBe(400);
  expect((await send('GET', '/api/auth/me')).httpStatus).toBe(401);
  expect((await signIn(MEMBER)).httpStatus).toBe(401);
  expect((await signIn(MEMBER, 'nouveau-mot')).httpStatus).toBe(200);
});

test('a member was last seen at the visit before this one', async () => {
  const { signIn, send } = testClient();
  const start = Date.now();
  const clock = jest.spyOn(Date, 'now');
  const lastSeen = async (minutes: number) => {
    clock.mockReturnValue(start + minutes * 60_000);
    // Signing in again is needed at each step, because an access token from the step before may
    // have run out.
    await signIn(MEMBER);
    return (await send<{ last_seen: string }>('GET', '/api/auth/me')).data.last_seen;
  };
  const before = await lastSeen(0);
  expect(await lastSeen(20)).toBe(before);
  // Minutes 0 and 20 belong to one visit. Minute 1460 opens another, so last_seen moves to minute
  // 20, the last request of the earlier visit; minute 1465 belongs to the new visit and changes
  // nothing.
  const next = await lastSeen(20 + 24 * 60);
  expect(Date.parse(next)).toBe(start + 20 * 60_000);
  expect(await lastSeen(25 + 24 * 60)).toBe(next);
});
