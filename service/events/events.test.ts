import type { Event, EventComment } from '../../src/api/events';
import type { FriendshipStatus } from '../../src/api/friends';
import type { Notification } from '../../src/api/notifications';
import { calendarDay } from '../../src/utils/dates';
import { testClient } from '../testClient';

const [MIORA, TAHINA, ADMIN] = ['034 00 000 01', '034 00 000 02', '034 00 000 05'];
const STRANGER = '034 00 000 40';
const inDays = (days: number) => calendarDay(Date.now() + days * 86_400_000);

function association() {
  const { app, store, send, signIn } = testClient();
  const as = async <Data>(phone: string, method: string, path: string, body?: object) => {
    await signIn(phone);
    return send<Data, { success: boolean }>(method, `/api/${path}`, body);
  };
  const write = async (changes: object) => {
    const event = { title: 'Soirée', date: inDays(2), max_attendees: 1, ...changes };
    return `events/${(await as<Event>(ADMIN, 'POST', 'events', event)).data.uuid}`;
  };
  return { app, store, as, write };
}

test('an event of today is a coming one, and each event stands in one of the two lists', async () => {
  const { as } = association();
  const [coming, past] = await Promise.all(
    ['upcoming', 'past'].map((status) =>
      as<Event[]>(MIORA, 'GET', `events?status=${status}&limit=50`),
    ),
  );
  expect([coming!.data.length, past!.data.length]).toEqual([20, 20]);
  expect(coming!.data[0]?.date).toBe(inDays(0));
  expect(past!.data.every(({ date }) => date < inDays(0))).toBe(true);
});

test('a weekly event is listed at its next date; the past one stays with who came, until the last date', async () => {
  const { store, as, write } = association();
  const path = await write({ date: inDays(0), recurrence: 'weekly', recurrence_end: inDays(5) });
  await as(MIORA, 'POST', `${path}/register`, {});
  const event = store.events.find(({ uuid }) => path.endsWith(uuid))!;
  const letPass = (days: number) =>
    Object.assign(event, { date: calendarDay(Date.parse(event.date) - days * 86_400_000) });
  const past = async () =>
    (await as<Event[]>(MIORA, 'GET', 'events?status=past&limit=50')).data
      .filter(({ title }) => title === 'Soirée')
      .map(({ date, attendee_count: count }) => [date, count]);

  letPass(2);
  expect((await as<Event>(MIORA, 'GET', path)).data).toMatchObject({
    date: inDays(5),
    my_registration: null,
  });
  expect(await past()).toEqual([[inDays(-2), 1]]);
  letPass(9);
  expect((await as<Event>(MIORA, 'GET', path)).data.date).toBe(inDays(3));
  letPass(4);
  expect((await as<Event>(MIORA, 'GET', path)).data.date).toBe(inDays(-1));
});

test('administrators alone write events; everybody else hears of them', async () => {
  const { as, write } = association();
  expect((await as(MIORA, 'POST', 'events', { title: 'À moi', date: inDays(1) })).success).toBe(
    false,
  );
  const path = await write({});
  const news = await as<Notification[]>(MIORA, 'GET', 'notifications?page=1&limit=1');
  const eventUuid = path.replace('events/', '');
  expect(news.data[0]).toMatchObject({ type: 'event', data: { eventUuid } });
});

test('who has a place hears when the event moves or is deleted, and of nothing else', async () => {
  const { as, write } = association();
  const path = await write({});
  await as(MIORA, 'POST', `${path}/register`, {});
  const change = (changes: object) =>
    as(ADMIN, 'PATCH', path, { title: 'Soirée', date: inDays(2), max_attendees: 1, ...changes });
  await change({ description: 'Avec du thé' });
  await change({ time_start: '18:30' });
  const news = async (phone: string) =>
    (await as<Notification[]>(phone, 'GET', 'notifications?limit=5')).data
      .filter(({ body }) => body?.includes('Soirée'))
      .map(({ title, data }) => [title, data]);
  const eventUuid = path.replace('events/', '');
  const created = ['Nouvel événement', { eventUuid }];
  expect(await news(TAHINA)).toEqual([created]);
  expect(await news(MIORA)).toEqual([['Événement déplacé', { eventUuid }], created]);
  await as(ADMIN, 'DELETE', path);
  expect(await news(TAHINA)).toEqual([]);
  expect(await news(MIORA)).toEqual([['Événement annulé', {}]]);
});

test('the last place goes to one member', async () => {
  const { as, write } = association();
  const path = await write({});
  expect((await as(MIORA, 'POST', `${path}/register`, {})).success).toBe(true);
  expect((await as(MIORA, 'POST', `${path}/register`, {})).success).toBe(true);
  expect(await as(TAHINA, 'POST', `${path}/register`, {})).toMatchObject({
    success: false,
    message: expect.stringContaining('complet'),
  });
  expect((await as<Event>(TAHINA, 'GET', path)).data).toMatchObject({
    attendee_count: 1,
    my_registration: null,
    attendees: [{ name: 'Miora' }],
  });
});

test.each([
  ['over', { date: inDays(-1) }, 'register'],
  ['past its deadline', { registration_deadline: inDays(-1) }, 'register'],
  ['too close to be left', { cancellation_deadline_days: 3 }, 'leave'],
])('an event %s refuses', async (_, changes, refused) => {
  const { as, write } = association();
  const path = await write(changes);
  expect((await as(MIORA, 'POST', `${path}/register`, {})).success).toBe(refused !== 'register');
  if (refused === 'leave') {
    expect((await as(MIORA, 'DELETE', `${path}/register`)).success).toBe(false);
    await as(ADMIN, 'PATCH', path, {
      title: 'Soirée',
      date: inDays(2),
      cancellation_deadline_days: 0,
    });
    expect((await as(MIORA, 'DELETE', `${path}/register`)).success).toBe(true);
  }
});

test('photos come in order with their captions, and a comment is deleted by its author', async () => {
  const { app, as, write } = association();
  const path = await write({});
  const { data: session } = await as<{ accessToken: string }>(ADMIN, 'POST', 'auth/login', {
    phone: ADMIN,
    password: 'demo-1234',
  });
  const upload = async (parts: Record<string, string>, ...files: string[]) => {
    const form = new FormData();
    files.forEach((bytes) =>
      form.append('photos', new File([Buffer.from(bytes, 'latin1')], 'photo.jpg')),
    );
    Object.entries(parts).forEach(([name, value]) => form.append(name, value));
    const headers = { Authorization: `Bearer ${session.accessToken}` };
    return app.request(`/api/${path}/photos`, { method: 'POST', body: form, headers });
  };
  const jpeg = '\xff\xd8\xff';
  await upload({ captions: '["Un","Deux"]', is_cover: '1' }, jpeg, jpeg);
  expect((await upload({ captions: '["",""]' }, jpeg, 'GIF')).ok).toBe(false);
  await upload({ captions: '[""]' }, jpeg);
  const { photos = [] } = (await as<Event>(MIORA, 'GET', path)).data;
  expect(photos.map(({ caption }) => caption)).toEqual(['Un', 'Deux', '']);

  await as(MIORA, 'POST', `${path}/comments`, { body: ' Je viens ' });
  const [comment] = (await as<EventComment[]>(TAHINA, 'GET', `${path}/comments`)).data;
  expect(comment).toMatchObject({ body: 'Je viens', author_name: 'Miora' });
  expect((await as(TAHINA, 'DELETE', `${path}/comments/${comment?.uuid}`)).success).toBe(false);
  expect((await as(MIORA, 'DELETE', `${path}/comments/${comment?.uuid}`)).success).toBe(true);
});

test('a stranger may write to who organises an event, and gets an answer', async () => {
  const { store, as } = association();
  const uuidOf = (id: number) => store.accounts.find((account) => account.id === id)?.uuid;
  const allowed = async (phone: string, other: number) =>
    (await as<FriendshipStatus>(phone, 'GET', `friends/status/${uuidOf(other)}`)).data
      .messagingAllowed;
  expect(await allowed(STRANGER, 2)).toBe(true);
  expect(await allowed(TAHINA, 40)).toBe(false);
  await as(STRANGER, 'POST', `messages/${uuidOf(2)}`, { content: 'Où ?' });
  expect(await allowed(TAHINA, 40)).toBe(true);
});
