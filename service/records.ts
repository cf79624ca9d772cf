import type { User } from '../src/api/auth';
import { copiesAt, isOpen, keptCopies, tookPlace } from './catalogue';
import type { Store } from './store';
import type { Account } from './tables';

/** A member's own record, with its counters as the tables stand now. */
export function ownRecord(store: Store, account: Account): User {
  const loans = store.loans.filter((loan) => loan.borrowerId === account.id);
  const friends = store.friendships.filter(
    ({ requesterId, receiverId, status }) =>
      status === 'accepted' && [requesterId, receiverId].includes(account.id),
  );
  return {
    ...account,
    relay_depot_name: store.relayPoints.find(({ id }) => id === account.relay_depot_id)?.name,
    books_count: copiesAt(keptCopies(store), { type: 'member', id: account.id }).length,
    friends_count: friends.length,
    active_borrows: loans.filter(isOpen).length,
    total_borrows: loans.filter(tookPlace).length,
  };
}
