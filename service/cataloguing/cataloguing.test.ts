/*
 * Drives the service's HTTP routes through a test client to follow books into the catalogue by
 * wish, declared loan, ISBN lookup, direct entry and inventory. Each test builds its client with
 * `office`, and the last `signIn` decides who makes the next request, so the order of these calls
 * matters. Effects are mostly read back through the API as the member concerned. The cover and
 * inventory tests also look into the store, to see what is kept or taken back.
 */
import type { User } from '../../src/api/auth';
import type { Book, BookJourney, CreatedBook, IsbnRecord } from '../../src/api/books';
import type { CatalogRequest } from '../../src/api/catalogRequests';
import type { InventoryScanSession } from '../../src/api/cataloguing';
import type { Notification } from '../../src/api/notifications';
import type { SearchMiss } from '../../src/api/searchMisses';
import { testClient } from '../testClient';

/**
 * Numbers to sign in with. RELAY gets through the staff checks, ADMIN settles requests, and MEMBER
 * is refused with 403 when adding a book directly.
 */
const MEMBER = '034 00 000 01';
const RELAY = '034 00 000 03';
const OTHER = '034 00 000 11';
const ADMIN = '034 00 000 05';

function office() {
  const client = testClient();
  const { send, signIn } = client;
  const read = async <Data>(path: string) => (await send<Data>('GET', path)).data;
  // Leaves ADMIN signed in, so a test must sign in again before it reads anything as a member. The
  // returned request was read before the decision and shows what the member had submitted, not the
  // outcome.
  const settle = async (title: string, path: string, body?: object) => {
    await signIn(ADMIN);
    const requests = await read<CatalogRequest[]>('/api/admin/catalog-requests?limit=50');
    const request = requests.find((each) => each.title === title);
    const answer = await send('POST', `/api/admin/catalog-requests/${request?.uuid}/${path}`, body);
    return { request, answer };
  };
  return { ...client, read, settle };
}

test('a wish goes to the administrators, and once approved the book is found', async () => {
  const { read, send, signIn, settle } = office();
  await signIn(RELAY);
  // Following the author is what brings RELAY the `new_book` notification checked at the end.
  await send('POST', '/api/users/me/followed-authors', { author: 'Herman Melville' });
  await signIn(OTHER);
  // The wish has no number of pages. Its ISBN links it to the outside record that supplies the
  // rest on approval.
  const found = {
    query: 'moby',
    title: 'Moby Dick',
    author: 'Herman Melville',
    isbn: '9782999800021',
  };
  await send('POST', '/api/wishlist/search-miss', found);
  // A function rather than a value, because the list changes with each decision and must be
  // fetched again.
  const misses = () => read<SearchMiss[]>('/api/wishlist/search-misses');
  const ask = async () =>
    send('POST', `/api/wishlist/search-misses/${(await misses())[0]?.id}/convert`, {});
  await ask();

  await settle('Moby Dick', 'reject', { reason: 'Plus tard' });
  await signIn(OTHER);
  // A refusal sets `converted` back to false, which lets the same wish be sent a second time.
  expect(await misses()).toMatchObject([{ converted: false, status: 'rejected' }]);
  await ask();
  const { request, answer } = await settle('Moby Dick', 'approve');
  expect(request).toMatchObject({ source: 'wishlist', userName: 'Soa Ravonihanitra' });
  expect(answer).toMatchObject({ success: true });

  await signIn(OTHER);
  const [book] = await read<Book[]>('/api/books?q=moby');
  // The 736 pages come from the outside record, and the book is available because approval adds a
  // copy when the title has none.
  expect(book).toMatchObject({ title: 'Moby Dick', pages: 736, is_available: true });
  // Approval removes the wish that led to the request.
  expect(await misses()).toEqual([]);
  // The latest notification comes first, so the approval stands before the earlier refusal and its
  // reason.
  expect(await read<Notification[]>('/api/notifications')).toMatchObject([
    { type: 'catalog_approved', data: { bookUuid: book?.uuid } },
    { type: 'catalog_rejected', body: expect.stringContaining('Plus tard') },
  ]);
  await signIn(RELAY);
  const [latest] = await read<Notification[]>('/api/notifications');
  expect(latest).toMatchObject({ type: 'new_book', data: { bookUuid: book?.uuid } });
});

test('a declared loan begins when approved, and one other member can claim the book', async () => {
  const { read, send, signIn, settle } = office();
  await signIn(MEMBER);
  // The count before the loan is kept, so the test does not depend on how many loans the member
  // starts with.
  const before = await read<User>('/api/auth/me');
  await send('POST', '/api/retroactive/retroactive-loan', {
    title: 'Contes de la lune',
    author: 'Noro Rabe',
    conditionState: 'Usé',
    originalLenderName: 'Miora',
    returnDestinationType: 'unknown',
  });
  const { request } = await settle('Contes de la lune', 'approve');
  expect(request?.retroactive_loan_data).toMatchObject({ condition_state: 'Usé' });

  await signIn(MEMBER);
  expect((await read<User>('/api/auth/me')).active_borrows).toBe((before.active_borrows ?? 0) + 1);
  const [book] = await read<Book[]>('/api/books?q=lune+noro');
  expect(book).toMatchObject({ is_borrowed: true, active_borrower_name: before.name });
  const claimable = () => read(`/api/books/${book?.uuid}/claimable`);
  const claim = () => send('POST', `/api/retroactive/books/${book?.uuid}/claim`);
  // The borrower cannot claim the book they already hold, while another member can.
  expect(await claimable()).toEqual({ claimable: false });
  await signIn(OTHER);
  expect(await claimable()).toEqual({ claimable: true });
  expect(await claim()).toMatchObject({ success: true });
  await signIn(RELAY);
  // The first claim has reserved the book, so a second member comes too late.
  expect(await claim()).toMatchObject({ success: false });
  await signIn(MEMBER);
  expect((await read<Notification[]>('/api/notifications'))[0]?.type).toBe('book_claimed');
});

// Each row gives an ISBN, a part of the expected record and `exists_locally`: true for a
// catalogued book, false for one known only outside. The last ISBN is known nowhere, so both the
// record and the flag are undefined.
test.each([
  ['978-2-9990-0001-8', { title: 'Les Misérables', uuid: expect.any(String) }, true],
  ['9782999000193', { title: "L'Île mystérieuse", coverUrl: null }, true],
  // The catalogue has only the 10-digit ISBN of this book, the bar code gives 13.
  ['9782999010214', { title: 'Batouala' }, true],
  ['9782999800021', { isbn_source: 'google_books', published_year: 1851 }, false],
  ['9782999999990', undefined, undefined],
])('the ISBN %s is looked up', async (isbn, record, isCatalogued) => {
  const { send, signIn } = office();
  await signIn(RELAY);
  const answer = await send<IsbnRecord, { exists_locally: boolean }>(
    'GET',
    `/api/books/isbn/${encodeURIComponent(isbn)}`,
  );
  expect(answer.exists_locally).toBe(isCatalogued);
  if (record) expect(answer.data).toMatchObject(record);
  else expect(answer).toMatchObject({ success: false });
});

test('a known book gets further copies, and its journey tells where they go', async () => {
  const { read, send, signIn } = office();
  // The lower-case author must still match the catalogued book, otherwise `existing` would be
  // false. One copy was there before, so adding 2 gives 3.
  const book = {
    title: 'Candide',
    author: 'voltaire',
    condition_state: 'Neuf',
    initial_copy_location_type: 'unknown',
    initial_copy_count: 2,
  };
  await signIn(MEMBER);
  expect(await send('POST', '/api/books', book)).toMatchObject({ httpStatus: 403 });
  await signIn(RELAY);
  // A depot without its id names no place, so nothing is added and the total below stays at 3.
  const noPlace = { ...book, initial_copy_location_type: 'depot' };
  expect(await send('POST', '/api/books', noPlace)).toMatchObject({ success: false });
  const { data } = await send<CreatedBook>('POST', '/api/books', book);
  expect(data).toMatchObject({ existing: true, copies_added: 2, copies_total: 3 });

  // Index 2 is the third copy. The journey numbers copies from zero too, so its events are
  // filtered by the same index.
  const copies = await read<{ uuid: string }[]>(`/api/books/${data.uuid}/copies`);
  await send('POST', `/api/books/${data.uuid}/copies/${copies[2]?.uuid}/transfer`, {
    to_location_type: 'depot',
    to_depot_id: 1,
  });
  const { events } = await read<BookJourney>(`/api/books/${data.uuid}/journey`);
  // The last event is where the copy is now, not something that happened, hence the null time.
  expect(events.filter(({ copyIndex }) => copyIndex === 2)).toMatchObject([
    { type: 'declared', label: 'Siège Tezi Varandel' },
    { type: 'deposited', label: 'Relais Ankorondrano' },
    { type: 'current', label: 'Relais Ankorondrano', ts: null },
  ]);
});

// An address on another host is dropped, the service's own origin is cut off, and a bare path
// stays as it is.
test.each([
  ['https://elsewhere.example/uploads/a.jpg', null],
  ['http://localhost/uploads/a', '/uploads/a'],
  ['/uploads/a', '/uploads/a'],
])('a declared book with the cover %s keeps %s', async (coverPhotoUrl, kept) => {
  const { store, send, signIn } = office();
  await signIn(MEMBER);
  const book = { title: 'Contes', author: 'Anonyme', conditionState: 'Neuf', coverPhotoUrl };
  expect(await send('POST', '/api/retroactive/retroactive-loan', book)).toMatchObject({
    success: true,
  });
  expect(
    store.catalogRequests.find((request) => request.book.title === 'Contes')?.book.cover_url,
  ).toBe(kept);
});

test('an abandoned inventory takes back only what it added', async () => {
  const { store, read, send, signIn } = office();
  await signIn(RELAY);
  // Titles and copies are counted first, so that the end of the test can prove that both are back
  // to the same numbers.
  const before = [store.titles.length, store.copies.length];
  const SESSION = '/api/retroactive/inventory-session';
  await send('POST', `${SESSION}/start`, { title: 'Lot', depotId: 1, isOrgCenter: false });
  const { uuid } = await read<InventoryScanSession>(`${SESSION}/current`);
  const scan = (isbn: string) =>
    send('POST', `${SESSION}/${uuid}/scan`, { isbn, conditionState: 'Neuf', copyCount: 2 });
  const known = { success: true, bookTitle: 'Les Misérables', status: 'created' };
  expect(await scan('9782999000018')).toMatchObject(known);
  // The same ISBN again adds no copies but still counts as a scan.
  expect(await scan('9782999000018')).toMatchObject({ success: false, status: 'duplicate' });
  // This book is not catalogued yet, so the scan adds a title as well as copies.
  expect(await scan('9782999800021')).toMatchObject({ bookTitle: 'Moby Dick' });
  expect(await scan('9782999999990')).toMatchObject({ success: true, bookTitle: null });
  // Two scans created copies and one was a duplicate. The unknown ISBN is the remaining one, 4 - 2
  // - 1 = 1, counted as an error although its answer was a success.
  expect(await read(`${SESSION}/current`)).toMatchObject({
    total_scans: 4,
    total_created: 2,
    total_duplicates: 1,
    total_errors: 1,
  });
  // Two successful scans of 2 copies each make 4.
  expect(store.copies).toHaveLength((before[1] ?? 0) + 4);
  await send('POST', `${SESSION}/${uuid}/abandon`, {});
  expect([store.titles.length, store.copies.length]).toEqual(before);
  expect(await read(`${SESSION}/current`)).toBeNull();
});
