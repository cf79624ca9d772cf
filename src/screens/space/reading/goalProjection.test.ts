import { computeProjection } from './goalProjection';

test.each([
  [10, 24, new Date(2026, 3, 10), { projectedTotal: 37, pct: 42, onTrack: true }],
  [3, 24, new Date(2026, 6, 19), { projectedTotal: 5, pct: 13, onTrack: false, paceNeeded: 1 }],
  [12, 24, new Date(2026, 6, 2), { projectedTotal: 24, onTrack: true }],
  [0, 200, new Date(2026, 9, 27), { onTrack: false, paceNeeded: 22 }],
  [3, 24, new Date(2028, 11, 31, 20), { onTrack: false, paceNeeded: 0 }],
  [30, 24, new Date(2026, 0, 1), { pct: 100, paceNeeded: 0 }],
  [0, 0, new Date(2026, 5, 1), { pct: 0, onTrack: true }],
])('%p of %p books', (read, target, date, expected) => {
  expect(computeProjection(read, target, date)).toMatchObject(expected);
});
