import type { User } from '../api/auth';
import type { Position } from '../api/places';

interface Place {
  address?: string | null;
  city?: string | null;
}

export const addressLine = ({ address, city }: Place): string =>
  [address, city].filter(Boolean).join(', ');

/** The service sends 0 for a position that was never set. */
export const hasPosition = (member?: Pick<User, 'latitude' | 'longitude'> | null): boolean =>
  !!Number(member?.latitude) && !!Number(member?.longitude);

export const pinnedPosition = (
  place?: Pick<User, 'latitude' | 'longitude'> | null,
): Position | null =>
  place && hasPosition(place)
    ? { lat: Number(place.latitude), lng: Number(place.longitude) }
    : null;

const EARTH_DIAMETER_KM = 12742;

type Degrees = number | null | undefined;

/** In kilometres; infinite when a position is unknown. */
export function haversineDistance(lat1: Degrees, lon1: Degrees, lat2: Degrees, lon2: Degrees) {
  if (!isNumber(lat1) || !isNumber(lon1) || !isNumber(lat2) || !isNumber(lon2)) return Infinity;
  const a =
    Math.sin(radians(lat2 - lat1) / 2) ** 2 +
    Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * Math.sin(radians(lon2 - lon1) / 2) ** 2;
  // Rounding can make `a` slightly larger than 1 for opposite points of the globe.
  return EARTH_DIAMETER_KM * Math.atan2(Math.sqrt(a), Math.sqrt(Math.max(0, 1 - a)));
}

const isNumber = (value: Degrees): value is number => Number.isFinite(value);
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** "457 m", "2,3 km", or "" for an unknown distance. */
export function distanceText(km?: number | null, decimalMark: ',' | '.' = ','): string {
  if (km === undefined || km === null) return '';
  return km < 1 ? `${Math.round(km * 1000)} m` : `${km.toFixed(1).replace('.', decimalMark)} km`;
}
