import { haversineDistance } from './positions';

test('distance between two positions', () => {
  expect(haversineDistance(0, 0, 0, 1)).toBeCloseTo(111.19, 2);
  // Rounding errors make these two opposite points slightly too distant.
  expect(haversineDistance(-89.9, -180, 89.9, 0)).toBeCloseTo(6371 * Math.PI, 3);
  expect(haversineDistance(-18.9, 47.5, null, 47.5)).toBe(Infinity);
  expect(haversineDistance('-18.9' as unknown as number, 47.5, -18.9, 47.5)).toBe(Infinity);
});
