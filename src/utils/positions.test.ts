/*
 * Covers distances, their French spelling, and the places that get a pin or an address line.
 */
import { addressLine, distanceText, haversineDistance, pinnedPosition } from './positions';

test('distance between two positions', () => {
  // One degree along the equator: 6371 km × π / 180.
  expect(haversineDistance(0, 0, 0, 1)).toBeCloseTo(111.19, 2);
  // Rounding errors make these two opposite points slightly too distant.
  expect(haversineDistance(-89.9, -180, 89.9, 0)).toBeCloseTo(6371 * Math.PI, 3);
  expect(haversineDistance(-18.9, 47.5, null, 47.5)).toBe(Infinity);
  // A number written as text isn't converted; it counts as unknown.
  expect(haversineDistance('-18.9' as unknown as number, 47.5, -18.9, 47.5)).toBe(Infinity);
});

// The unit is chosen before rounding: 0.9996 is below 1, so it reads "1000 m" and not "1,0 km".
test.each([
  [undefined, ''],
  [0.4567, '457 m'],
  [0.9996, '1000 m'],
  [1, '1,0 km'],
  [12.34, '12,3 km'],
])('%s kilometres are written "%s"', (km, text) => {
  expect(distanceText(km)).toBe(text);
  expect(distanceText(km, '.')).toBe(text.replace(',', '.'));
});

test('a place without coordinates, or with 0 for them, has no position', () => {
  expect(pinnedPosition({ latitude: -18.9, longitude: 47.5 })).toEqual({ lat: -18.9, lng: 47.5 });
  expect(pinnedPosition({ latitude: 0, longitude: 47.5 })).toBeNull();
  expect(pinnedPosition({ latitude: -18.9, longitude: null })).toBeNull();
  expect(addressLine({ address: 'Rue du lac', city: 'Ivato' })).toBe('Rue du lac, Ivato');
  // An empty part leaves no stray comma.
  expect(addressLine({ address: '', city: 'Ivato' })).toBe('Ivato');
});
