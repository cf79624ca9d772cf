import { Hono } from 'hono';

import type { Review } from '../../src/api/reviews';
import { ok } from '../http';
import { accountById } from '../members/accounts';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Subject } from '../store';
import { seedReviews } from './seedReviews';

export interface StoredReview extends Omit<Review, 'author_name'> {
  bookUuid: string;
  memberId: number;
  created_at: string;
}

const routes = new Hono<MemberEnv>();
routes.use(membersOnly);

routes.get('/', (c) => {
  const { store } = c.var;
  const found = store.reviews
    .filter(({ bookUuid }) => bookUuid === c.req.query('book'))
    .sort((a, b) => b.created_at.localeCompare(a.created_at));
  return ok<Review[]>(
    c,
    found.map(({ memberId, bookUuid: _, ...review }) => ({
      ...review,
      author_name: accountById(store, memberId)?.name ?? null,
    })),
  );
});

export const reviews: Subject<{ reviews: StoredReview[] }> = {
  seed: ({ copies, loans, titles }) => ({ reviews: seedReviews(titles, copies, loans) }),
  routes: [['/api/reviews', routes]],
};
