const EARTH_DIAMETER_KM = 12742;

type Degrees = number | null | undefined;

/** Kilometres between two positions; infinity when one of them is not known. */
export function haversineDistance(lat1: Degrees, lon1: Degrees, lat2: Degrees, lon2: Degrees) {
  if (!isNumber(lat1) || !isNumber(lon1) || !isNumber(lat2) || !isNumber(lon2)) return Infinity;
  const a =
    Math.sin(radians(lat2 - lat1) / 2) ** 2 +
    Math.cos(radians(lat1)) * Math.cos(radians(lat2)) * Math.sin(radians(lon2 - lon1) / 2) ** 2;
  // Rounding can take `a` just above 1 for two opposite points of the globe.
  return EARTH_DIAMETER_KM * Math.atan2(Math.sqrt(a), Math.sqrt(Math.max(0, 1 - a)));
}

const isNumber = (value: Degrees): value is number => Number.isFinite(value);
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** "250 m", "2.3 km", "13 km"; nothing for a distance that is not known. */
export function formatDistance(km: number): string {
  if (!Number.isFinite(km)) return '';
  if (km < 1) return `${Math.round(km * 1000)} m`;
  return km < 10 ? `${km.toFixed(1)} km` : `${Math.round(km)} km`;
}
