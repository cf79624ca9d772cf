import type { YearRecap } from '../../src/api/reading';
import { MINUTE } from '../../src/utils/durations';
import { chance, daysAgo } from '../demoValues';
import type { ReadingSession } from './reading';
import { yearOf } from './readingDays';

/** The running streak and an older, longer one, in days before today. */
const RUNS = [
  [0, 6],
  [30, 59],
];
const isInRun = (day: number) => RUNS.some(([from = 0, to = 0]) => day >= from && day <= to);
/** Days without reading around the streaks, which must not get longer by chance. */
const GAPS = [7, 29, 60];

export const seedReadingSessions = (): ReadingSession[] =>
  Array.from({ length: 360 }, (_, day) => day)
    .filter((day) => isInRun(day) || (!GAPS.includes(day) && chance(day, 91) < 0.3))
    .map((day) => {
      const minutes = 10 + Math.floor(50 * chance(day, 92));
      return {
        memberId: 1,
        ended_at: daysAgo(day + 0.001),
        duration_ms: minutes * MINUTE,
        // Counting pages is optional.
        pages: chance(day, 93) < 0.15 ? 0 : Math.round(minutes * (0.5 + chance(day, 94) / 2)),
      };
    });

const COUNTS = [1, 2, 0, 3, 2, 1, 4, 3, 2, 1, 3, 2];

export function seedPastRecaps() {
  const year = yearOf(Date.now()) - 1;
  const total = COUNTS.reduce((sum, count) => sum + count, 0);
  const recap: YearRecap = {
    year,
    total_books: total,
    top_genres: [
      { genre: 'Roman', count: 11 },
      { genre: 'Poésie', count: 6 },
      { genre: 'Littérature africaine', count: 4 },
      { genre: 'Histoire', count: 3 },
    ],
    top_author: { name: 'Victor Hugo', count: 4 },
    most_active_month: { month: 7, count: 4 },
    monthly_counts: COUNTS.map((count, index) => ({ month: index + 1, count })),
    longest_streak: 31,
    badges_unlocked: [
      { name: 'Premier emprunt' },
      { name: 'Lecteur régulier' },
      { name: 'Une semaine de lecture' },
      { name: 'Des débuts' },
    ],
    total_xp_earned: 320,
    avg_rating_given: 4.3,
    first_book: { title: 'Les Contemplations', author: 'Victor Hugo' },
    last_book: { title: 'Les Misérables' },
    goal_progress: {
      year,
      target_books: 20,
      books_read: total,
      progress_pct: Math.round((100 * total) / 20),
      on_track: true,
      projected_total: total,
    },
  };
  return [{ memberId: 1, year, recap }];
}
