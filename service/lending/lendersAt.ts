import type { Place } from '../books/books';
import { accountById, isAdmin } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';

/** The member who keeps what is at a place: nobody at the head office and at some relay points. */
export function keeperAt(store: Store, place: Place): Account | undefined {
  const point = place.type === 'depot' && store.relayPoints.find(({ id }) => id === place.id);
  const keeperId = place.type === 'member' ? place.id : point && point.member_id;
  return keeperId ? accountById(store, keeperId) : undefined;
}

/**
 * Who hands over what a place keeps, and gets the requests for it: its keeper, or the
 * administrators where there is none, or none who can sign in.
 */
export function lendersAt(store: Store, place: Place): Account[] {
  const keeper = keeperAt(store, place);
  return keeper?.status === 'active' ? [keeper] : store.accounts.filter(isAdmin);
}

/** The same for one borrower: who shows the code and who scans it are never the same member. */
export function lendersTo(store: Store, borrowerId: number, place: Place): Account[] {
  const isOther = ({ id }: Account) => id !== borrowerId;
  const lenders = lendersAt(store, place).filter(isOther);
  return lenders.length > 0 ? lenders : store.accounts.filter(isAdmin).filter(isOther);
}
