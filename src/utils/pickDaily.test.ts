/*
 * Fixes exact draws and picks, so that a change to the generator or to the seed, which would
 * change the pick of a day, fails here.
 */
import { daySeed, pickDaily, seededRandom } from './pickDaily';

// -24 and 4294967272 are the same seed once taken as unsigned 32-bit numbers.
test.each([
  [1, [0.6270739405881613, 0.002735721180215478, 0.5274470399599522]],
  [-24, [0.21180241485126317]],
  [4294967272, [0.21180241485126317]],
])('the seed %d always draws the same numbers', (seed, numbers) => {
  // Two generators drawn in turn show that they share no state.
  const random = seededRandom(seed);
  const other = seededRandom(seed);
  expect(numbers.map(() => [random(), other()])).toEqual(numbers.map((number) => [number, number]));
});

test('a pick lasts from midnight to midnight, by the calendar of the phone', () => {
  const morning = new Date(2026, 11, 17, 0, 5);
  const evening = new Date(2026, 11, 17, 23, 55);
  expect([morning, evening].map((date) => daySeed(date))).toEqual([20261217, 20261217]);
  for (const date of [morning, evening]) {
    expect(pickDaily(['a', 'b', 'c'], date)).toBe('b');
    expect(pickDaily(['a', 'b', 'c', 'd'], date)).toBe('d');
    expect(pickDaily(['a'], date)).toBe('a');
  }
  // Day 0 of January is 31 December, so these are 30 days in a row.
  const days = Array.from({ length: 30 }, (_, day) =>
    pickDaily('abc'.split(''), new Date(2026, 0, day)),
  );
  expect(new Set(days)).toEqual(new Set(['a', 'b', 'c']));
});

test.each([[[]], [null], [undefined]])('nothing is picked from %p', (list) => {
  expect(pickDaily(list, 0)).toBeUndefined();
});
