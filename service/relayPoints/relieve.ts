import { endReturnsTo } from '../borrows/endReturns';
import type { Account } from '../members/members';
import type { Store } from '../store';

/**
 * Ends a member's work as a relay. A relay point at their home closes. Elsewhere it stays open, and the
 * administrators look after it.
 */
export function relieve(store: Store, member: Account): void {
  Object.assign(member, { is_relay_member: false, relay_depot_id: null, relay_hours: null });
  store.relayPoints
    .filter((point) => point.member_id === member.id)
    .forEach((point) => {
      if (point.type === 'member') point.is_active = false;
      else point.member_id = null;
      endReturnsTo(store, point);
    });
}
