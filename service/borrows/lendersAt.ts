import type { Place } from '../books/books';
import { isAdmin } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import { keeperAt } from './keeperAt';

/**
 * Who hands over the copies of a place, and gets the requests for them. That is the keeper, or all
 * administrators when there is no active one.
 */
export function lendersAt(store: Store, place: Place): Account[] {
  const keeper = keeperAt(store, place);
  return keeper?.status === 'active' ? [keeper] : store.accounts.filter(isAdmin);
}

/** Who takes books back at the head office: the owner of the association's copies, or an administrator. */
export function officeKeeper({ accounts, organization }: Store): Account | undefined {
  const staff = accounts.filter((account) => isAdmin(account) && account.status === 'active');
  return staff.find(({ id }) => id === organization.default_owner_id) ?? staff[0];
}

/** The lenders without the borrower: nobody can show a code and scan it too. */
export function lendersTo(store: Store, borrowerId: number, place: Place): Account[] {
  const isOther = ({ id }: Account) => id !== borrowerId;
  const lenders = lendersAt(store, place).filter(isOther);
  return lenders.length > 0 ? lenders : store.accounts.filter(isAdmin).filter(isOther);
}
