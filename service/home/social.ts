/*
 * Answers the home tab's questions about friends and neighbours: who is reading what, which books
 * are shared or wished for, and what can be found close by. The friend routes start from
 * readingFriends, so friends who hide their reading history are absent. Loans name copies, so a
 * map from copy to title links them to books. Nothing here writes to the store, and each reply is
 * worked out anew.
 */
import { Hono } from 'hono';

import type {
  FriendReadingNow,
  HomeNearbyBook,
  MutualRead,
  ReadingBuddy,
  WishlistIntersection,
} from '../../src/api/home';
import { DAY } from '../../src/utils/durations';
import { kilometresTo, rounded } from '../books/bookRecords';
import { inCirculation, isHandedOver, keptCopies, tookPlace } from '../books/catalogue';
import { isKeptBy } from '../borrows/keeperAt';
import { ok, positionOf, refuse } from '../http';
import type { Account } from '../members/members';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { readingFriends } from './readingFriends';

export const social = new Hono<MemberEnv>();
social.use(membersOnly);

/**
 * The loans now in the reader's hands, newest first. The filter makes a new array, so sorting
 * leaves the store's order alone. A loan whose copy is not kept is dropped.
 */
function readBy(store: Store, { id }: Account) {
  const titles = new Map(keptCopies(store).map((copy) => [copy.id, copy.title]));
  return store.loans
    .filter((loan) => loan.borrowerId === id && isHandedOver(loan))
    .sort((a, b) => b.created_at.localeCompare(a.created_at))
    .flatMap((loan) => {
      const title = titles.get(loan.copyId);
      return title ? { title, loan } : [];
    });
}

social.get('/friends-reading-now', (c) => {
  const { store, member } = c.var;
  return ok<FriendReadingNow[]>(
    c,
    readingFriends(store, member).flatMap((friend) => {
      // The newest loan stands for the friend, who appears once at most. One with no book in hand
      // is left out.
      const [latest] = readBy(store, friend);
      if (!latest) return [];
      return {
        user_uuid: friend.uuid,
        user_name: friend.name,
        user_avatar: friend.avatar_url ?? null,
        book_uuid: latest.title.uuid,
        book_title: latest.title.title,
        book_author: latest.title.author,
        book_cover: latest.title.cover_url,
        borrow_due_date: latest.loan.due_date,
      };
    }),
  );
});

social.get('/active-with-friends', (c) => {
  const { store, member } = c.var;
  // Both sides are current loans, so a book counts as shared while the member and the friend each
  // have a copy.
  const own = new Set(readBy(store, member).map(({ title }) => title.uuid));
  return ok<MutualRead[]>(
    c,
    readingFriends(store, member).flatMap((friend) =>
      readBy(store, friend)
        .filter(({ title }) => own.has(title.uuid))
        .map(({ title }) => ({
          friend_user_uuid: friend.uuid,
          friend_user_name: friend.name,
          book_uuid: title.uuid,
          book_title: title.title,
        })),
    ),
  );
});

/** Each week another friend, and the latest of their books that the member has never had. */
social.get('/reading-buddy', (c) => {
  const { store, member } = c.var;
  const titles = new Map(keptCopies(store).map((copy) => [copy.id, copy.title]));
  const returned = ({ id }: Account) =>
    store.loans.filter(({ borrowerId, status }) => borrowerId === id && status === 'returned');
  const own = store.loans.filter((loan) => loan.borrowerId === member.id && tookPlace(loan));
  const known = new Set(own.map(({ copyId }) => titles.get(copyId)?.uuid));
  // Friends who have returned nothing are removed before the turn is chosen, so a week is not
  // spent on one without books to suggest.
  const readers = readingFriends(store, member)
    .map((friend) => ({ friend, books: returned(friend) }))
    .filter(({ books }) => books.length > 0);
  // Weeks begin on Monday. The first of January 1970 was a Thursday.
  const week = Math.floor((Date.now() / DAY + 3) / 7);
  // With no readers the remainder is NaN, so nothing is found and the reply is null.
  const best = readers[week % readers.length];
  if (!best) return c.json({ success: true, data: null });
  // Loans are taken in the store's order, and the last unknown title wins. When the member has had
  // them all, the buddy comes without a suggestion.
  const suggestion = best.books
    .flatMap(({ copyId }) => titles.get(copyId) ?? [])
    .findLast(({ uuid }) => !known.has(uuid));
  const buddy: ReadingBuddy = {
    user_uuid: best.friend.uuid,
    user_name: best.friend.name,
    user_avatar: best.friend.avatar_url ?? null,
    suggestion: suggestion && {
      uuid: suggestion.uuid,
      title: suggestion.title,
      cover_url: suggestion.cover_url,
    },
  };
  return ok(c, buddy);
});

social.get('/wishlist-intersections', (c) => {
  const { store, member } = c.var;
  // A missing, unreadable or zero minimum becomes 2.
  const least = Number(c.req.query('min')) || 2;
  const friends = readingFriends(store, member);
  const shared = store.titles
    .map((title) => ({
      title,
      wishers: friends.filter(({ id }) =>
        store.wishes.some((wish) => wish.memberId === id && wish.bookUuid === title.uuid),
      ),
    }))
    .filter(({ wishers }) => wishers.length >= least)
    .sort((a, b) => b.wishers.length - a.wishers.length);
  return ok<WishlistIntersection[]>(
    c,
    shared.slice(0, 5).map(({ title, wishers }) => ({
      book_uuid: title.uuid,
      book_title: title.title,
      book_author: title.author,
      book_cover: title.cover_url,
      friends: wishers
        .slice(0, 5)
        .map(({ uuid, name, avatar_url: avatar }) => ({ uuid, name, avatar })),
      friend_count: wishers.length,
    })),
  );
});

social.get('/nearby-books', (c) => {
  const { store, member } = c.var;
  const from = positionOf(c);
  if (!from) return refuse(c, 400, 'Position manquante.');
  const radius = Number(c.req.query('radius')) || 10;
  const limit = Number(c.req.query('limit')) || 10;
  // Copies that are not free, or that the member keeps, are removed before distances are measured.
  const near = inCirculation(keptCopies(store, member))
    .filter((copy) => copy.isFree && !isKeptBy(store, member)(copy))
    .map((copy) => ({ copy, kilometres: kilometresTo(copy, from) }))
    .filter(({ kilometres }) => kilometres <= radius)
    .sort((a, b) => a.kilometres - b.kilometres);
  // Each title once, at its nearest place.
  const titles = new Map(near.toReversed().map((row) => [row.copy.title.uuid, row]));
  return ok<HomeNearbyBook[]>(
    c,
    [...titles.values()]
      .sort((a, b) => a.kilometres - b.kilometres)
      .slice(0, limit)
      .map(({ copy: { title, keeper }, kilometres }) => ({
        uuid: title.uuid,
        title: title.title,
        author: title.author,
        cover_url: title.cover_url,
        owner_name: keeper.type === 'member' ? keeper.name : null,
        distance_km: rounded(kilometres) ?? 0,
      })),
  );
});
