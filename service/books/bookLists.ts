/*
 * Answers the requests for lists of books, along with the catalogue's figures, the hearts and the
 * notes on authors. The list routes derive their rows from the store on each request: the
 * catalogue is built, filtered and sorted first, then cut into a page, and only the rows of that
 * page become records. The heart route is the one that changes the store here. What a member sees
 * of a title depends on that member, so the routes sit behind `membersOnly`.
 */
import { Hono } from 'hono';

import type { Book, BookStats } from '../../src/api/books';
import { pinnedPosition } from '../../src/utils/positions';
import { isKeptBy } from '../borrows/keeperAt';
import { searchOutside } from '../cataloguing/outsideBooks';
import { isOn, ok, okPage, pageOf, positionOf, refuse } from '../http';
import type { Account } from '../members/members';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { bookPage, bookRecord, kilometresTo, nearbyRecord } from './bookRecords';
import { catalogue, inCirculation, keptCopies } from './catalogue';
import { findTitles } from './findTitles';
import { WRITERS } from './writers';

const heldBooks = (store: Store, member: Account): Book[] =>
  catalogue(store, member)
    .flatMap((entry) => {
      const own = entry.copies.filter(isKeptBy(store, member));
      // `flatMap` drops the empty array, so titles of which the member keeps no copy vanish from
      // the list.
      if (own.length === 0) return [];
      const around = inCirculation(entry.copies);
      // With one damaged copy and one good one, the title does not count as withdrawn here. Only
      // when all the member's copies are withdrawn does the first give its status and reason.
      const withdrawn = own.every((copy) => copy.withdrawal_status) ? own[0] : undefined;
      // The fields after the spread must stay after it, as they replace those of `bookPage`.
      // Availability looks at the member's own copies, while the two counts cover all copies in
      // circulation.
      return {
        ...bookPage(entry, member),
        // Copies at a closed relay point count too: their keeper can still send them elsewhere.
        is_available: own.some(({ isThere, keptFor }) => isThere && !keptFor),
        copy_count: around.length,
        active_borrows: around.filter(({ loan }) => loan).length,
        withdrawal_status: withdrawn?.withdrawal_status ?? null,
        withdrawal_reason: withdrawn?.withdrawal_reason ?? null,
      };
    })
    .sort((a, b) => a.title.localeCompare(b.title, 'fr'));

export const bookLists = new Hono<MemberEnv>();
// Must come before the routes: Hono runs middleware only for handlers registered after it.
bookLists.use(membersOnly);

bookLists.get('/', (c) => {
  const { store, member } = c.var;
  if (store.busyUntil > Date.now()) {
    return refuse(c, 429, 'Trop de requêtes. Réessayez dans un instant.', { status: 429 });
  }
  const query = c.req.query();
  const from = positionOf(c);
  // `??` takes the first search parameter that is present, even an empty one. The pinned position
  // serves the search only: the records below get `from`, so they show distances only when the
  // request itself brings a position.
  const found = findTitles(catalogue(store, member), {
    text: query.q ?? query.search ?? query.author ?? '',
    genre: query.genre ?? '',
    language: query.language ?? '',
    condition: query.condition ?? '',
    available: isOn(query.available),
    wishedBy: isOn(query.wishlist_only) ? member.id : null,
    sort: query.sort ?? '',
    from: from ?? pinnedPosition(member),
  });
  const { rows, pagination } = pageOf(c, found);
  return ok(
    c,
    rows.map((entry) => bookRecord(entry, member, from)),
    { pagination },
  );
});

bookLists.get('/stats', (c) => {
  const entries = catalogue(c.var.store);
  // Counts titles, not copies. A title with one free and one lent copy is available.
  return ok<BookStats>(c, {
    total: entries.length,
    available: entries.filter(({ free }) => free.length > 0).length,
    borrowed: entries.filter(({ isLent }) => isLent).length,
  });
});

bookLists.get('/mine', (c) => {
  const held = heldBooks(c.var.store, c.var.member);
  // Without a `page` parameter the whole list is sent.
  return c.req.query('page') ? okPage(c, held) : ok(c, held);
});

bookLists.get('/wishlist', (c) => {
  const { store, member } = c.var;
  const own = store.wishes.filter(({ memberId }) => memberId === member.id);
  return ok(
    c,
    own.map(({ bookUuid }) => ({ uuid: bookUuid })),
  );
});

bookLists.post('/:uuid/wishlist', (c) => {
  const { store, member } = c.var;
  const bookUuid = c.req.param('uuid');
  // Checked before the change, so that no wish is stored for an unknown title.
  if (!store.titles.some(({ uuid }) => uuid === bookUuid)) {
    return refuse(c, 404, 'Livre introuvable.');
  }
  const others = store.wishes.filter(
    (wish) => wish.memberId !== member.id || wish.bookUuid !== bookUuid,
  );
  // Nothing filtered out means that the heart was not there yet. With three wishes, none of them
  // matching, `others` has three and a fourth is added; with one matching, `others` has two and is
  // stored as it is.
  const isAdded = others.length === store.wishes.length;
  store.wishes = isAdded ? [...others, { memberId: member.id, bookUuid }] : others;
  return ok(c, { in_wishlist: isAdded });
});

bookLists.get('/author-bio', (c) => {
  const name = c.req.query('name') ?? '';
  // The name must match exactly. An unknown writer gives an empty array, so `shortBio` is
  // undefined and the titles below are tried.
  const [shortBio, more] = WRITERS.get(name) ?? [];
  if (shortBio) {
    const bio = `${shortBio} ${more}`;
    return ok(c, { bio, shortBio, nationality: 'Malgache', portraitUrl: null, wikiUrl: null });
  }
  // Of other writers the demo knows nothing but their books.
  const own = c.var.store.titles.filter(({ author }) => author === name);
  if (own.length === 0) return refuse(c, 404, 'Auteur inconnu.');
  const bio = `${name} est l'auteur de ${own.map(({ title }) => `« ${title} »`).join(', ')}.`;
  return ok(c, { bio, shortBio: bio, nationality: null, portraitUrl: null, wikiUrl: null });
});

bookLists.get('/search-external', (c) => ok(c, searchOutside(c, c.req.query('q') ?? '')));

bookLists.get('/nearby', (c) => {
  const { store, member } = c.var;
  // Members who have pinned no position see what is around the head office, without distances.
  const { latitude, longitude } = store.organization;
  const own = pinnedPosition(member);
  // `from` decides what is near, while `own` stays null without a pinned position.
  const from = own ?? { lat: Number(latitude), lng: Number(longitude) };
  // A missing radius, one that is no number and 0 all become 5 kilometres.
  const radius = Number(c.req.query('radius')) || 5;
  const near = inCirculation(keptCopies(store, member))
    .filter((copy) => copy.keeper.uuid !== member.uuid)
    .map((copy) => ({ copy, kilometres: kilometresTo(copy, from) }))
    .filter(({ kilometres }) => kilometres <= radius)
    .sort((a, b) => a.kilometres - b.kilometres);
  const { rows } = pageOf(c, near);
  // Passing `own` instead of `from` keeps distances to the head office from being shown as the
  // member's.
  return ok(
    c,
    rows.map(({ copy }) => nearbyRecord(copy, own)),
  );
});
