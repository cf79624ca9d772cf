import type { Account } from '../members/members';
import type { Store } from '../store';

/**
 * Takes the relay from a member. A shop stays a relay point, and the administrators look after it; the
 * member's own home is one no more.
 */
export function relieve(store: Store, member: Account): void {
  Object.assign(member, { is_relay_member: false, relay_depot_id: null, relay_hours: null });
  store.relayPoints
    .filter((point) => point.member_id === member.id)
    .forEach((point) =>
      Object.assign(point, { member_id: null, is_active: point.is_active && point.type !== 'member' }),
    );
}
