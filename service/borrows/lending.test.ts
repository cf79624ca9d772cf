import type { Book, BookJourney, BookQueue } from '../../src/api/books';
import type { Borrow, Reservation } from '../../src/api/borrows';
import type { QrPayload } from '../../src/api/handovers';
import type { Notification } from '../../src/api/notifications';
import type { MapData } from '../../src/api/places';
import { passTime } from '../demo';
import { readBooks } from '../reading/readBooks';
import { newId } from '../store';
import { testClient } from '../testClient';
import type { Loan } from './borrows';

const MEMBER = '034 00 000 01';
const HOLDER = '034 00 000 02';
const RELAY = '034 00 000 03';
const OTHER = '034 00 000 11';
const ADMIN = '034 00 000 05';
const SUPER = '034 00 000 06';

function association() {
  const { store, send, signIn } = testClient();
  type Answer<Data> = Awaited<ReturnType<typeof send<Data>>>;
  const as = async <Data>(phone: string, method: string, path: string, body?: object) => {
    await signIn(phone);
    return (await send<Data>(method, path, body)) as Answer<Data>;
  };
  const read = async <Data>(phone: string, path: string) =>
    (await as<Data>(phone, 'GET', path)).data;
  const uuidOf = (name: string) => store.titles.find(({ title }) => title === name)?.uuid ?? '';
  const copyOf = (name: string) => store.copies.find((copy) => copy.bookUuid === uuidOf(name));
  const loanOf = async (phone: string, name: string) =>
    (await read<Borrow[]>(phone, '/api/borrows/mine?limit=100')).find(
      ({ title }) => title === name,
    );
  const act = async (phone: string, name: string, path: string, body?: object) => {
    const loan = await loanOf(phone, name);
    const method = path === 'return' ? 'PATCH' : 'POST';
    return as<QrPayload>(phone, method, `/api/borrows/${loan?.uuid}/${path}`, body);
  };
  const scan = (phone: string, token?: string) => as(phone, 'POST', '/api/qr/scan', { token });
  const lend = (name: string, borrowerId: number, more: Partial<Loan> = {}) =>
    store.loans.push({
      id: newId(store),
      uuid: 'lent',
      copyId: copyOf(name)?.id ?? 0,
      borrowerId,
      status: 'active',
      is_retroactive: false,
      created_at: new Date().toISOString(),
      due_days: 14,
      due_date: new Date(Date.now() + 14 * 24 * 3600 * 1000).toISOString(),
      returned_at: null,
      ...more,
    });
  return { store, as, read, uuidOf, copyOf, loanOf, act, scan, lend };
}

test('a book goes from its holder to two readers and to a relay, and all lists follow', async () => {
  const { store, as, read, uuidOf, loanOf, act, scan } = association();
  const bookUuid = uuidOf('Candide');
  const isIt = ({ uuid }: { uuid: string }) => uuid === bookUuid;
  const look = async () => {
    const held = async (phone: string) =>
      (await read<Book[]>(phone, '/api/books/mine?limit=100')).find(isIt);
    const groups = (await read<MapData>(HOLDER, '/api/map')).books ?? [];
    const { is_available, queue_count } = await read<Book>(HOLDER, `/api/books/${bookUuid}`);
    return {
      isFree: is_available,
      waiting: queue_count,
      lent: (await held(HOLDER))?.active_borrows ?? (await held(RELAY))?.active_borrows,
      isHeldBy: [!!(await held(HOLDER)), !!(await held(RELAY))],
      place: groups.find(({ books }) => books.some(isIt))?.location_name,
    };
  };
  const latest = async (phone: string) =>
    (await read<Notification[]>(phone, '/api/notifications'))[0];

  // The holder hands the book to the first reader.
  await as(OTHER, 'POST', '/api/borrows', { bookUuid, dueDays: 10 });
  const requests = await read<Borrow[]>(HOLDER, '/api/borrows/incoming-requests');
  const request = requests.find(({ book_uuid: uuid }) => uuid === bookUuid);
  const handover = `/api/qr/borrows/${request?.uuid}/peer-handover`;
  expect(await as(MEMBER, 'POST', handover)).toMatchObject({ httpStatus: 409, success: false });
  const { data: shown } = await as<QrPayload>(HOLDER, 'POST', handover);
  expect(shown).toMatchObject({ bookTitle: 'Candide', token: expect.any(String) });
  expect(await scan(MEMBER, shown.token)).toMatchObject({ httpStatus: 409, success: false });
  const reader = store.accounts.find(({ phone }) => phone === OTHER)!;
  reader.borrow_limit = 0;
  expect(await scan(OTHER, shown.token)).toMatchObject({ success: false });
  reader.borrow_limit = 1;
  const received = await scan(OTHER, shown.token);
  expect(received).toMatchObject({ success: true, data: { transferred: 1 } });
  expect(await scan(OTHER, shown.token)).toMatchObject({ success: false });
  expect(await loanOf(OTHER, 'Candide')).toMatchObject({ status: 'active', days_left: 10 });
  const atHolder = { isHeldBy: [true, false], place: 'Chez Tahina Rakotomavo' };
  expect(await look()).toEqual({ isFree: false, waiting: 0, lent: 1, ...atHolder });

  // The reader asks for more days, then passes the book on to the next in line.
  expect(await act(OTHER, 'Candide', 'extend', { extraDays: 7 })).toMatchObject({ success: true });
  expect(await latest(ADMIN)).toMatchObject({ type: 'admin', title: "Demande d'extension" });
  expect(await act(OTHER, 'Candide', 'transfer-to-next-qr')).toMatchObject({ success: false });
  await as(MEMBER, 'POST', '/api/reservations', { bookUuid });
  const { data: passed } = await act(OTHER, 'Candide', 'transfer-to-next-qr');
  expect((await act(OTHER, 'Candide', 'transfer-to-next-qr')).data).toEqual(passed);
  expect(await loanOf(MEMBER, 'Candide')).toMatchObject({
    status: 'pending',
    queue_position: 1,
    holder_name: 'Soa Ravonihanitra',
    owner_name: 'Tahina Rakotomavo',
  });
  await scan(MEMBER, passed.token);
  expect((await loanOf(OTHER, 'Candide'))?.status).toBe('returned');
  expect((await loanOf(MEMBER, 'Candide'))?.status).toBe('active');
  expect(await look()).toEqual({ isFree: false, waiting: 0, lent: 1, ...atHolder });

  // The book goes back to a relay point. A change of destination replaces the code.
  const giveBack = (returnToType: string, returnToId: unknown) =>
    act(MEMBER, 'Candide', 'return', { returnToType, returnToId });
  const { data: first } = await giveBack('org', null);
  expect(first.receiverName).toBe('Siège Tezi Varandel');
  const { data: second } = await giveBack('depot', 1);
  expect((await giveBack('depot', 1)).data).toEqual(second);
  const { uuid } = (await loanOf(MEMBER, 'Candide')) ?? {};
  expect(await read(MEMBER, `/api/borrows/${uuid}/return-qr`)).toMatchObject({
    qr: { token: second.token, receiverContact: { depotName: 'Relais Ankorondrano' } },
  });
  expect((await loanOf(MEMBER, 'Candide'))?.status).toBe('return_pending');
  expect(await scan(ADMIN, first.token)).toMatchObject({ success: false });
  expect(await scan(RELAY, second.token)).toMatchObject({ success: true });
  expect((await loanOf(MEMBER, 'Candide'))?.status).toBe('returned');
  expect(await latest(MEMBER)).toMatchObject({ type: 'return_confirmed' });
  expect(await look()).toEqual({
    isFree: true,
    waiting: 0,
    lent: 0,
    isHeldBy: [false, true],
    place: 'Relais Ankorondrano',
  });
  const { events } = await read<BookJourney>(MEMBER, `/api/books/${bookUuid}/journey`);
  expect(events.slice(-4).map(({ label }) => label)).toEqual([
    'Chez Soa Ravonihanitra',
    'Chez Miora Rasolofonirina',
    'Relais Ankorondrano',
    'Relais Ankorondrano',
  ]);
});

const DAY = 24;

test.each<[string, string, number, number, Partial<Borrow>]>([
  ['runs', 'Candide', 0, 13 * DAY, { status: 'active', days_left: 1 }],
  ['is late', 'Candide', 0, 16 * DAY, { status: 'overdue', days_left: -2 }],
  ['is late and awaited', 'Candide', 1, 16 * DAY, { status: 'relay_pending', days_left: 1 }],
  ['is far too late', 'Candide', 1, 18 * DAY, { status: 'overdue', days_left: -4 }],
])('a loan that %s', async (_, name, waiting, hours, state) => {
  const { store, as, uuidOf, loanOf, lend } = association();
  lend(name, 11);
  if (waiting) await as(ADMIN, 'POST', '/api/reservations', { bookUuid: uuidOf(name) });
  passTime(store, hours);
  expect(await loanOf(OTHER, name)).toMatchObject({ ...state, queue_count: waiting });
});

test.each<[string, number, string[]]>([
  ['nobody waits for it', 0, ['borrow_due', 'borrow_due', 'borrow_overdue', 'borrow_overdue']],
  ['others wait for it', 1, ['borrow_due', 'borrow_due', 'relay_grace', 'borrow_overdue']],
])('a reader hears when a book is due soon and when it is late: %s', async (_, waiting, types) => {
  const { store, as, read, uuidOf, act, lend } = association();
  lend('Candide', 11);
  if (waiting) await as(ADMIN, 'POST', '/api/reservations', { bookUuid: uuidOf('Candide') });
  await act(OTHER, 'Candide', 'extend', { extraDays: 7 });
  const unread = (phone = OTHER) =>
    read<Notification[]>(phone, '/api/notifications?unread_only=true');
  expect(await unread()).toEqual([]);
  // Three days and one day before the date, then one and four days after it.
  for (const [index, days] of [11, 2, 2, 3].entries()) {
    passTime(store, days * DAY);
    expect((await unread()).map(({ type }) => type)).toEqual([types[index]]);
  }
  // Nobody has answered the reader's wish for more time.
  expect(await unread(ADMIN)).toContainEqual(
    expect.objectContaining({ title: "Demande d'extension" }),
  );
});

test('a reader passes on to nobody for whom another copy is there', async () => {
  const { store, as, uuidOf, copyOf, loanOf, act, lend } = association();
  lend('Candide', 1);
  store.copies.push({ ...copyOf('Candide')!, id: newId(store), uuid: 'second' });
  await as(OTHER, 'POST', '/api/borrows', { bookUuid: uuidOf('Candide'), dueDays: 10 });
  expect(await loanOf(MEMBER, 'Candide')).toMatchObject({ queue_count: 0 });
  expect(await act(MEMBER, 'Candide', 'transfer-to-next-qr')).toMatchObject({ success: false });

  // Its holder cannot hand it over.
  const request = await loanOf(OTHER, 'Candide');
  await as(HOLDER, 'PATCH', `/api/borrows/${request?.uuid}/respond`, { action: 'unavailable' });
  expect(await loanOf(MEMBER, 'Candide')).toMatchObject({ queue_count: 1 });
  expect(await act(MEMBER, 'Candide', 'transfer-to-next-qr')).toMatchObject({ success: true });
});

test('a book that is to be passed on goes to a relay: the next reader hears where, and nothing done still asks', async () => {
  const { as, read, uuidOf, act, scan, lend } = association();
  lend('Candide', 11);
  await as(MEMBER, 'POST', '/api/reservations', { bookUuid: uuidOf('Candide') });
  const told = async (phone: string) =>
    (await read<Notification[]>(phone, '/api/notifications?unread_only=true'))
      .filter(({ body }) => body?.includes('Candide'))
      .map(({ title }) => title);
  await act(OTHER, 'Candide', 'transfer-to-next-qr');
  expect(await told(MEMBER)).toEqual(['Votre tour est venu']);
  // With the book's uuid, a tap would open its page: the code is scanned from « Mes livres ».
  const [news] = await read<Notification[]>(MEMBER, '/api/notifications?unread_only=true');
  expect(news).toMatchObject({
    type: 'borrow_reassigned',
    data: { borrowUuid: expect.any(String) },
  });
  expect(news?.data).not.toHaveProperty('bookUuid');
  const toRelay = { returnToType: 'depot', returnToId: 1 };
  const { data } = await act(OTHER, 'Candide', 'return', toRelay);
  expect(await told(MEMBER)).toEqual(['Le livre change de lieu']);
  expect(await told(RELAY)).toEqual(['Un livre arrive']);
  await scan(RELAY, data.token);
  expect(await told(MEMBER)).toEqual(["C'est votre tour !"]);
  expect(await told(RELAY)).toEqual(["Demande d'emprunt"]);
});

test('a return that nobody scans is off after a day, and its code with it', async () => {
  const { store, loanOf, act, scan, lend } = association();
  lend('Candide', 11);
  const { data } = await act(OTHER, 'Candide', 'return', { returnToType: 'depot', returnToId: 1 });
  passTime(store, DAY);
  expect((await loanOf(OTHER, 'Candide'))?.status).toBe('active');
  expect(await scan(RELAY, data.token)).toMatchObject({ success: false });
});

test('while a relay member is suspended, books go to others, and the administrators lend out theirs', async () => {
  const { store, as, read, act, copyOf, lend, loanOf } = association();
  lend('Candide', 11);
  const toRelay = { returnToType: 'depot', returnToId: 1 };
  await act(OTHER, 'Candide', 'return', toRelay);
  expect((await loanOf(OTHER, 'Candide'))?.status).toBe('return_pending');
  lend('Cyrano de Bergerac', 1, { uuid: 'asked', status: 'pending', due_date: null });
  copyOf('Cyrano de Bergerac')!.place = { type: 'depot', id: 1 };
  const isAsked = async () =>
    (await read<Borrow[]>(ADMIN, '/api/borrows/requests?limit=200')).some(
      ({ uuid }) => uuid === 'asked',
    );
  expect(await isAsked()).toBe(false);
  store.accounts.find(({ id }) => id === 3)!.status = 'suspended';
  expect(await isAsked()).toBe(true);
  const sent = (await read<Borrow[]>(MEMBER, '/api/borrows/mine?limit=200')).find(
    ({ uuid }) => uuid === 'asked',
  );
  expect(sent).toMatchObject({ holder_name: 'Siège Tezi Varandel', holder_uuid: null });
  expect((await loanOf(OTHER, 'Candide'))?.status).toBe('active');
  const [latest] = await read<Notification[]>(OTHER, '/api/notifications');
  expect(latest).toMatchObject({ title: 'Retour à refaire' });
  expect(await act(OTHER, 'Candide', 'return', toRelay)).toMatchObject({ success: false });
  expect(await act(OTHER, 'Candide', 'return', { returnToType: 'org' })).toMatchObject({
    success: true,
  });
  // The suspension ends on its day, also when the relay member does not sign in.
  store.accounts.find(({ id }) => id === 3)!.suspended_until = new Date().toISOString();
  expect(await isAsked()).toBe(false);
  store.accounts.find(({ id }) => id === 3)!.status = 'suspended';

  store.accounts.find(({ id }) => id === 1)!.status = 'suspended';
  expect(await as(ADMIN, 'POST', '/api/qr/borrows/asked/handover')).toMatchObject({
    message: 'Miora Rasolofonirina ne peut pas emprunter pour le moment.',
  });
});

test.each([
  ['suspended', 'suspend', { reason: 'Absence', durationDays: 7 }],
  ['a relay no more', 'demote-relay', {}],
])(
  'a member who is %s is visited by nobody, and their relay lends nothing',
  async (_, path, body) => {
    const { as, read, copyOf, uuidOf } = association();
    copyOf('Candide')!.place = { type: 'depot', id: 1 };
    const look = async () => {
      const { depots = [], books = [] } = await read<MapData>(OTHER, '/api/map');
      const places = [
        ...depots.map(({ name }) => name),
        ...books.map((group) => group.location_name),
      ];
      const { is_available } = await read<Book>(OTHER, `/api/books/${uuidOf('Candide')}`);
      const { httpStatus } = await as(OTHER, 'GET', '/api/depots/1');
      return [places.includes('Relais Ankorondrano'), is_available, httpStatus];
    };
    expect(await look()).toEqual([true, true, 200]);
    const { uuid } = (await read<{ uuid: string }>(RELAY, '/api/auth/me')) ?? {};
    await as(SUPER, 'PATCH', `/api/admin/members/${uuid}/${path}`, body);
    expect(await look()).toEqual([false, false, 404]);
  },
);

test('a relay member closes a loan alone, unless members wait, and receives no own return', async () => {
  const { as, copyOf, act, uuidOf, loanOf } = association();
  const own = { returnToType: 'depot', returnToId: 1 };
  const [free, awaited] = ['Cuisine malgache de tous les jours', 'Sans famille'] as const;
  expect(await act(RELAY, free, 'return', own)).toMatchObject({ success: false });
  expect(await act(OTHER, free, 'self-close')).toMatchObject({ success: false });
  expect((await loanOf(RELAY, awaited))?.can_self_keep).toBe(0);
  expect(await act(RELAY, awaited, 'self-close')).toMatchObject({ success: false });
  expect(await act(RELAY, free, 'self-close')).toMatchObject({ success: true });
  expect(copyOf(free)?.place).toEqual({ type: 'member', id: 3 });
  expect(await act(RELAY, awaited, 'self-return')).toMatchObject({ success: true });
  expect(copyOf(awaited)?.place).toEqual({ type: 'depot', id: 1 });
  const page = await as<Book>(OTHER, 'GET', `/api/books/${uuidOf(awaited)}`);
  expect(page.data).toMatchObject({ is_available: false, queue_count: 2 });
});

test('a line passes over a suspended reader who had confirmed, and ends with the last copy', async () => {
  const { store, as, read, uuidOf, copyOf, act, lend } = association();
  const bookUuid = uuidOf('Candide');
  lend('Candide', 3);
  await as(OTHER, 'POST', '/api/reservations', { bookUuid });
  await as(ADMIN, 'POST', '/api/reservations', { bookUuid });
  await act(RELAY, 'Candide', 'self-return');
  const placeOf = async (phone: string) =>
    (await read<Reservation[]>(phone, '/api/reservations/mine')).find(
      ({ title }) => title === 'Candide',
    );
  await as(OTHER, 'PATCH', `/api/reservations/${(await placeOf(OTHER))?.uuid}/confirm`);
  expect((await placeOf(ADMIN))?.status).toBe('waiting');
  store.accounts.find(({ phone }) => phone === OTHER)!.status = 'suspended';
  expect((await placeOf(ADMIN))?.status).toBe('confirmed');

  const withdrawal = `/api/books/${bookUuid}/copies/${copyOf('Candide')?.uuid}/withdraw`;
  lend('Candide', 11);
  await as(RELAY, 'POST', withdrawal, { status: 'lost' });
  expect(readBooks(store, 11).map(({ title }) => title.title)).not.toContain('Candide');
  expect((await placeOf(ADMIN))?.status).toBe('cancelled');
  const [latest] = await read<Notification[]>(ADMIN, '/api/notifications');
  expect(latest).toMatchObject({ type: 'borrow_unavailable', title: 'Demande annulée' });
});

test('a free copy waits for the first in line, then for the next', async () => {
  const { store, as, read, uuidOf, loanOf, act, lend, scan } = association();
  const bookUuid = uuidOf('Candide');
  lend('Candide', 3);
  for (const phone of [OTHER, ADMIN, MEMBER]) {
    await as(phone, 'POST', '/api/reservations', { bookUuid });
  }
  const placeOf = async (phone: string) =>
    (await read<Reservation[]>(phone, '/api/reservations/mine')).find(
      ({ title }) => title === 'Candide',
    );
  await act(RELAY, 'Candide', 'self-return');
  expect(await placeOf(OTHER)).toMatchObject({ status: 'confirmed', queue_position: 1 });
  expect(await placeOf(ADMIN)).toMatchObject({ status: 'waiting', queue_position: 2 });

  const skip = async (phone: string) =>
    as(phone, 'POST', `/api/reservations/${(await placeOf(OTHER))?.uuid}/skip`);
  expect(await skip(MEMBER)).toMatchObject({ success: false });
  expect(await skip(RELAY)).toMatchObject({ success: true, data: { nextNotified: true } });
  expect((await placeOf(ADMIN))?.status).toBe('confirmed');

  // While borrowing is paused nobody can confirm, and no turn runs out.
  const isPaused = (isEnabled: boolean) =>
    as(SUPER, 'PATCH', '/api/admin/feature-flags/borrows_paused', { isEnabled });
  passTime(store, DAY);
  await isPaused(true);
  passTime(store, 5 * DAY);
  await isPaused(false);
  passTime(store, DAY - 1);
  expect((await placeOf(ADMIN))?.status).toBe('confirmed');
  passTime(store, 1);
  expect((await placeOf(ADMIN))?.status).toBe('expired');
  const mine = await placeOf(MEMBER);
  expect(mine).toMatchObject({ status: 'confirmed', expires_at: expect.any(String) });
  await as(MEMBER, 'PATCH', `/api/reservations/${mine?.uuid}/confirm`);
  expect((await placeOf(MEMBER))?.status).toBe('converted');
  expect(await loanOf(MEMBER, 'Candide')).toMatchObject({ status: 'pending', pickup_depot_id: 1 });
  const [last] = (await read<Borrow[]>(RELAY, '/api/borrows/requests')).slice(-1);
  expect(last).toMatchObject({ title: 'Candide', depot_name: 'Relais Ankorondrano' });

  // Once confirmed, the copy is kept until the hand-over.
  const { queueMembers } = await read<BookQueue>(MEMBER, `/api/books/${bookUuid}/queue`);
  expect(queueMembers).toMatchObject([{ status: 'accepted' }]);
  expect(await as(HOLDER, 'POST', '/api/borrows', { bookUuid, dueDays: 7 })).toMatchObject({
    code: 'BOOK_UNAVAILABLE',
  });
  await as(HOLDER, 'POST', '/api/reservations', { bookUuid });
  const { data } = await as<QrPayload>(
    RELAY,
    'POST',
    `/api/qr/borrows/${last?.uuid}/relay-handover`,
  );
  expect(await scan(MEMBER, data.token)).toMatchObject({ success: true });
});
