import type { User } from '../../src/api/auth';
import type { Book, BookCopy, BookQueue } from '../../src/api/books';
import type { QueuePlace } from '../../src/api/borrows';
import type { Notification } from '../../src/api/notifications';
import type { Copy } from '../books/books';
import { testClient } from '../testClient';
import type { Loan } from './borrows';
import { issueCode, withdrawCode } from './handoverCodes';

const MEMBER = '034 00 000 01';
const HOLDER = '034 00 000 02';
const RELAY = '034 00 000 03';
const OTHER = '034 00 000 11';
const ADMIN = '034 00 000 05';
const AT_RELAY = { to_location_type: 'depot', to_depot_id: 1 };

function library() {
  const client = testClient();
  const { store, send } = client;
  const read = async <Data>(path: string) => (await send<Data>('GET', path)).data;
  const titled = (name: string) => store.titles.find(({ title }) => title === name)?.uuid ?? '';
  const copiesOf = (name: string) =>
    store.copies.filter(({ bookUuid }) => bookUuid === titled(name)) as [Copy, ...Copy[]];
  const ask = (bookUuid: string, more = {}) =>
    send<QueuePlace>('POST', '/api/borrows', { bookUuid, dueDays: 14, ...more });
  const lend = (copy: Copy, more: Partial<Loan> = {}) =>
    store.loans.push({
      id: 0,
      uuid: 'lent',
      copyId: copy.id,
      borrowerId: 4,
      status: 'active',
      is_retroactive: false,
      created_at: '',
      due_days: 14,
      due_date: null,
      returned_at: null,
      ...more,
    });
  return { ...client, read, titled, copiesOf, ask, lend };
}

test('a request reaches the holder and the queue, and all paths count it', async () => {
  const { signIn, read, titled, ask } = library();
  const uuid = titled('Candide');
  const look = async () => {
    const book = await read<Book>(`/api/books/${uuid}`);
    const [copy] = await read<BookCopy[]>(`/api/books/${uuid}/copies`);
    const queue = await read<BookQueue>(`/api/books/${uuid}/queue`);
    const [listed] = await read<Book[]>('/api/books?q=candide');
    return { book, copy, queue, listed };
  };

  await signIn(MEMBER);
  const before = await read<User>('/api/auth/me');
  expect((await ask(uuid)).data.queuePosition).toBeNull();
  expect((await read<User>('/api/auth/me')).active_borrows).toBe(before.active_borrows);

  await signIn(OTHER);
  expect((await ask(uuid)).data).toEqual({
    queuePosition: 2,
    estimatedDate: expect.stringMatching(/^20/),
  });
  const seen = await look();
  expect(seen.queue).toMatchObject({ totalInQueue: 2, userPosition: 2, copiesAvailable: 1 });
  expect(seen.queue.queueMembers[0]).not.toHaveProperty('borrower_phone');
  expect(seen.copy?.queue_members).toHaveLength(2);
  for (const book of [seen.book, seen.listed]) {
    expect(book).toMatchObject({ queue_count: 2, is_available: true, is_borrowed: false });
  }

  await signIn(HOLDER);
  const requests = await read<{ borrower_phone: string }[]>('/api/borrows/requests');
  expect(requests.slice(-2).map((row) => row.borrower_phone)).toEqual([MEMBER, OTHER]);
  expect((await look()).queue.queueMembers).toMatchObject([
    { borrower_phone: MEMBER, borrower_city: 'Analakely - Antananarivo', status: 'pending' },
    { borrower_phone: OTHER },
  ]);
  const [notice] = await read<Notification[]>('/api/notifications');
  expect(notice).toMatchObject({ type: 'borrow_request', data: { bookUuid: uuid } });
});

type Library = ReturnType<typeof library>;

test.each<[string, (it: Library) => Promise<object> | object]>([
  [
    'BORROWS_PAUSED',
    ({ store, ask, titled }) => {
      store.flags.forEach((flag) => (flag.isEnabled ||= flag.flagKey === 'borrows_paused'));
      return ask(titled('Candide'));
    },
  ],
  [
    'QUOTA_REACHED',
    ({ store, ask, titled }) => {
      store.accounts.forEach((account) => (account.borrow_limit = 1));
      return ask(titled('Candide'));
    },
  ],
  [
    'ALREADY_REQUESTED',
    async ({ ask, titled }) => {
      await ask(titled('Candide'));
      return ask(titled('Candide'));
    },
  ],
  ['COPY_NOT_FOUND', ({ ask, titled }) => ask(titled('Candide'), { copyUuid: 'none' })],
  [
    'COPY_BOOK_MISMATCH',
    ({ ask, titled, copiesOf }) =>
      ask(titled('Candide'), { copyUuid: copiesOf('Les Misérables')[0].uuid }),
  ],
  [
    'COPY_UNAVAILABLE',
    ({ ask, lend, titled, copiesOf }) => {
      const [copy] = copiesOf('Les Misérables');
      lend(copy);
      return ask(titled('Les Misérables'), { copyUuid: copy.uuid });
    },
  ],
  [
    'COPY_WITHDRAWN',
    ({ ask, titled, copiesOf }) =>
      ask(titled('Germinal'), { copyUuid: copiesOf('Germinal')[0].uuid }),
  ],
  [
    'NO_HOLDER',
    ({ store, ask, titled }) => {
      store.copies = store.copies.filter(({ bookUuid }) => bookUuid !== titled('Candide'));
      return ask(titled('Candide'));
    },
  ],
  ['BOOK_UNAVAILABLE', ({ ask, titled }) => ask(titled('Bel-Ami'))],
])('a borrow request is refused with %s', async (code, provoke) => {
  const it = library();
  await it.signIn(MEMBER);
  expect(await provoke(it)).toMatchObject({ success: false, code });
});

test('the next member who has asked hears once that the copy is there: when the first gives up, after a loan, and at a new place', async () => {
  const { store, signIn, send, read, ask, copiesOf } = library();
  const [copy] = copiesOf('Candide');
  const turns = async (phone: string) => {
    await signIn(phone);
    const news = await read<Notification[]>('/api/notifications');
    return news
      .filter(({ title, body }) => title === "C'est votre tour !" && body?.includes('Candide'))
      .map(({ body }) => body);
  };
  const asked = [];
  for (const phone of [RELAY, OTHER, MEMBER]) {
    await signIn(phone);
    await ask(copy.bookUuid);
    asked.push(store.loans.at(-1)!);
  }
  const [first, second, third] = asked as [Loan, Loan, Loan];
  await signIn(RELAY);
  await send('PATCH', `/api/borrows/${first.uuid}/cancel`);
  const waits = '« Candide » vous attend : Tahina Rakotomavo.';
  expect(await turns(OTHER)).toEqual([waits]);
  expect(await turns(MEMBER)).toEqual([]);

  second.status = 'active';
  await signIn(ADMIN);
  await send('POST', `/api/books/${copy.bookUuid}/copies/${copy.uuid}/transfer`, AT_RELAY);
  expect(third.status).toBe('pending');
  const atRelay = '« Candide » vous attend : Relais Ankorondrano.';
  expect(await turns(MEMBER)).toEqual([atRelay]);

  await signIn(RELAY);
  await send('PATCH', `/api/borrows/${third.uuid}/respond`, { action: 'unavailable' });
  expect(third.holder_unavailable_at).toBeTruthy();
  await signIn(ADMIN);
  const toOffice = { condition_state: 'Usé', location_type: 'unknown' };
  await send('PATCH', `/api/books/${copy.bookUuid}/copies/${copy.uuid}`, toOffice);
  await send('POST', `/api/books/${copy.bookUuid}/copies/${copy.uuid}/transfer`, AT_RELAY);
  const atOffice = '« Candide » vous attend : Siège Tezi Varandel.';
  expect(await turns(MEMBER)).toEqual([atRelay, atOffice, atRelay]);
  expect(third.holder_unavailable_at).toBeNull();
});

test('a copy kept for a member is free for nobody else, and its lender may pass over', async () => {
  const { store, signIn, read, titled, copiesOf } = library();
  const [copy] = copiesOf('Candide');
  const [row] = store.reservations;
  Object.assign(row ?? {}, { bookUuid: copy.bookUuid, status: 'confirmed', copyId: copy.id });
  const queue = () => read<BookQueue>(`/api/books/${titled('Candide')}/queue`);
  await signIn(MEMBER);
  expect(await queue()).toMatchObject({ copiesAvailable: 0, canSkipQueue: false });
  await signIn(HOLDER);
  expect(await queue()).toMatchObject({ canSkipQueue: true, queueMembers: [{ can_skip: true }] });
});

test.each([
  [RELAY, 'PATCH', '', { condition_state: 'Usé', condition_notes: 'Tache' }, 200],
  [HOLDER, 'PATCH', '', { condition_state: 'Usé' }, 403],
  [RELAY, 'PATCH', '', { condition_state: 'Usé', location_type: 'member' }, 400],
  [ADMIN, 'POST', '/transfer', AT_RELAY, 200],
  [ADMIN, 'POST', '/transfer', { to_location_type: 'depot' }, 400],
  [HOLDER, 'POST', '/transfer', AT_RELAY, 403],
  [HOLDER, 'POST', '/withdraw', { status: 'damaged' }, 200],
  [ADMIN, 'POST', '/withdraw', { status: 'lost', reason: 'Envolé' }, 200],
  // Not 403: the app would show its own text, not the service's message.
  [MEMBER, 'POST', '/withdraw', { status: 'damaged' }, 409],
])('%s: %s copy%s %j gives %i', async (phone, method, path, body, status) => {
  const { signIn, send, copiesOf } = library();
  const [copy] = copiesOf('Candide');
  await signIn(phone);
  const address = `/api/books/${copy.bookUuid}/copies/${copy.uuid}${path}`;
  expect(await send(method, address, body)).toMatchObject({ httpStatus: status });
});

test('a lost copy ends its loan and the requests, and comes back with its title', async () => {
  const { store, signIn, send, read, ask, lend, titled, copiesOf } = library();
  const [copy] = copiesOf('Candide');
  const page = `/api/books/${titled('Candide')}`;
  const withdraw = (status = 'lost') =>
    send('POST', `${page}/copies/${copy.uuid}/withdraw`, { status, reason: 'Envolé' });
  await signIn(MEMBER);
  await ask(copy.bookUuid);
  lend(copy);
  const code = issueCode(store, { copyId: copy.id, loanId: 0, scannerId: 5, returnTo: copy.place });
  await signIn(HOLDER);
  expect(await withdraw()).toMatchObject({ code: 'COPY_IN_MOVEMENT' });
  withdrawCode(store, code);
  expect(await withdraw('withdrawn')).toMatchObject({ code: 'COPY_IN_MOVEMENT' });
  expect(await withdraw()).toMatchObject({ data: { active_borrow_closed: true } });
  expect(await withdraw()).toMatchObject({ code: 'COPY_WITHDRAWN' });
  const news = await read<Notification[]>('/api/notifications');
  expect(news.find(({ type }) => type === 'borrow_request')?.is_read).toBe(true);
  expect(await read(page)).toMatchObject({
    queue_count: 0,
    is_available: false,
    withdrawal_status: 'lost',
    withdrawal_reason: 'Envolé',
  });
  for (const path of [`${page}/copies/${copy.uuid}/withdraw`, `${page}/withdraw`]) {
    expect(await send('DELETE', path)).toMatchObject({ success: false });
  }
  await signIn(ADMIN);
  expect(await send('DELETE', `${page}/withdraw`)).toMatchObject({ success: true });
  expect(await read(page)).toMatchObject({ is_available: true, withdrawal_status: null });
  await signIn(MEMBER);
  expect((await read<Notification[]>('/api/notifications'))[0]?.type).toBe('borrow_unavailable');
});

test('a title that a relay member brings back leaves the copies of others aside', async () => {
  const { signIn, send, copiesOf } = library();
  const list = copiesOf('Les Misérables');
  list.forEach((copy) => (copy.withdrawal_status = 'damaged'));
  await signIn(RELAY);
  expect(await send('DELETE', `/api/books/${list[0].bookUuid}/withdraw`)).toMatchObject({
    success: true,
  });
  expect(list.map((copy) => [copy.place.type, copy.withdrawal_status])).toEqual([
    ['member', 'damaged'],
    ['depot', null],
  ]);
});
