import type { Copy, Place } from '../books/books';
import type { Account } from '../members/members';
import type { Store } from '../store';

/** The member who keeps the copies of a place. The head office and some relay points have none. */
export function keeperAt({ accounts, relayPoints }: Store, place: Place): Account | undefined {
  const point = place.type === 'depot' && relayPoints.find(({ id }) => id === place.id);
  const keeperId = place.type === 'member' ? place.id : point && point.member_id;
  return accounts.find(({ id }) => id === keeperId);
}

export const isKeptBy =
  (store: Store, member: Account) =>
  ({ place }: Pick<Copy, 'place'>) =>
    keeperAt(store, place) === member;

/** Must agree with the list at `/api/books/mine`. */
export const heldTitles = (store: Store, member: Account): number =>
  new Set(store.copies.filter(isKeptBy(store, member)).map(({ bookUuid }) => bookUuid)).size;
