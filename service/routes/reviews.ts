import { Hono } from 'hono';

import type { Review } from '../../src/api/reviews';
import { ok } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import { accountById } from '../store';

export const reviews = new Hono<MemberEnv>();
reviews.use(membersOnly);

reviews.get('/', (c) => {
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
