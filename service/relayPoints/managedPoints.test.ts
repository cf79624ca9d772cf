import type { User } from '../../src/api/auth';
import type { Notification } from '../../src/api/notifications';
import type { Depot, MapData, RelayDirectory } from '../../src/api/places';
import type { FoundMember } from '../../src/api/relayPoints';
import { testClient } from '../testClient';

const POINT = {
  name: 'Librairie du Lac',
  address: 'Quai est',
  city: 'Anosy',
  phone: '',
  opening_hours: '7j/7 8h-17h',
  latitude: -18.918,
  longitude: 47.523,
};

test('a relay point is found everywhere until it is switched off, and its keeper hears of it', async () => {
  const { send, signIn, store } = testClient();
  const find = async () => {
    const { data: list } = await send<Depot[]>('GET', '/api/depots');
    const { data: directory } = await send<RelayDirectory>('GET', '/api/depots/directory');
    const { data: map } = await send<MapData>('GET', '/api/map');
    return [list, directory.items, map.depots ?? []].map((rows) =>
      rows.some(({ name }) => name === POINT.name),
    );
  };
  const search = async () =>
    (await send<FoundMember[]>('GET', '/api/users/search?q=tsiry&limit=10&exclude_relay=1')).data;

  await signIn('034 00 000 05');
  const [tsiry] = await search();
  const created = await send('POST', '/api/depots', { ...POINT, linked_member_uuid: tsiry?.uuid });
  expect(created.data).toEqual({
    responsible: { name: 'Tsiry Rakotondrazaka' },
    promoted_to_relay: true,
  });
  expect(await search()).toEqual([]);
  const { data: list } = await send<Depot[]>('GET', '/api/depots');
  const point = list.find(({ name }) => name === POINT.name);

  await signIn('034 00 000 13');
  expect(await find()).toEqual([true, true, true]);
  const { data: keeper } = await send<User>('GET', '/api/auth/me');
  expect(keeper).toMatchObject({ is_relay_member: true, relay_depot_name: POINT.name });
  const { data: bell } = await send<Notification[]>('GET', '/api/notifications');
  expect(bell[0]).toMatchObject({ data: { action: 'relay_promotion' } });
  const change = { is_active: 0 };
  expect(await send('PUT', `/api/depots/${point?.id}`, change)).toMatchObject({ success: false });

  await signIn('034 00 000 05');
  await send('PUT', `/api/depots/${point?.id}`, change);
  expect(await find()).toEqual([true, false, false]);
  await signIn('034 00 000 13');
  expect(await find()).toEqual([false, false, false]);

  // When its member is no longer a relay, the administrators look after the point.
  await signIn('034 00 000 06');
  await send('PATCH', `/api/admin/members/${tsiry?.uuid}/demote-relay`, {});
  expect(store.relayPoints.find(({ name }) => name === POINT.name)?.member_id).toBeNull();
});

test('a reader on the way to a relay point that closes hears of it, and has the book still', async () => {
  const { send, signIn, store } = testClient();
  const loan = store.loans.find(({ id }) => id === store.handoverCodes[0]?.loanId);
  await signIn('034 00 000 05');
  await send('PUT', '/api/depots/1', { is_active: 0 });
  const told = store.notifications.find(({ type }) => type === 'return_undone');
  expect(told).toMatchObject({
    accountId: loan?.borrowerId,
    data: { borrowUuid: loan?.uuid },
  });
  expect(store.handoverCodes).toEqual([]);
});
