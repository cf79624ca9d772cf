/** "457 m", "2,3 km"; nothing when the distance is not known. */
export function distanceText(km?: number | null, decimalMark: ',' | '.' = ','): string {
  if (km === undefined || km === null) return '';
  return km < 1
    ? `${Math.round(km * 1000)} m`
    : `${km.toFixed(1).replace('.', decimalMark)} km`;
}
