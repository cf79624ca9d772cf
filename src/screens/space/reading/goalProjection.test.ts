import { computeProjection } from './goalProjection';

test.each([
  [10, 24, '2026-04-10', { projectedTotal: 37, pct: 42, onTrack: true }],
  [3, 24, '2026-07-19', { projectedTotal: 5, pct: 13, onTrack: false, paceNeeded: 1 }],
  [12, 24, '2026-07-02', { projectedTotal: 24, onTrack: true }],
  [0, 200, '2026-10-27', { onTrack: false, paceNeeded: 22 }],
  [3, 24, '2028-12-31', { onTrack: false, paceNeeded: 0 }],
  [30, 24, '2026-01-01', { pct: 100, paceNeeded: 0 }],
  [0, 0, '2026-06-01', { pct: 0, onTrack: true }],
])('%p of %p books', (read, target, date, expected) => {
  expect(computeProjection(read, target, date)).toMatchObject(expected);
});
