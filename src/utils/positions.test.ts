import { formatDistance, haversineDistance } from './positions';

test('distance between two positions', () => {
  expect(haversineDistance(0, 0, 0, 1)).toBeCloseTo(111.19, 2);
  // Rounding errors make these two opposite points slightly too distant.
  expect(haversineDistance(-89.9, -180, 89.9, 0)).toBeCloseTo(6371 * Math.PI, 3);
  expect(haversineDistance(-18.9, 47.5, null, 47.5)).toBe(Infinity);
  expect(haversineDistance('-18.9' as unknown as number, 47.5, -18.9, 47.5)).toBe(Infinity);
});

test.each([
  [0.25, '250 m'],
  [0.9996, '1000 m'],
  [1, '1.0 km'],
  [2.345, '2.3 km'],
  [9.96, '10.0 km'],
  [10, '10 km'],
  [12.5, '13 km'],
  [Infinity, ''],
])('%d km is written "%s"', (km, text) => {
  expect(formatDistance(km)).toBe(text);
});
