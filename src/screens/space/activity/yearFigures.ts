import type { MonthlyCount } from '../../../api/activity';
import { formatDate } from '../../../utils/dates';

/** "févr." for 2. */
const nameOf = (month: number) =>
  formatDate(Date.UTC(2000, month - 1, 15), {
    weekday: undefined,
    day: undefined,
    month: 'short',
    year: undefined,
  });

/** The year's books, in how many months there were any, and the best of them: the first of equals. */
export function yearFigures(months: MonthlyCount[]) {
  const active = months.filter(({ count }) => count > 0);
  const best = active.reduce<MonthlyCount | null>(
    (most, month) => (month.count > (most?.count ?? 0) ? month : most),
    null,
  );
  return {
    total: active.reduce((sum, { count }) => sum + count, 0),
    active: active.length,
    peak: best ? nameOf(best.month) : '—',
  };
}
