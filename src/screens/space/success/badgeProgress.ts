import type { User } from '../../../api/auth';
import type { ReadingGoal, Streak } from '../../../api/reading';

export interface ReadingFacts {
  user: User | null;
  streak?: Streak;
  goal?: ReadingGoal;
}

type Measure = (facts: ReadingFacts) => number | undefined;

const borrows: Measure = ({ user }) => user?.total_borrows;
const days: Measure = ({ streak }) => streak?.current_streak_days;
const reviews: Measure = ({ user }) => user?.review_count;
const returned: Measure = ({ goal }) => goal?.books_read;

/** Badges whose progress the phone can work out. */
const CRITERIA = new Map<string, [measure: Measure, target: number, unit: string]>([
  ['first_borrow', [borrows, 1, 'emprunt(s)']],
  ['reader_10', [borrows, 10, 'emprunts']],
  ['reader_50', [borrows, 50, 'emprunts']],
  ['streak_7', [days, 7, 'jours']],
  ['streak_30', [days, 30, 'jours']],
  ['streak_100', [days, 100, 'jours']],
  ['reviewer_5', [reviews, 5, 'revues']],
  ['reader_of_year_100', [returned, 100, 'livres lus (année)']],
]);

const shareOf = (value: number, whole: number) => Math.round((value / whole) * 100);

export function badgeProgress(key: string, facts: ReadingFacts) {
  const criterion = CRITERIA.get(key);
  if (!criterion) return null;
  const [measure, target, unit] = criterion;
  const current = measure(facts) ?? 0;
  return { text: `${current}/${target} ${unit}`, percent: Math.min(100, shareOf(current, target)) };
}

const STEPS = [7, 30, 100];

export function streakStep(run: number): { text: string; percent: number } {
  const next = STEPS.find((step) => step > run);
  if (!next) return { text: '🏆 Palier légendaire atteint (100 jours) !', percent: 100 };
  const previous = STEPS.findLast((step) => step <= run) ?? 0;
  return {
    text: `${run}/${next} jours · prochain palier`,
    percent: Math.max(2, shareOf(run - previous, next - previous)),
  };
}
