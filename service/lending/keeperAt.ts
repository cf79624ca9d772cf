import type { Copy, Place } from '../books/books';
import type { Account } from '../members/members';
import type { Store } from '../store';

/** The member who keeps what is at a place: nobody at the head office and at some relay points. */
export function keeperAt({ accounts, relayPoints }: Store, place: Place): Account | undefined {
  const point = place.type === 'depot' && relayPoints.find(({ id }) => id === place.id);
  const keeperId = place.type === 'member' ? place.id : point && point.member_id;
  return accounts.find(({ id }) => id === keeperId);
}

/** Whether a member keeps a copy, at home or at the own relay point. */
export const isKeptBy =
  (store: Store, member: Account) =>
  ({ place }: Pick<Copy, 'place'>) =>
    keeperAt(store, place) === member;

/** How many titles a member keeps: as many as the member's own list of them shows. */
export const heldTitles = (store: Store, member: Account): number =>
  new Set(store.copies.filter(isKeptBy(store, member)).map(({ bookUuid }) => bookUuid)).size;
