/*
 * Gives a signed-in member recommendations, a feed of what friends borrow and return, and the
 * reading streak. The feed is derived from friendships, loans and copies at each request and is
 * not stored, so a changed loan shows at once.
 */
import { Hono } from 'hono';

import type { Recommendation } from '../../src/api/recommendations';
import { keptCopies, tookPlace } from '../catalogue';
import { type Env, ok, pageOf } from '../http';
import { recommend } from '../recommend';
import { membersOnly } from '../signedIn';
import type { Store } from '../store';
import { streak } from '../streak';
import type { Account } from '../tables';

const friendsOf = (store: Store, { id }: Account) => {
  const ids = store.friendships
    .filter(({ status }) => status === 'accepted')
    .flatMap(({ requesterId: one, receiverId: other }) =>
      one === id ? other : other === id ? one : [],
    );
  return store.accounts.filter((account) => ids.includes(account.id));
};

/** What friends borrowed and gave back, the latest first. */
function activityOf(store: Store, friends: Account[]) {
  // Loans whose copy is not among the kept ones find no title here and are left out below.
  const copies = new Map(keptCopies(store).map((copy) => [copy.id, copy]));
  return store.loans
    .filter(tookPlace)
    .flatMap((loan) => {
      const friend = friends.find(({ id }) => id === loan.borrowerId);
      const title = copies.get(loan.copyId)?.title;
      if (!friend || !title) return [];
      // A loan makes one entry, not two: once returned, it reads as a return and moves to that
      // date.
      const isOver = loan.status === 'returned';
      return {
        uuid: loan.uuid,
        type: isOver ? 'book_returned' : 'book_borrowed',
        title: `${friend.name} ${isOver ? 'a rendu' : 'lit'} « ${title.title} »`,
        actor_uuid: friend.uuid,
        actor_name: friend.name,
        actor_avatar_url: friend.avatar_url ?? null,
        ref_type: 'books',
        ref_uuid: title.uuid,
        book_cover_url: title.cover_url,
        created_at: loan.returned_at ?? loan.created_at,
      };
    })
    .sort((a, b) => b.created_at.localeCompare(a.created_at));
}

/** What the home tab tells a member of reading, the own and that of friends. */
export const activity = new Hono<Env>();

// Worked out anew each time, so `refresh` has nothing to add.
activity.get('/recommendations', membersOnly, (c) =>
  ok<Recommendation[]>(c, recommend(c.var.store, c.var.member)),
);

activity.get('/feed', membersOnly, (c) => {
  const { store, member } = c.var;
  // The page is cut after sorting, so the first one holds the latest entries.
  return ok(c, pageOf(c, activityOf(store, friendsOf(store, member))).rows);
});

activity.get('/streak', membersOnly, (c) => {
  const { store, member } = c.var;
  const own = store.readingDays.filter(({ memberId }) => memberId === member.id);
  return ok(c, streak(own.map(({ day }) => day)));
});
