import { calendarDay } from '../../src/utils/dates';
import { DAY } from '../../src/utils/durations';
import type { Store } from '../store';

export const yearOf = (time: string | number) => Number(calendarDay(time).slice(0, 4));

export function readingDays(store: Store, memberId: number): string[] {
  const own = store.readingSessions.filter((session) => session.memberId === memberId);
  return [...new Set(own.map(({ ended_at: at }) => calendarDay(at)))].sort();
}

/** For each day, how many days in a row the member had read by then. */
export function runs(days: string[]): number[] {
  let run = 0;
  return days.map((day, index) => {
    const before = days[index - 1];
    run = before && Date.parse(day) - Date.parse(before) === DAY ? run + 1 : 1;
    return run;
  });
}

/** A streak is only broken when the member has read neither yesterday nor today. */
export function streakOf(store: Store, memberId: number) {
  const days = readingDays(store, memberId);
  const lengths = runs(days);
  const isActive = (days.at(-1) ?? '') >= calendarDay(Date.now() - DAY);
  return {
    current_streak_days: isActive ? (lengths.at(-1) ?? 0) : 0,
    longest_streak_days: Math.max(0, ...lengths),
    is_active: isActive,
  };
}
