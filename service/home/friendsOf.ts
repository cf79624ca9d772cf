/*
 * Finds a member's accepted friends, whichever side sent the request. The result keeps the order
 * of the accounts, not of the friendships.
 */
import type { Account } from '../members/members';
import type { Store } from '../store';

export function friendsOf(store: Store, { id }: Account): Account[] {
  const ids = store.friendships
    .filter(({ status }) => status === 'accepted')
    .flatMap(({ requesterId: one, receiverId: other }) =>
      one === id ? other : other === id ? one : [],
    );
  return store.accounts.filter((account) => ids.includes(account.id));
}
