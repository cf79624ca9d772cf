import type { ReadingDay } from '../tables';
import { daysAgo } from './rows';

/** Days ago: the run that lasts, and an older and longer one. */
const RUNS: [from: number, to: number][] = [
  [0, 6],
  [30, 41],
];

export const seedReadingDays = (): ReadingDay[] =>
  RUNS.flatMap(([from, to]) =>
    Array.from({ length: to - from + 1 }, (_, n) => ({
      memberId: 1,
      day: daysAgo(from + n).slice(0, 10),
    })),
  );
