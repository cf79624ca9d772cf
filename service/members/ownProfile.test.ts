import type { User } from '../../src/api/auth';
import type { AuthSession } from '../../src/api/devices';
import { testClient } from '../testClient';
import { accountByPhone } from './accounts';

const ME = '/api/users/me';

test('a member changes what is theirs to change, and takes no address or pseudo of another', async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 02');
  const taken = await send('PATCH', ME, { email: 'MEMBRE1@tezi-varandel.example' });
  expect(taken).toMatchObject({ success: false, code: 'EMAIL_ALREADY_USED' });
  expect(await send('PATCH', ME, { pseudo: 'miora' })).toMatchObject({
    code: 'PSEUDO_ALREADY_USED',
  });
  const { data } = await send<User>('PATCH', ME, {
    email: '',
    bio: 'Bonjour',
    name: 'X',
    role: 'admin',
  });
  expect(data).toMatchObject({
    email: null,
    bio: 'Bonjour',
    name: 'Tahina Rakotomavo',
    role: 'user',
  });
});

test('with another password this phone stays signed in, and the others leave', async () => {
  const { app, store, send, signIn } = testClient();
  const phone = '034 00 000 01';
  const { data } = await signIn(phone);
  const passwords = { currentPassword: 'demo-1234', newPassword: 'lecture-2026' };
  await send('POST', '/api/auth/change-password/request-otp', passwords);
  const code = store.codes.at(-1)?.code;
  const named = (method: string, path: string, body?: object) =>
    app.request(path, {
      method,
      headers: {
        authorization: `Bearer ${data.accessToken}`,
        'x-tezi-refresh-token': data.refreshToken,
      },
      body: JSON.stringify(body),
    });
  const sessions = async () =>
    ((await (await named('GET', '/api/auth/sessions')).json()) as { data: AuthSession[] }).data;
  expect((await sessions()).map((session) => session.is_current)).toEqual([true, false]);
  const confirm = { newPassword: passwords.newPassword, code };
  await named('POST', '/api/auth/change-password/confirm', confirm);
  expect((await sessions()).map((session) => session.is_current)).toEqual([true]);
  expect(await signIn(phone)).toMatchObject({ success: false });
  expect(await signIn(phone, passwords.newPassword)).toMatchObject({ success: true });
});

test('nobody leaves with a book in hand; lenders and friends hear of who does', async () => {
  const { store, send, signIn } = testClient();
  await signIn('034 00 000 01');
  const refusal = await send('POST', `${ME}/disable`, { password: 'demo-1234' });
  expect(refusal).toMatchObject({ success: false, message: expect.stringMatching(/^Rendez/) });
  await signIn('034 00 000 76');
  const wrong = await send('DELETE', ME, { password: 'x' });
  expect(wrong.message).toBe('Mot de passe incorrect.');
  const { id: requesterId, name } = accountByPhone(store, '034 00 000 76')!;
  store.friendships.push({ requesterId, receiverId: 2, status: 'accepted', created_at: '' });
  const bookUuid = store.titles.find(({ title }) => title === 'Candide')?.uuid;
  expect(await send('POST', '/api/borrows', { bookUuid, dueDays: 7 })).toMatchObject({
    success: true,
  });
  await send('POST', `/api/messages/${store.accounts[1]?.uuid}`, { content: 'Lot II F 14' });
  expect(await send('DELETE', ME, { password: 'demo-1234' })).toMatchObject({ success: true });
  expect(JSON.stringify(store)).not.toContain('Lot II F 14');
  expect(await signIn('034 00 000 76')).toMatchObject({ success: false });
  expect(store.notifications.slice(-2)).toMatchObject([
    { accountId: 2, body: `${name} ne demande plus « Candide ».` },
    { accountId: 2, body: `${name} a supprimé son compte.` },
  ]);
});
