import { type Store, accountById, isAdmin } from '../store';
import type { Account, Place } from '../tables';

/**
 * Who hands over what a place keeps, and gets the requests for it: the member, the relay point's
 * manager, or the administrators where nobody else does.
 */
export function lendersAt(store: Store, place: Place): Account[] {
  const point = place.type === 'depot' && store.relayPoints.find(({ id }) => id === place.id);
  const lenderId = place.type === 'member' ? place.id : point && point.member_id;
  const lender = lenderId ? accountById(store, lenderId) : undefined;
  return lender ? [lender] : store.accounts.filter(isAdmin);
}
