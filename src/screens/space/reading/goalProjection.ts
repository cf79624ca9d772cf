import { DAY } from '../../../utils/durations';

const YEAR = 365;

interface GoalProjection {
  projectedTotal: number;
  pct: number;
  onTrack: boolean;
  /** Books a week that are still needed; 0 when none are, or no day is left. */
  paceNeeded: number;
}

const dayOfYear = (day: string) => (Date.parse(day) - Date.UTC(parseInt(day, 10), 0, 0)) / DAY;

/** `today` as in "2026-06-15". */
export function computeProjection(read: number, target: number, today: string): GoalProjection {
  const day = dayOfYear(today);
  const projectedTotal = Math.round((read / day) * YEAR);
  const remaining = Math.max(0, target - read);
  const daysLeft = YEAR - day;
  return {
    projectedTotal,
    pct: target > 0 ? Math.min(100, Math.round((read / target) * 100)) : 0,
    onTrack: projectedTotal >= target,
    paceNeeded: daysLeft > 0 ? Math.ceil((remaining / daysLeft) * 7) : 0,
  };
}
