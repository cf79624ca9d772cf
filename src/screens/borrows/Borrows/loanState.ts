import type { Borrow } from '../../../api/borrows';
import { Colors } from '../../../theme/tokens';
import { daysUntil } from '../../../utils/dates';
import { DAY } from '../../../utils/durations';

const USUAL_LOAN = 14;

export const URGENT_DAYS = 3;

/** NaN for a missing field, which `Number` would turn into 0. */
const numberIn = (value: number | string | null | undefined) =>
  value === null || value === undefined || value === '' ? NaN : Number(value);

/** Members waiting for the title; NaN when the service does not say. */
export const queueCountOf = ({ queue_count }: Borrow) => numberIn(queue_count);

export const isRunning = ({ status }: Borrow) => status === 'active' || status === 'overdue';

/** Below 0 for a late loan, if the service has counted its days. */
export function daysLeft(
  { days_left }: Borrow,
  deadline: string | null | undefined,
  now: number,
): number {
  const known = numberIn(days_left);
  if (!Number.isNaN(known)) return known;
  const days = daysUntil(deadline, now);
  return Number.isNaN(days) ? USUAL_LOAN : Math.max(0, days);
}

export function remainingShare({ created_at, due_date }: Borrow, days: number): number {
  if (!created_at || !due_date) return 0;
  const length = Math.ceil((Date.parse(due_date) - Date.parse(created_at)) / DAY);
  return Math.min(1, Math.max(0, days / Math.max(1, length))) || 0;
}

export function daysColor(days: number): string {
  if (days <= URGENT_DAYS) return Colors.red;
  return days <= 7 ? Colors.orange : Colors.gold;
}
