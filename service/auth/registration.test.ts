/*
 * Follows a newcomer from the registration form to approval by an administrator, and checks codes,
 * uploads and what outsiders can learn. Most steps go through newcomer, which adds shortcuts for
 * one fixed form to the test client. The code is read from the demo's SMS page, as a person would
 * read it on the phone.
 */
import type { RegistrationResult } from '../../src/api/auth';
import type { Notification } from '../../src/api/notifications';
import { testClient } from '../testClient';

const form = {
  name: 'Onja Rabetokotany',
  email: '',
  password: 'bonne-lecture',
  phone: '033 12 345 67',
  city: 'Antananarivo',
};

function newcomer() {
  const client = testClient();
  const { send } = client;
  return {
    ...client,
    // Changes overwrite single fields of the form, so a test names only what matters to it.
    register: (changes = {}) =>
      send<RegistrationResult>('POST', '/api/auth/register', { ...form, ...changes }),
    verify: (userId: number, code: string) =>
      send('POST', '/api/auth/verify-phone', { userId, code }),
    readSms: async () =>
      (await send<unknown, { code: string }>('GET', '/demo/sms?phone=0331234567')).code,
    check: async (userId: number) =>
      (await send<{ status: string }>('GET', `/api/auth/check-pending/${userId}`)).data.status,
  };
}

test('from the form to the first sign-in as a member', async () => {
  const { register, readSms, verify, check, send, signIn } = newcomer();
  const { userId, smsSent } = (await register()).data;
  expect(smsSent).toBe(true);
  expect(await signIn(form.phone, form.password)).toMatchObject({
    httpStatus: 403,
    status: 'pending_phone',
  });

  expect((await verify(userId, await readSms())).httpStatus).toBe(200);
  expect(await check(userId)).toBe('pending_admin');

  // From here on, requests are sent as an administrator, who alone may approve.
  await signIn('034 00 000 05');
  const { data } = await send<Notification[]>('GET', '/api/notifications?unread_only=true');
  // The notice about the newcomer has to be the first in the list. Its userUuid is what the
  // approval address needs.
  const { userUuid } = data[0]?.data as { userUuid: string };
  const approve = () => send('PATCH', `/api/admin/members/${userUuid}/approve`, {});
  expect((await approve()).httpStatus).toBe(200);

  expect((await signIn(form.phone, form.password)).data.user.status).toBe('active');
  // The last sign-in was the new member's, so the same request is now refused.
  expect((await approve()).httpStatus).toBe(403);
});

test('nobody learns without signing in whether a member is suspended', async () => {
  const { check } = newcomer();
  // The second account is suspended, yet registrationStatus reports it as active.
  expect([await check(2), await check(8)]).toEqual(['active', 'active']);
});

test('starting again before the code replaces the first attempt, never an account', async () => {
  const { register, check } = newcomer();
  const first = (await register()).data.userId;
  // This is the number of the form written in another way. It counts as the same one, so the first
  // row is removed and its id becomes unknown.
  const second = (await register({ phone: '+261331234567' })).data.userId;
  expect([await check(first), await check(second)]).toEqual(['unknown', 'pending_phone']);
  expect(await register({ phone: '0340000001' })).toMatchObject({
    httpStatus: 409,
    message: 'Ce numéro de téléphone est déjà utilisé.',
  });
});

test('a code is dead after five wrong tries, and after a quarter of an hour', async () => {
  const { register, readSms, verify, send } = newcomer();
  const { userId } = (await register()).data;
  const code = await readSms();
  for (let i = 0; i < 5; i += 1) await verify(userId, 'faux');
  // Even the right code is refused now, since the five wrong tries have used it up.
  expect((await verify(userId, code)).httpStatus).toBe(400);

  await send('POST', '/api/auth/resend-verification', { userId });
  const next = await readSms();
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 16 * 60_000);
  expect((await verify(userId, next)).httpStatus).toBe(400);
});

const JPEG = [0xff, 0xd8, 0xff, 0xe0];

// All three are sent as image/jpeg, so the 415 shows that the content is examined too. The last is
// one byte over 2 MiB, far below the 20 MiB limit of the whole app, so its 413 comes from the
// upload's own limit.
test.each([
  ['a picture', new Uint8Array(JPEG), 200],
  ['a page called a picture', new TextEncoder().encode('<script>alert(1)</script>'), 415],
  ['a picture above the limit', new Uint8Array(2 * 1024 * 1024 + 1).fill(0xff), 413],
])('an upload of %s', async (_, bytes, status) => {
  const { app } = newcomer();
  const body = new FormData();
  body.append('avatar', new Blob([bytes], { type: 'image/jpeg' }), 'avatar.jpg');
  const answer = await app.request('/api/auth/register-avatar', { method: 'POST', body });
  expect(answer.status).toBe(status);
  if (status !== 200) return;
  const { data } = (await answer.json()) as { data: { avatar_url: string } };
  const stored = await app.request(data.avatar_url);
  expect(stored.headers.get('content-type')).toBe('image/jpeg');
  expect([...new Uint8Array(await stored.arrayBuffer())]).toEqual(JPEG);
});

test('a proof of residence is shown to its member and the administrators alone', async () => {
  const { app, signIn, store } = testClient();
  const address = store.accounts.find(({ phone }) => phone === '034 00 000 07')!.residence_doc_url!;
  const seenBy = async (phone: string) => {
    const { data } = await signIn(phone);
    // The three sign-ins below run at the same time, so each request carries its own token instead
    // of the one the client holds.
    const headers = { Authorization: `Bearer ${data.accessToken}` };
    return (await app.request(address, { headers })).status;
  };
  expect((await app.request(address)).status).toBe(401);
  // In order: the owner, another member, an administrator. The other member gets 404, as if there
  // were no such file.
  expect(await Promise.all(['07', '01', '05'].map((end) => seenBy(`034 00 000 ${end}`)))).toEqual([
    200, 404, 200,
  ]);
});
