import type { Notification, UnreadCounts } from '../../src/api/notifications';
import { INVITING_SALON, WANTED_SALON } from '../salons/seedSalons';
import { testClient } from '../testClient';
import { notify } from './notify';

test('every unread count follows what the member has read', async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 01');
  const get = (path: string) =>
    send<Notification[], UnreadCounts>('GET', `/api/notifications${path}`);
  const counts = async () => {
    const { total_unread } = await get('/unread-count');
    const { by_type, community } = await get('/unread-count-by-type');
    return { total_unread, borrow: by_type.borrow, all: by_type.total, community: community.total };
  };
  const before = await counts();
  const { data } = await get('?unread_only=true&limit=100');
  expect(data).toHaveLength(before.total_unread);

  const loan = data.find(({ type }) => type === 'borrow_accepted');
  await send('PATCH', `/api/notifications/${loan?.id}/read`, {});
  expect(await counts()).toEqual({
    ...before,
    total_unread: before.total_unread - 1,
    borrow: before.borrow - 1,
    all: before.all - 1,
  });

  await send('PATCH', '/api/notifications/read', { ids: 'all' });
  expect(await counts()).toEqual({ total_unread: 0, borrow: 0, all: 0, community: 0 });
});

test('pages follow one another without gap or repetition', async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 01');
  const ids: number[] = [];
  for (let page = 1, more = true; more; page += 1) {
    const { data, pagination } = await send<
      Notification[],
      { pagination: { hasMore: boolean; total: number } }
    >('GET', `/api/notifications?page=${page}&limit=20`);
    ids.push(...data.map(({ id }) => id));
    more = pagination.hasMore;
    if (!more) expect(ids).toHaveLength(pagination.total);
  }
  expect(new Set(ids).size).toBe(ids.length);
});

test('what one member does is told to the other, who then finds it in the list', async () => {
  const { store, send, signIn } = testClient();
  const emit = jest.spyOn(store.channel, 'emitTo');
  const bookUuid = store.titles.find(({ title }) => title === 'Candide')?.uuid;
  await signIn('034 00 000 01');
  await send('POST', '/api/borrows', { bookUuid, dueDays: 14 });
  const { data: holder } = await signIn('034 00 000 02');
  const { data } = await send<Notification[]>('GET', '/api/notifications');
  expect(data[0]).toMatchObject({
    type: 'borrow_request',
    title: "Demande d'emprunt",
    data: { bookUuid, borrowUuid: expect.any(String) },
  });
  const notified = emit.mock.calls.filter(([, event]) => event === 'notification:new');
  expect(notified).toEqual([[holder.user.uuid, 'notification:new', {}]]);
});

test('a request that was answered on its own page no longer asks in the bell', async () => {
  const { store, send, signIn } = testClient();
  await signIn('034 00 000 01');
  const asking = async () => {
    const { data } = await send<Notification[]>('GET', '/api/notifications?unread_only=true');
    const answerable = ['friend_request', 'corvane_invite', 'corvane_join_request'];
    return data.map(({ type }) => type).filter((type) => answerable.includes(type));
  };
  expect(await asking()).toHaveLength(3);
  const newcomer = store.accounts.find(({ id }) => id === 11)?.uuid;
  const reader = store.accounts.find(({ id }) => id === 4)?.uuid;
  await send('PATCH', `/api/friends/${newcomer}/respond`, { action: 'reject' });
  expect(await asking()).not.toContain('friend_request');
  await send('POST', `/api/corvane/${INVITING_SALON.uuid}/join`);
  expect(await asking()).toEqual(['corvane_join_request']);
  await send('POST', `/api/corvane/${WANTED_SALON.uuid}/invite`, {
    userUuid: reader,
    action: 'approve_join',
  });
  expect(await asking()).toEqual([]);
});

test('a switch silences what its text names, and never the turn to get a book nor the tasks of administrators', () => {
  const { store } = testClient();
  const [member, , , , admin] = store.accounts;
  const heard = (account = member!, ...types: string[]) => {
    store.notifications = [];
    store.preferences.set(account.id, { notif_borrow_updates: 0, notif_admin: 0 });
    types.forEach((type) => notify(store, account, { type, title: '', body: '' }));
    return store.notifications.map(({ type }) => type);
  };
  const silenced = ['borrow_accepted', 'borrow_rejected', 'return_confirmed', 'admin'];
  const always = ['reservation_confirmed', 'return_destination', 'borrow_overdue'];
  expect(heard(member, ...silenced, ...always)).toEqual(always);
  expect(heard(admin, 'admin')).toEqual(['admin']);
});
