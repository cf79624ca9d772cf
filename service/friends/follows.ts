/*
 * Lets a signed-in member list, add and remove the members they follow. The rows live in
 * `store.follows` and point one way, from follower to followed, with no answer needed from the
 * other side.
 */
import { Hono } from 'hono';

import { ok, refuse } from '../http';
import { accountById, accountByUuid } from '../members/accounts';
import { type MemberEnv, membersOnly } from '../signedIn';

export interface Follow {
  followerId: number;
  memberId: number;
}

/** Whom a member follows: their reviews come first on the home tab. */
export const follows = new Hono<MemberEnv>();
follows.use(membersOnly);

follows.get('/mine', (c) => {
  const { store, member } = c.var;
  const followed = store.follows.filter(({ followerId }) => followerId === member.id);
  return ok(
    c,
    followed.flatMap(({ memberId }) => {
      const account = accountById(store, memberId);
      // The empty array makes flatMap drop rows whose account is gone.
      return account ? { uuid: account.uuid } : [];
    }),
  );
});

for (const method of ['POST', 'DELETE']) {
  follows.on(method, '/:uuid', (c) => {
    const { store, member } = c.var;
    const other = accountByUuid(store, c.req.param('uuid'));
    if (!other || other === member) return refuse(c, 404, 'Utilisateur introuvable.');
    const row = { followerId: member.id, memberId: other.id };
    // The pair's row is removed for both methods. A repeated POST therefore leaves one row, and a
    // DELETE without a row still succeeds.
    store.follows = store.follows.filter(
      ({ followerId, memberId }) => followerId !== row.followerId || memberId !== row.memberId,
    );
    if (method === 'POST') store.follows.push(row);
    return ok(c);
  });
}
