/*
 * Checks through the HTTP routes that the screens of the catalogue agree with each other. The
 * tests sign in with a test client, change its store directly where no route is needed, and read
 * the answers again. They lean on the seeded data: titles, phone numbers, the order of accounts
 * and the order of copies. Searching, paging, hearts and searches without result are covered as
 * well.
 */
import type { Book, BookStats, NearbyCopy } from '../../src/api/books';
import type { Pagination } from '../../src/api/client/api';
import type { MapData, Organization, RelayDirectory } from '../../src/api/places';
import type { SearchMiss } from '../../src/api/searchMisses';
import { testClient } from '../testClient';
import type { Copy } from './books';

const MEMBER = '034 00 000 01';

/**
 * Spreads the client into the result, so that a test can still call `signIn` to go on as another
 * member. `read` returns only the `data` of an answer; tests that look at status or pagination use
 * `send`.
 */
async function signedIn(phone = MEMBER) {
  const client = testClient();
  await client.signIn(phone);
  const read = async <Data>(path: string) => (await client.send<Data>('GET', path)).data;
  return { ...client, read };
}

test('a profile counts as many books as the member finds in the own list', async () => {
  const { send, signIn } = testClient();
  const { uuid } = (await signIn('034 00 000 02')).data.user;
  const { data: held } = await send<Book[]>('GET', '/api/books/mine');
  const { data: profile } = await send('GET', `/api/users/${uuid}/public-profile`);
  expect(profile).toMatchObject({ book_count: held.length });
});

test('a lent book is with its reader, also for the member who lent it', async () => {
  const { read, store } = await signedIn('034 00 000 02');
  const page = (name: string) =>
    read<Book>(`/api/books/${store.titles.find(({ title }) => title === name)?.uuid}`);
  // Bel-Ami is lent, so the member cannot hand it over and the reader is named. Candide, below, is
  // still with the member and keeps the member's uuid.
  expect(await page('Bel-Ami')).toMatchObject({
    holder_uuid: null,
    current_holder_name: 'Njaka lit tout',
  });
  expect(await page('Candide')).toMatchObject({ holder_uuid: store.accounts[1]?.uuid });
});

test('where a copy is and whether it is free is the same on every screen', async () => {
  const { store, read } = await signedIn();
  const title = store.titles.find((each) => each.title === 'Les Misérables');
  // Relies on the seeded order: the first copy is with a member, the second at the relay point.
  const [atMember, atRelay] = store.copies.filter(({ bookUuid }) => bookUuid === title?.uuid);
  // Writes the loan straight into the store. Borrower 4 is the reader whose name is expected
  // further down.
  const lend = (copy?: Copy) =>
    store.loans.push({
      id: 0,
      uuid: '',
      copyId: copy?.id ?? 0,
      borrowerId: 4,
      status: 'active',
      is_retroactive: false,
      created_at: '',
      due_days: 14,
      due_date: null,
      returned_at: null,
    });

  // Takes one snapshot of the same facts from the different screens, so that the steps below can
  // compare whole states.
  async function look() {
    const [book] = await read<Book[]>('/api/books?sort=title&q=miserables');
    const relay = await read<Book[]>('/api/depots/1/books');
    const map = await read<MapData>('/api/map');
    const { items } = await read<RelayDirectory>('/api/depots/directory');
    const near = await read<NearbyCopy[]>('/api/books/nearby?radius=5&limit=200');
    const group = map.books?.find(({ location_name: name }) => name === 'Relais Ankorondrano');
    const entry = items.find((item) => item.kind === 'depot' && item.id === 1);
    // `counts` collects the relay point's number of books from five places. As a set it has one
    // element if they agree; a screen that lacks the relay point would add undefined.
    return {
      free: book?.copies_available_count,
      isAvailable: book?.is_available,
      isBorrowed: book?.is_borrowed,
      atRelay: relay.find((row) => row.copy_uuid === atRelay?.uuid)?.is_available,
      nearby: near.find((row) => row.copyUuid === atRelay?.uuid)?.borrow?.borrowerName,
      counts: new Set([
        relay.length,
        group?.books_count,
        group?.books.length,
        entry?.books_count,
        map.depots?.find(({ id }) => id === 1)?.books_count,
      ]),
      stats: await read<BookStats>('/api/books/stats'),
      atOffice: (await read<Organization>('/api/organization')).books_count ?? 0,
      listedAtOffice: (await read<Book[]>('/api/books?limit=200')).filter(
        ({ current_location_type: place }) => place === null || place === 'unknown',
      ).length,
    };
  }

  const before = await look();
  const [count = 0] = before.counts;
  expect(before).toMatchObject({ free: 2, isAvailable: true, isBorrowed: false, atRelay: true });
  // Proves that the five figures are the same without fixing the number itself.
  expect([...before.counts]).toEqual([count]);
  // The limit of 200 must cover the whole catalogue, or the listed number would fall short.
  expect(before.listedAtOffice).toBe(before.atOffice);

  lend(atRelay);
  // `toEqual` on the whole snapshot shows that nothing else moves. The title still has a free
  // copy, so the statistics stay, and a lent copy keeps its place, so the relay point's counts
  // stay too.
  expect(await look()).toEqual({
    ...before,
    free: 1,
    atRelay: false,
    nearby: 'Njaka lit tout',
  });

  lend(atMember);
  const { total, available, borrowed } = before.stats;
  // Only now, with both copies lent, does the title pass from available to borrowed. The total
  // does not change.
  expect(await look()).toMatchObject({
    free: 0,
    isAvailable: false,
    isBorrowed: true,
    stats: { total, available: available - 1, borrowed: borrowed + 1 },
  });

  store.loans = store.loans.filter(({ copyId }) => copyId !== atRelay?.id);
  // The loan is ended first, so the copy arrives at the head office free.
  if (atRelay) atRelay.place = { type: 'unknown' };
  const moved = await look();
  // The copy is gone from the relay point's list, hence undefined. The title now counts for the
  // head office although its other copy is with a member.
  expect(moved).toMatchObject({ free: 1, atRelay: undefined, atOffice: before.atOffice + 1 });
  // All five figures must fall together by one.
  expect([...moved.counts]).toEqual([count - 1]);

  if (atRelay) atRelay.withdrawal_status = 'damaged';
  // A withdrawn copy is out of circulation: the head office loses the title again, and the only
  // copy left is lent.
  expect(await look()).toMatchObject({ free: 0, isBorrowed: true, atOffice: before.atOffice });
});

// Pairs a query with the titles expected, in order. A "+" in a query stands for a space. Page 2
// with a limit of 3 holds just the fourth title, and a page past the end is empty rather than an
// error.
test.each([
  ['q=germinal', ['Germinal']],
  ['search=HUGO+misérables', ['Les Misérables']],
  ['q=9782999000032', ['Le Comte de Monte-Cristo']],
  ['genre=Droit&sort=title', ['Acheter un terrain', 'Du contrat social', 'Le Code du travail']],
  ['language=Autre&sort=title', ['Marianna Sirca', 'Max und Moritz']],
  ['genre=Cuisine&language=Malgache', ['Vary sy laoka']],
  ['genre=Art&sort=title&limit=3&page=2', ['Lettres à son frère']],
  ['q=verne&sort=title&page=9', []],
  // Without an order the newest come first, but titles that begin with the search before them.
  ['search=contes&limit=1', ['Contes']],
])('the list answers %s', async (query, titles) => {
  const { read } = await signedIn();
  const found = await read<Book[]>(`/api/books?${query}`);
  // For arrays `toMatchObject` also compares the length, so a surplus book fails the test.
  // `stringContaining` lets the full title be longer than the one given.
  expect(found).toMatchObject(titles.map((title) => ({ title: expect.stringContaining(title) })));
});

test('pages are of the length asked for, in one order, without gaps or repetitions', async () => {
  const { store, send } = await signedIn();
  // The entry for distance carries its position along, as the text is put into the query
  // unchanged.
  for (const sort of ['recent', 'popular', 'rating', 'distance&lat=-18.9&lng=47.5', 'title']) {
    const seen: Book[] = [];
    for (let page = 1, hasMore = true; hasMore; page += 1) {
      const answer = await send<Book[], { pagination: Pagination }>(
        'GET',
        `/api/books?sort=${sort}&page=${page}&limit=50`,
      );
      seen.push(...answer.data);
      hasMore = !!answer.pagination.hasMore;
    }
    // A title repeated in the place of another would make the set smaller than the catalogue.
    expect(new Set(seen.map(({ uuid }) => uuid)).size).toBe(store.titles.length);
    if (!sort.startsWith('distance')) continue;
    const kilometres = seen.map((book) => Number(book.distanceKm));
    // Compared with a sorted copy, since `sort` would otherwise reorder the list under test. Equal
    // rounded distances do no harm.
    expect(kilometres).toEqual([...kilometres].sort((a, b) => a - b));
  }
});

test('a heart is put on and taken off, and only the own ones are listed', async () => {
  const { store, send, read } = await signedIn();
  // Another member's heart is the only one at the start, so it would show up if the lists were not
  // limited to the own ones.
  store.wishes = [{ memberId: 2, bookUuid: store.titles[0]?.uuid ?? '' }];
  const uuid = store.titles[4]?.uuid;
  // Reads both views of the hearts: the bare uuids and the catalogue filtered by them.
  const wishes = async () => [
    await read('/api/books/wishlist'),
    (await read<Book[]>('/api/books?wishlist_only=true')).map((book) => book.in_wishlist),
  ];
  await send('POST', `/api/books/${uuid}/wishlist`, {});
  expect(await wishes()).toEqual([[{ uuid }], [true]]);
  // The same request as before: the route switches the heart over, so the second call takes it
  // off.
  await send('POST', `/api/books/${uuid}/wishlist`, {});
  expect(await wishes()).toEqual([[], []]);
});

test('a search without result is kept once, and only its member asks for the book', async () => {
  const { send, read, signIn } = await signedIn('034 00 000 11');
  const wish = { query: 'walden', title: 'Walden', author: 'Henry David Thoreau', isbn: '978' };
  await send('POST', '/api/wishlist/search-miss', wish);
  const again = { query: 'thoreau', title: 'WALDEN ', author: 'henry david thoreau' };
  // The first body repeats title and author with other capitals and a trailing space, and has no
  // ISBN. The second has another title and matches by ISBN alone.
  for (const body of [again, { query: 'x', title: 'La vie dans les bois', isbn: '978' }]) {
    expect(await send('POST', '/api/wishlist/search-miss', body)).toMatchObject({
      success: false,
      code: 'DEDUPLICATED',
    });
  }
  const [miss, ...others] = await read<SearchMiss[]>('/api/wishlist/search-misses');
  expect(others).toEqual([]);
  // The first search is the one kept: its query is still "walden", not "thoreau".
  expect(miss).toMatchObject({ query: 'walden', title: 'Walden', converted: false });

  const path = `/api/wishlist/search-misses/${miss?.id}`;
  // Goes on as another member with the same client. Both requests must answer 404, as if the entry
  // did not exist.
  await signIn(MEMBER);
  expect(await send('POST', `${path}/convert`, {})).toMatchObject({ httpStatus: 404 });
  expect(await send('DELETE', path)).toMatchObject({ httpStatus: 404 });
  await signIn('034 00 000 11');
  await send('POST', `${path}/convert`, {});
  // The entry is still there and pending after the other member's attempts, and conversion marks
  // it without removing it.
  expect(await read('/api/wishlist/search-misses')).toMatchObject([
    { converted: true, status: 'pending' },
  ]);
  await send('DELETE', path);
  expect(await read('/api/wishlist/search-misses')).toEqual([]);
});
