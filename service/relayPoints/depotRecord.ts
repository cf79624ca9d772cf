import type { Depot, Position } from '../../src/api/places';
import { haversineDistance } from '../../src/utils/distance';
import { rounded } from '../books/bookRecords';
import { type KeptCopy, copiesAt } from '../books/catalogue';
import type { Store } from '../store';
import { isOpenAt } from './openNow';
import type { RelayPoint } from './relayPoints';

export const distanceKm = (from: Position | null, to: { latitude?: unknown; longitude?: unknown }) =>
  from &&
  rounded(haversineDistance(from.lat, from.lng, Number(to.latitude), Number(to.longitude)));

/** A relay point with what is worked out of it; `copies` are all copies of the service. */
export function depotRecord(
  store: Store,
  copies: KeptCopy[],
  point: RelayPoint,
  from: Position | null,
) {
  return {
    ...point,
    hours: point.opening_hours,
    is_open: point.is_active ? isOpenAt(point.opening_hours) : false,
    books_count: copiesAt(copies, { type: 'depot', id: point.id }).length,
    manager_name: store.accounts.find(({ id }) => id === point.member_id)?.name ?? null,
    distance_km: distanceKm(from, point),
  } satisfies Depot;
}
