import type { MapRelay } from '../../src/api/followUp';
import type { Position } from '../../src/api/places';
import type { Account } from '../members/members';
import type { Store } from '../store';
import { handoversIn, holdings } from './holdings';
import type { Request } from './requests';
import { zoneOf } from './towns';

/** From so many open requests on, a relay needs help. */
export const SATURATED = 5;

export interface Relay extends Omit<MapRelay, 'lat' | 'lng'>, Position {
  kind: 'depot' | 'member';
  name: string;
  stockees: number;
  pending: number;
  inactif: boolean;
}

/** A member who runs a relay point is counted as that point only. */
export function relaysOf(store: Store, all: Request[], days: number): Relay[] {
  const keepsPoint = ({ relay_depot_id: own }: Account) =>
    store.relayPoints.some(({ id, is_active }) => is_active && id === own);
  return holdings(store, all)
    .filter(({ place, member }) =>
      member ? member.is_relay_member && !keepsPoint(member) : place.type === 'depot',
    )
    .map((holding) => {
      const { keeper, member, copies, requests } = holding;
      const handovers = handoversIn(holding, days);
      return {
        ...zoneOf(keeper.city ?? ''),
        lat: keeper.latitude,
        lng: keeper.longitude,
        kind: member ? ('member' as const) : ('depot' as const),
        name: keeper.name,
        stockees: copies.length,
        pending: requests.length,
        active90j: handovers,
        sature: requests.length >= SATURATED,
        inactif: handovers === 0,
      };
    })
    .filter(({ lat, lng }) => lat && lng);
}
