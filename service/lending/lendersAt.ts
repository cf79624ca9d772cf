import type { Place } from '../books/books';
import { isAdmin } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import { keeperAt } from './keeperAt';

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
