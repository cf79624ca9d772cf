import type { Notification } from '../../src/api/notifications';
import type { SalonPoll } from '../../src/api/salonPanels';
import type { ActivePoll, Salon, SalonMessage } from '../../src/api/salons';
import { testClient } from '../testClient';

const MIORA = '034 00 000 01';
const TAHINA = '034 00 000 02';
const NJAKA = '034 00 000 04';
const ADMIN = '034 00 000 05';
const ROOM = '/api/corvane/5a000000-0000-4000-8000-000000000001';
const PRIVATE = '/api/corvane/5a000000-0000-4000-8000-000000000002';

test('a private salon tells strangers its name only; its creator lets in who asks', async () => {
  const { send, signIn } = testClient();
  const { data: njaka } = await signIn(NJAKA);
  const own = async () => (await send<Salon>('GET', PRIVATE)).data;
  expect(await own()).toMatchObject({
    name: 'Chez Miora',
    my_role: null,
    members: [],
    last_message: null,
  });
  expect(await send('GET', `${PRIVATE}/messages?limit=60`)).toMatchObject({ success: false });
  for (let asked = 0; asked < 2; asked += 1) {
    expect(await send('POST', `${PRIVATE}/join`, {})).toMatchObject({ code: 'JOIN_REQUEST_SENT' });
  }

  await signIn(ADMIN);
  expect(await own()).toMatchObject({ last_message: null });
  expect(await send('GET', `${PRIVATE}/messages?limit=60`)).toMatchObject({ success: false });

  await signIn(MIORA);
  const { data: news } = await send<Notification[]>('GET', '/api/notifications');
  const requests = news.filter(({ title }) => title === 'Demande à rejoindre');
  expect(
    requests.filter(({ created_at: at }) => Date.now() - Date.parse(at!) < 60_000),
  ).toHaveLength(1);
  await send('POST', `${PRIVATE}/invite`, { userUuid: njaka.user.uuid, action: 'approve_join' });
  await send('POST', `${PRIVATE}/moderators`, { userUuid: njaka.user.uuid, action: 'promote' });
  await signIn(NJAKA);
  expect(await own()).toMatchObject({ my_role: 'moderator' });
  const { data: told } = await send<Notification[]>('GET', '/api/notifications');
  expect(told[0]?.body).toBe('Vous êtes maintenant modérateur de ce salon.');
});

test('a message reaches the room live, and the members by one notification a salon', async () => {
  const { store, send, signIn } = testClient();
  const told = jest.spyOn(store.channel, 'emitToSalon');
  await signIn(NJAKA);
  const say = async (content: string) =>
    (await send<{ uuid: string }>('POST', `${ROOM}/messages`, { content })).data.uuid;
  await say('Bonsoir');
  const last = await say('Qui vient samedi ?');
  await send('POST', `${ROOM}/messages/${last}/react`, { emoji: '👍' });
  await send('POST', `${ROOM}/messages/${last}/react`, { emoji: '👍' });
  expect(told.mock.calls.map(([, event]) => event)).toEqual([
    'salon:message',
    'salon:message',
    'reaction_changed',
  ]);

  await signIn(MIORA);
  const { data: news } = await send<Notification[]>('GET', '/api/notifications');
  const ofSalon = news.filter(
    ({ type, data }) => type === 'corvane' && typeof data === 'object' && data?.corvaneUuid,
  );
  expect(ofSalon).toMatchObject([{ data: { messageUuid: last, count: 1 } }]);
  const { data: messages } = await send<SalonMessage[]>('GET', `${ROOM}/messages?limit=60`);
  expect(messages).toHaveLength(60);
  expect(messages.at(-1)).toMatchObject({
    reactions: [{ emoji: '👍', count: 1, userReacted: false }],
  });

  const unread = async () => (await send('GET', '/api/notifications/unread-count')) as object;
  const { total_unread: before } = (await unread()) as { total_unread: number };
  await send('POST', `${ROOM}/read`);
  expect(await unread()).toMatchObject({ total_unread: before - 1 });
});

test("a member's home asks what they have not answered", async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 01');
  const asked = async () => (await send<ActivePoll | null>('GET', '/api/corvane/active-poll')).data;
  const poll = await asked();
  expect(poll?.question).toBe('Que lire ensuite ?');
  await send('POST', `${ROOM}/polls/${poll?.uuid}/vote`, { optionIndex: 1 });
  expect(await asked()).toBeNull();
});

test('one vote a member, unless several are allowed; moderators alone close a poll', async () => {
  const { send, signIn } = testClient();
  await signIn(MIORA);
  const polls = async () => (await send<SalonPoll[]>('GET', `${ROOM}/polls`)).data;
  const [single, several] = await polls();
  await send('POST', `${ROOM}/polls/${single?.uuid}/vote`, { optionIndex: 1 });
  await send('POST', `${ROOM}/polls/${several?.uuid}/vote`, { optionIndex: 0 });
  await send('POST', `${ROOM}/polls/${several?.uuid}/vote`, { optionIndex: 2 });
  expect((await polls()).map((poll) => poll.my_votes)).toEqual([[1], [0, 2], []]);
  await send('DELETE', `${ROOM}/polls/${several?.uuid}/vote`, { optionIndex: 0 });
  expect((await polls())[1]?.my_votes).toEqual([2]);
  expect(await send('PATCH', `${ROOM}/polls/${single?.uuid}/close`)).toMatchObject({
    success: false,
  });
});

test('who deletes a message leaves the news of the others', async () => {
  const { send, signIn } = testClient();
  const say = async (content: string) =>
    (await send<{ uuid: string }>('POST', `${ROOM}/messages`, { content })).data.uuid;
  await signIn(NJAKA);
  const left = await say('Réunion samedi à 15 h');
  await signIn(TAHINA);
  await send('DELETE', `${ROOM}/messages/${await say('ok')}`);
  await signIn(MIORA);
  const { data: news } = await send<Notification[]>('GET', '/api/notifications');
  expect(news[0]).toMatchObject({
    body: expect.stringContaining('Réunion samedi'),
    data: { messageUuid: left },
  });
});

test('who is excluded hears it, and the creator never is', async () => {
  const { store, send, signIn } = testClient();
  const told = jest.spyOn(store.channel, 'emitTo');
  const { data: miora } = await signIn(MIORA);
  const { data: tahina } = await signIn(TAHINA);
  const quotes = () => JSON.stringify(store.notifications).includes('Bonsoir à tous');
  const { data: said } = await send<{ uuid: string }>('POST', `${ROOM}/messages`, {
    content: 'Bonsoir',
  });
  await send('PATCH', `${ROOM}/messages/${said.uuid}`, { content: 'Bonsoir à tous' });
  expect(quotes()).toBe(true);
  await send('DELETE', `${ROOM}/messages/${said.uuid}`);
  expect(quotes()).toBe(false);
  await send('DELETE', `${ROOM}/members/${miora.user.uuid}`);
  expect(told).toHaveBeenCalledWith(miora.user.uuid, 'salon:force_leave', {
    salonUuid: ROOM.slice('/api/corvane/'.length),
  });
  expect(await send('DELETE', `${ROOM}/members/${tahina.user.uuid}`)).toMatchObject({
    success: false,
  });
  await signIn(MIORA);
  const back = { content: 'Me revoilà' };
  expect(await send('POST', `${ROOM}/messages`, back)).toMatchObject({ success: false });
  expect(await send('POST', `${ROOM}/join`, {})).toMatchObject({ code: 'JOIN_REQUEST_SENT' });
});

test('a meeting needs a day that exists', async () => {
  const { send, signIn } = testClient();
  await signIn(TAHINA);
  const plan = (eventDate: string) =>
    send('POST', `${ROOM}/events`, { title: 'Rencontre', eventDate });
  expect(await plan('2027-02-31')).toMatchObject({ success: false });
  expect(await plan('2028-02-29')).toMatchObject({ success: true });
});
