import type { User } from '../api/auth';
import type { Position } from '../api/places';
import { hasPosition } from './hasPosition';

/** Where a member or a relay point has its pin on the map. */
export const pinnedPosition = (
  place?: Pick<User, 'latitude' | 'longitude'> | null,
): Position | null =>
  place && hasPosition(place)
    ? { lat: Number(place.latitude), lng: Number(place.longitude) }
    : null;
