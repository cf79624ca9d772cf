import { friends } from '../../../api/friends';
import type { MemberSummary } from '../../../api/members';
import { places, type Depot, type RelayMember } from '../../../api/places';
import type { TransferTarget } from '../../../api/transfers';
import { useRecord } from '../../../hooks/useRecord';
import { useAuth } from '../../../session/AuthProvider';

/** The service names a friend's fields in several ways. */
interface Friend extends Partial<MemberSummary> {
  friend_id?: number;
  friend_uuid?: string;
  friend_name?: string;
  username?: string;
}

/** `id` is a uuid where the service gives no number. */
interface Receiver {
  key: string;
  id?: TransferTarget['toId'];
  name: string;
  detail: string;
}

export const RECEIVERS = [
  { key: 'org', label: 'Tezi Varandel', icon: 'home' },
  { key: 'depot', label: 'Point Relais', icon: 'map-pin' },
  { key: 'relay', label: 'Membre Relais', icon: 'users' },
  { key: 'member', label: 'Membre standard', icon: 'user' },
] as const;

export type ReceiverKind = (typeof RECEIVERS)[number]['key'];

const relayPoint = ({ id, uuid, name, address, city }: Depot): Receiver => ({
  key: `depot-${id}`,
  id: id ?? uuid,
  name,
  detail: [address, city].filter(Boolean).join(' · '),
});

const relayMember = (relay: RelayMember): Receiver => ({
  key: `relay-${relay.uuid}`,
  id: relay.relay_user_id,
  name: relay.name || relay.member_name || '',
  detail: relay.relay_depot_name
    ? `Membre relais · ${relay.relay_depot_name}`
    : 'Membre relais — sans dépôt rattaché',
});

const friend = ({ id, uuid, name, ...other }: Friend): Receiver => ({
  key: `member-${uuid || other.friend_uuid}`,
  id: id ?? other.friend_id ?? (uuid || other.friend_uuid),
  name: name || other.friend_name || other.username || 'Ami',
  detail: 'Ami',
});

export function useReceivers() {
  const { user } = useAuth();
  const depots = useRecord(['receivers', 'depots'], () => places.openDepots(), { freshFor: 0 });
  const relays = useRecord(['receivers', 'relays'], () => places.relays(), { freshFor: 0 });
  const known = useRecord(['receivers', 'friends'], () => friends.list(), {
    shows: ['friends'],
    freshFor: 0,
  });
  const isOther = ({ uuid, relay_user_id: id }: RelayMember) => uuid && id && uuid !== user?.uuid;
  return {
    records: { depot: depots, relay: relays, member: known },
    isLoading: depots.isLoading || relays.isLoading || known.isLoading,
    depot: (depots.data ?? []).map(relayPoint),
    relay: (relays.data ?? []).filter(isOther).map(relayMember),
    member: (known.data ?? []).map(friend),
  };
}

export type Receivers = ReturnType<typeof useReceivers>;
