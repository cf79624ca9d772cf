import type { Account } from '../members/members';
import type { Store } from '../store';

/** Takes the relay from a member: their point stays, and the administrators look after it. */
export function relieve(store: Store, member: Account): void {
  Object.assign(member, { is_relay_member: false, relay_depot_id: null, relay_hours: null });
  store.relayPoints
    .filter((point) => point.member_id === member.id)
    .forEach((point) => Object.assign(point, { member_id: null }));
}
