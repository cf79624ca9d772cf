import type { Depot, Position } from '../../src/api/places';
import { haversineDistance, pinnedPosition } from '../../src/utils/positions';
import { rounded } from '../books/bookRecords';
import { type KeptCopy, copiesAt } from '../books/catalogue';
import type { Store } from '../store';
import { isOpenAt } from './openNow';
import type { RelayPoint } from './relayPoints';

export const distanceKm = (from: Position | null, to: Position | null) =>
  from && to && rounded(haversineDistance(from.lat, from.lng, to.lat, to.lng));

/** Counts the relay point's books in `copies`, which are those of all places. */
export function depotRecord(
  store: Store,
  copies: KeptCopy[],
  point: RelayPoint,
  from: Position | null,
) {
  const { length: count } = copiesAt(copies, { type: 'depot', id: point.id });
  return {
    ...point,
    hours: point.opening_hours,
    is_open: point.is_active ? isOpenAt(point.opening_hours) : false,
    books_count: count,
    book_count: count,
    manager_name: store.accounts.find(({ id }) => id === point.member_id)?.name ?? null,
    distance_km: distanceKm(from, pinnedPosition(point)),
  } satisfies Depot;
}
