import type { DirectMessage, MessagingStatus } from '../../src/api/messages';
import type { Notification } from '../../src/api/notifications';
import { testClient } from '../testClient';

test('a conversation opens on its newest messages, and each older page follows without a gap', async () => {
  const { store, send, signIn } = testClient();
  await signIn('034 00 000 01');
  const peer = store.accounts[1]?.uuid;
  const all: DirectMessage[] = [];
  for (let page = 1, more = true; more; page += 1) {
    const { data, pagination } = await send<DirectMessage[], { pagination: { hasMore: boolean } }>(
      'GET',
      `/api/messages/${peer}?page=${page}&limit=30`,
    );
    all.unshift(...data);
    more = pagination.hasMore;
  }
  expect(all.length).toBeGreaterThan(90);
  expect(all.at(-1)?.content).toBe('Tu passes samedi ?');
  expect(all.map(({ created_at }) => created_at)).toEqual(
    all.map(({ created_at }) => created_at).sort(),
  );
  expect(new Set(all.map(({ uuid }) => uuid)).size).toBe(all.length);
});

test('a message reaches both members live, with its quote, and so does a reaction', async () => {
  const { store, send, signIn } = testClient();
  const emit = jest.spyOn(store.channel, 'emitTo');
  const { data: me } = await signIn('034 00 000 01');
  const peer = store.accounts[1]?.uuid ?? '';
  const text = { content: 'À samedi', replyToUuid: 'd0000000-0000-4000-8000-000000000005' };
  const { data: message } = await send<DirectMessage>('POST', `/api/messages/${peer}`, text);
  expect(message).toMatchObject({
    reply_to_content: 'Tu passes samedi ?',
    sender_uuid: me.user.uuid,
  });
  await send('POST', `/api/messages/${message.uuid}/react`, { emoji: '👍' });

  const live = emit.mock.calls.filter(([, event]) => event === 'chat:message');
  expect(live.map(([to]) => to)).toEqual([me.user.uuid, peer, me.user.uuid, peer]);
  expect(
    live.map(([, , payload]) => (payload as { message: DirectMessage }).message.reactions),
  ).toEqual([
    [],
    [],
    [{ emoji: '👍', count: 1, user_reacted: true }],
    [{ emoji: '👍', count: 1, user_reacted: false }],
  ]);
});

test('who opens a conversation finds its messages read, in the bell too', async () => {
  const { store, send, signIn } = testClient();
  const [me, peer] = store.accounts;
  await signIn('034 00 000 02');
  await send('POST', `/api/messages/${me?.uuid}`, { content: 'Tu es là ?' });
  await signIn('034 00 000 01');
  const unread = async () =>
    (
      await send<Notification[]>('GET', '/api/notifications?unread_only=true&limit=100')
    ).data.filter(
      ({ type, data }) => type === 'message' && JSON.stringify(data).includes(peer!.uuid),
    );
  expect(await unread()).not.toEqual([]);
  await send('GET', `/api/messages/${peer?.uuid}?page=1&limit=30`);
  expect(await unread()).toEqual([]);
});

test('strangers do not write to each other; anyone writes to the team', async () => {
  const { store, send, signIn } = testClient();
  await signIn('034 00 000 01');
  const [, , , , administrator, , , , , , stranger] = store.accounts;
  const mayWrite = async (uuid?: string) =>
    (await send<MessagingStatus>('GET', `/api/messages/status/${uuid}`)).data.canMessage;
  expect(await mayWrite(administrator?.uuid)).toBe(true);
  expect(await mayWrite(stranger?.uuid)).toBe(false);
  const refused = await send('POST', `/api/messages/${stranger?.uuid}`, { content: 'Bonjour' });
  expect(refused).toMatchObject({ success: false, code: 'NOT_FRIENDS' });
});
