import type { QrPayload } from '../../src/api/handovers';
import type {
  DepotBook,
  DepotTransfer,
  DepotTransferBatch,
  EligibleOrgBook,
  MemberBatchDetail,
  ParcelCode,
  PrepSheet,
} from '../../src/api/transfers';
import { copyRefusal } from '../../src/utils/copyRefusal';
import { DAY } from '../../src/utils/durations';
import { passTime } from '../demo';
import { testClient } from '../testClient';

const FRIEND = '034 00 000 02';
const RELAY = '034 00 000 03';
const MEMBER = '034 00 000 01';
const ADMIN = '034 00 000 05';
const DEPOTS = '/api/depots';

function association() {
  const { store, send, signIn } = testClient();
  const as = async <Data, Extra = object>(
    phone: string,
    method: string,
    path: string,
    body?: object,
  ) => {
    await signIn(phone);
    return send<Data, Extra & { success: boolean; code?: string }>(method, path, body);
  };
  const held = (memberId: number) =>
    store.copies.filter(({ place }) => place.type === 'member' && place.id === memberId);
  return {
    store,
    as,
    held,
    scan: (phone: string, token?: string) =>
      as<{ transferred: number }>(phone, 'POST', '/api/qr/scan', { token }),
  };
}

test('held books change their keeper when the receiver confirms, and not before', async () => {
  const { as, held, scan } = association();
  const [one, two] = held(3);
  const wish = { copyUuids: [one?.uuid, two?.uuid], toType: 'member', toId: 2 };
  const { data: code } = await as<QrPayload>(RELAY, 'POST', '/api/transfers/handover', wish);
  // Asking again for the same books gives the same code.
  const again = await as<QrPayload>(RELAY, 'POST', '/api/transfers/handover', wish);
  expect(again.data.token).toBe(code.token);
  expect(one?.place).toEqual({ type: 'member', id: 3 });
  expect((await scan(MEMBER, code.token)).success).toBe(false);
  expect((await scan(FRIEND, code.token)).data).toEqual({ transferred: 2 });
  expect([one?.place, two?.place]).toEqual(
    [wish, wish].map(({ toId: id }) => ({ type: 'member', id })),
  );

  const parcel = {
    copyUuids: [held(3)[0]?.uuid],
    toType: 'org',
    toId: null,
    transferType: 'national',
  };
  // The giver changes their mind: a new code replaces the one that nobody has scanned.
  await as(RELAY, 'POST', '/api/transfers/handover', { ...wish, copyUuids: parcel.copyUuids });
  const { data } = await as<ParcelCode>(RELAY, 'POST', '/api/transfers/parcel', parcel);
  const other = await as(RELAY, 'POST', '/api/transfers/handover', {
    ...wish,
    copyUuids: parcel.copyUuids,
  });
  expect(other).toMatchObject({
    success: false,
    message: expect.stringContaining('est déjà dans un colis'),
  });
  expect(copyRefusal(other)).toBeNull();
  const typed = { transferCode: ` ${data.transfer_code?.toLowerCase()} ` };
  expect((await as(ADMIN, 'POST', '/api/transfers/validate', typed)).success).toBe(true);
});

test('nobody passes on what others hold, and a code that ends frees its copies', async () => {
  const { store, as, held, scan } = association();
  const foreign = { copyUuids: [held(2)[0]?.uuid], toType: 'depot', toId: 2 };
  expect((await as(RELAY, 'POST', '/api/transfers/handover', foreign)).success).toBe(false);
  const parcel = { ...foreign, copyUuids: [held(3)[0]?.uuid], transferType: 'regional' };
  const { data } = await as<ParcelCode>(RELAY, 'POST', '/api/transfers/parcel', parcel);
  passTime(store, 8 * 24);
  expect((await scan('034 00 000 12', data.transfer_code)).success).toBe(false);
  const next = await as<ParcelCode>(RELAY, 'POST', '/api/transfers/parcel', { ...parcel, toId: 8 });
  expect(next.success).toBe(true);
});

test('what went elsewhere meanwhile is not moved, and a batch that is over is not taken on', async () => {
  const { store, as, held, scan } = association();
  const [gone, kept] = held(3);
  const wish = { copyUuids: [gone?.uuid, kept?.uuid], toType: 'member', toId: 2 };
  const parcel = await as<ParcelCode>(RELAY, 'POST', '/api/transfers/parcel', wish);
  gone!.place = { type: 'depot', id: 2 };
  expect((await scan(FRIEND, parcel.data.transfer_code)).data).toEqual({ transferred: 1 });
  expect([gone?.place, kept?.place]).toEqual([
    { type: 'depot', id: 2 },
    { type: 'member', id: 2 },
  ]);

  const batch = store.relayBatches.find(
    ({ fromId, status }) => fromId === 1 && status === 'pending',
  );
  const { data } = await as<QrPayload>(RELAY, 'POST', `/api/qr/batches/${batch?.uuid}/send`);
  passTime(store, 3 * 24);
  expect((await scan(ADMIN, data.token)).success).toBe(false);
  const told = store.notifications.filter(({ title }) => title === 'Lot expiré');
  expect(told.map(({ accountId }) => accountId)).toEqual(expect.arrayContaining([3, 5]));
});

test('a batch between relay points: two codes, one after the other', async () => {
  const { store, as, scan } = association();
  const batches = async (phone: string, point: number) =>
    (await as<DepotTransferBatch[]>(phone, 'GET', `${DEPOTS}/${point}/batch-transfers`)).data;
  const { books = [] } = (await as<{ books: DepotBook[] }>(RELAY, 'GET', `${DEPOTS}/1`)).data;
  const copyUuids = books.slice(0, 2).map(({ copy_uuid: uuid }) => uuid);
  const wish = { copyUuids, toDepotId: 8, transferType: 'urbain' };
  store.settings.transfer_delay_urbain = 3;
  expect((await as(FRIEND, 'POST', `${DEPOTS}/1/batch-transfers`, wish)).success).toBe(false);
  expect((await as(RELAY, 'POST', `${DEPOTS}/1/batch-transfers`, wish)).success).toBe(true);
  const { uuid, expires_at: end = '' } = (await batches(RELAY, 1)).at(-1) ?? {};
  expect(Math.round((Date.parse(end) - Date.now()) / DAY)).toBe(3);
  // Promised copies are not offered to anybody else.
  const left = (await as<{ books: DepotBook[] }>(RELAY, 'GET', `${DEPOTS}/1`)).data.books;
  expect(left).toHaveLength(books.length - 2);

  const elsewhere = { copyUuids, toType: 'member', toId: 2 };
  expect((await as(RELAY, 'POST', '/api/transfers/handover', elsewhere)).success).toBe(false);

  const code = async (phone: string, phase: string) =>
    (await as<QrPayload>(phone, 'POST', `/api/qr/batches/${uuid}/${phase}`)).data?.token;
  expect(await code(ADMIN, 'receive')).toBeUndefined();
  const shown = await as<QrPayload>(RELAY, 'POST', `/api/qr/batches/${uuid}/send`);
  expect(shown.data.expiresAt).toBe(end);
  // The copies are on their way, and still count as being at their old place.
  const sent = await scan(ADMIN, await code(RELAY, 'send'));
  expect(sent).toMatchObject({ success: true, data: { transferred: 0 } });
  expect((await batches(ADMIN, 8)).find((row) => row.uuid === uuid)?.status).toBe('accepted');
  // Both relay points are reminded once it is late, and again a week later.
  store.relayBatches = store.relayBatches.filter((row) => row.uuid === uuid);
  for (const days of [3, 2, 3, 5]) {
    passTime(store, days * 24);
    await batches(ADMIN, 8);
  }
  const reminded = store.notifications.filter(({ title }) => title === 'Lot à confirmer');
  expect(reminded.map(({ accountId }) => accountId)).toEqual([3, 5, 3, 5]);
  expect((await scan(RELAY, await code(ADMIN, 'receive'))).data).toEqual({ transferred: 2 });
  expect((await batches(RELAY, 1)).find((row) => row.uuid === uuid)?.status).toBe('completed');
  const moved = store.copies.filter(({ uuid: copy }) => copyUuids.includes(copy));
  expect(moved.map(({ place }) => place)).toEqual([1, 2].map(() => ({ type: 'depot', id: 8 })));

  const units = (await as<DepotTransfer[]>(RELAY, 'GET', `${DEPOTS}/1/transfers`)).data;
  const offered = units.find(({ to_depot_id: id }) => id === 1);
  const answer = `${DEPOTS}/transfers/${offered?.uuid}/respond`;
  const note = 'Dès lundi.';
  expect((await as(RELAY, 'PATCH', answer, { action: 'accept', note })).success).toBe(true);
  expect(store.notifications.at(-1)).toMatchObject({
    accountId: 5,
    body: expect.stringContaining(note),
  });
  expect((await as(RELAY, 'PATCH', answer, { action: 'reject' })).success).toBe(false);
});

test('a relay point sends no book away that a member is about to fetch', async () => {
  const { store, as } = association();
  const offered = async () =>
    (await as<{ books: DepotBook[] }>(RELAY, 'GET', `${DEPOTS}/1`)).data.books.map(
      ({ copy_uuid: uuid }) => uuid,
    );
  const [first] = await offered();
  const copy = store.copies.find(({ uuid }) => uuid === first)!;
  await as(FRIEND, 'POST', '/api/borrows', { bookUuid: copy.bookUuid, dueDays: 7 });
  expect(await offered()).not.toContain(copy.uuid);
  const alone = { bookUuid: copy.bookUuid, toDepotId: 8 };
  expect(await as(RELAY, 'POST', `${DEPOTS}/1/transfers`, alone)).toMatchObject({ success: false });
  const lot = { copyUuids: [copy.uuid], toDepotId: 8, transferType: 'urbain' };
  expect(await as(RELAY, 'POST', `${DEPOTS}/1/batch-transfers`, lot)).toMatchObject({
    success: false,
  });
});

test('who waits for a copy hears where it has gone', async () => {
  const { store, as, scan } = association();
  const isAsked = ({ borrowerId, status }: { borrowerId: number; status: string }) =>
    borrowerId === 12 && status === 'pending';
  const copy = store.copies.find(({ id }) => id === store.loans.find(isAsked)?.copyId);
  const wish = { copyUuids: [copy?.uuid], toType: 'depot', toId: 8 };
  const { data } = await as<QrPayload>(RELAY, 'POST', '/api/transfers/handover', wish);
  await scan(ADMIN, data.token);
  const told = store.notifications.filter(({ accountId }) => accountId === 12);
  expect(told.at(-1)?.body).toContain("vous attend : Relais d'Ambohijatovo");
});

test('copies of the association wait for their receiver, or are free again', async () => {
  const { store, as, scan } = association();
  const eligible = async () =>
    as<EligibleOrgBook[], { diagnostic?: object }>(
      ADMIN,
      'GET',
      '/api/member-batches/eligible-org-books',
    );
  const { data: rows } = await eligible();
  expect(rows.filter(({ title }) => title === 'Fables')).toHaveLength(2);
  const items = rows.map(({ copyUuid, bookUuid }) => (copyUuid ? { copyUuid } : { bookUuid }));
  const create = (toId = 3) =>
    as<MemberBatchDetail>(ADMIN, 'POST', '/api/member-batches/create-org-batch', {
      items,
      toType: 'member',
      toId,
    });
  const { data: batch } = await create();
  expect(batch).toMatchObject({ itemCount: rows.length });
  expect(await eligible()).toMatchObject({ data: [], diagnostic: { message: expect.any(String) } });
  // Sent again after a lost answer.
  expect((await create()).data).toEqual(batch);
  expect((await create(2)).success).toBe(false);
  const cancel = () => as(ADMIN, 'DELETE', `/api/member-batches/${batch.uuid}`);
  expect((await cancel()).success).toBe(true);
  expect(store.notifications.at(-1)).toMatchObject({ accountId: 3, title: 'Lot annulé' });
  expect((await cancel()).success).toBe(false);
  // The old title without a copy has one now.
  expect((await eligible()).data.every(({ copyUuid }) => copyUuid)).toBe(true);
  expect((await scan(RELAY, batch.qrToken)).success).toBe(false);
});

test('the preparation sheet follows what its manager has begun', async () => {
  const { as } = association();
  const sheet = async () => (await as<PrepSheet>(RELAY, 'GET', `${DEPOTS}/me/prep-sheet`)).data;
  const first = (await sheet()).to_prepare?.find((row) => row.borrow_status === 'pending');
  expect(first?.borrower_phone).toMatch(/^034/);
  await as(RELAY, 'POST', `/api/qr/borrows/${first?.borrow_uuid}/relay-handover`);
  const begun = (await sheet()).to_prepare?.find((row) => row.borrow_uuid === first?.borrow_uuid);
  expect(begun?.borrow_status).toBe('accepted');
  expect(Date.now() - Date.parse(begun?.accepted_at ?? '')).toBeLessThan(60_000);
});
