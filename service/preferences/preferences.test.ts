import type { User } from '../../src/api/auth';
import type { FriendshipStatus } from '../../src/api/friends';
import type { MemberSummary, PublicProfile } from '../../src/api/members';
import type { Notification } from '../../src/api/notifications';
import type { Preferences } from '../../src/api/preferences';
import { uuidOf } from '../demoValues';
import { testClient } from '../testClient';

const [MIORA, TAHINA, STRANGER] = ['034 00 000 01', '034 00 000 02', '034 00 000 14'];

/** Changes Tahina's preferences, and reads what a friend or a stranger then sees. */
async function association() {
  const { store, send, signIn } = testClient();
  const { uuid } = store.accounts[1]!;
  store.channel.isOnline = () => true;
  return {
    uuid,
    send,
    signIn,
    choose: async (family: 'notif' | 'privacy', changes: Partial<Preferences>) => {
      await signIn(TAHINA);
      const path = `/api/preferences/${family}`;
      expect(await send('PATCH', path, changes)).toMatchObject({ success: true });
    },
    seenBy: async (phone: string) => {
      await signIn(phone);
      const found = await send<MemberSummary[]>('GET', '/api/friends/search-public?q=Tahina');
      const presence = await send<{ online: string[] }>('POST', '/api/presence/query', {
        uuids: [uuid],
      });
      return {
        profile: (await send<PublicProfile>('GET', `/api/users/${uuid}/public-profile`)).data,
        isFound: found.data.length === 1,
        isOnline: presence.data.online.length === 1,
        mayWrite: (await send<FriendshipStatus>('GET', `/api/friends/status/${uuid}`)).data
          .messagingAllowed,
        request: await send('POST', `/api/friends/${uuid}`),
      };
    },
  };
}

test('what a member hides or refuses holds for strangers at once, and friends go on', async () => {
  const { send, choose, seenBy } = await association();
  await choose('privacy', { privacy_show_phone: 1 });
  const before = await seenBy(STRANGER);
  expect(before).toMatchObject({ isFound: true, isOnline: true, mayWrite: true });
  expect(before.profile).toMatchObject({
    phone: TAHINA,
    bio: expect.any(String),
    book_count: expect.any(Number),
  });
  expect(before.profile).not.toHaveProperty('email');
  await send('DELETE', `/api/friends/${before.profile.uuid}`);

  await choose('privacy', {
    privacy_profile_visibility: 'friends',
    privacy_show_online: 0,
    privacy_allow_messages: 0,
    privacy_allow_friend_requests: 0,
  });
  const { data: own } = await send<User>('GET', '/api/auth/me');
  expect(own).toMatchObject({ privacy_profile_visibility: 'friends', privacy_show_phone: 1 });
  const after = await seenBy(STRANGER);
  expect(after).toMatchObject({ isFound: false, isOnline: false, mayWrite: false });
  expect(after.request).toMatchObject({
    success: false,
    message: expect.stringContaining('Tahina'),
  });
  const { id, uuid, name } = after.profile;
  expect(after.profile).toEqual({
    id,
    uuid,
    name,
    display_name: name,
    privacy_show_reading_history: 0,
  });
  const friend = await seenBy(MIORA);
  expect(friend).toMatchObject({ isFound: true, mayWrite: true, profile: { phone: TAHINA } });
});

test.each<[path: string, changes: Partial<Preferences>]>([
  ['/api/map', { privacy_profile_visibility: 'private' }],
  ['/api/users/me/feed', { privacy_profile_visibility: 'private' }],
  ['/api/users/me/feed', { privacy_show_reading_history: 0 }],
  [`/api/books/${uuidOf('b', 10)}/journey`, { privacy_show_reading_history: 0 }],
])('%s tells a friend of the member until %j', async (path, changes) => {
  const { send, signIn, choose } = await association();
  const answer = async () => {
    await signIn(MIORA);
    return JSON.stringify(await send('GET', path));
  };
  expect(await answer()).toContain('Tahina');
  await choose('privacy', changes);
  expect(await answer()).not.toContain('Tahina');
});

test("a contributor's real name is for the administrators", async () => {
  const { send, signIn } = await association();
  const found = async (phone: string, path: string) => {
    await signIn(phone);
    return (await send<MemberSummary[]>('GET', path)).data.map(({ name }) => name);
  };
  const everywhere = '/api/friends/search-public?q=';
  expect(await found(MIORA, `${everywhere}Njaka`)).toContain('Njaka lit tout');
  expect(await found(MIORA, `${everywhere}Ramaroson`)).toEqual([]);
  expect(await found('034 00 000 05', '/api/admin/members?search=Ramaroson')).toEqual([
    'Njaka Ramaroson',
  ]);
});

test('a kind of notification that is switched off is not sent, but for what becomes of the account', async () => {
  const { send, signIn, choose, uuid } = await association();
  const write = async (content: string) => {
    await signIn(MIORA);
    const { data } = await send<MemberSummary[]>('GET', '/api/friends/search-public?q=Tahina');
    await send('POST', `/api/messages/${data[0]?.uuid}`, { content });
  };
  await choose('notif', { notif_messages: 0, notif_admin: 0 });
  await write('Sans bruit');
  await signIn('034 00 000 06');
  await send('PATCH', `/api/admin/members/${uuid}/promote`, {});
  await choose('notif', { notif_messages: 1 });
  await write('Coucou');
  await signIn(TAHINA);
  const { data } = await send<Notification[]>('GET', '/api/notifications?limit=100');
  const texts = data.map(({ body }) => body);
  expect(texts).toContain('Coucou');
  expect(texts).not.toContain('Sans bruit');
  expect(data).toContainEqual(expect.objectContaining({ title: 'Vous êtes administrateur' }));
});

test('each save takes its own keys, and any text as an hour', async () => {
  const { send, signIn } = await association();
  await signIn(TAHINA);
  for (const [path, body] of [
    ['notif', { privacy_show_email: 1 }],
    ['privacy', { privacy_profile_visibility: 'all' }],
    ['notif', { notif_push_enabled: 'no' }],
  ] as const) {
    expect(await send('PATCH', `/api/preferences/${path}`, body)).toMatchObject({ success: false });
  }
  await send('PATCH', '/api/preferences/notif', {
    notif_quiet_hours_start: '2',
    notif_quiet_hours_end: '',
  });
  expect((await send<Preferences>('GET', '/api/preferences')).data).toMatchObject({
    notif_quiet_hours_start: '2',
    notif_quiet_hours_end: null,
    privacy_show_email: 0,
  });
});
