/*
 * Gathers the home tab's routes and its table of followed authors into one subject.
 * Recommendations and the social routes are worked out elsewhere, while the activity feed is built
 * here from friends' loans. The feed takes its friends from readingFriends, so their privacy
 * choices apply before any loan is looked at.
 */
import { Hono } from 'hono';

import type { Recommendation } from '../../src/api/recommendations';
import { keptCopies, tookPlace } from '../books/catalogue';
import { type Env, ok, pageOf } from '../http';
import type { Account } from '../members/members';
import { membersOnly } from '../signedIn';
import type { Store, Subject } from '../store';
import { followedAuthors } from './followedAuthors';
import { readingFriends } from './readingFriends';
import { recommend } from './recommend';
import { social } from './social';

/**
 * Turns loans into feed entries, newest first. A loan is left out when its borrower is not among
 * the given friends or its copy is not among the kept ones.
 */
function activityOf(store: Store, friends: Account[]) {
  const copies = new Map(keptCopies(store).map((copy) => [copy.id, copy]));
  return store.loans
    .filter(tookPlace)
    .flatMap((loan) => {
      const friend = friends.find(({ id }) => id === loan.borrowerId);
      const title = copies.get(loan.copyId)?.title;
      if (!friend || !title) return [];
      const isOver = loan.status === 'returned';
      const label = `${isOver ? 'a rendu' : 'lit'} « ${title.title} »`;
      return {
        uuid: loan.uuid,
        type: isOver ? 'book_returned' : 'book_borrowed',
        title: `${friend.name} ${label}`,
        user_name: friend.name,
        label,
        icon: 'book-open',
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

const routes = new Hono<Env>();

// The app's `refresh` parameter changes nothing here: recommendations are always computed anew.
routes.get('/recommendations', membersOnly, (c) =>
  ok<Recommendation[]>(c, recommend(c.var.store, c.var.member)),
);

routes.get('/feed', membersOnly, (c) => {
  const { store, member } = c.var;
  // The whole feed is sorted before the page is cut, so pages follow one another in time.
  return ok(c, pageOf(c, activityOf(store, readingFriends(store, member))).rows);
});

export const home: Subject<{ followedAuthors: { memberId: number; author: string }[] }> = {
  seed: () => ({ followedAuthors: [] }),
  routes: [
    ['/api/users/me', routes],
    ['/api/users/me/followed-authors', followedAuthors],
    ['/api/social', social],
  ],
};
