import { HOUR } from '../../src/utils/durations';
import { parseWeeklyHours } from '../../src/utils/openingHours';

/** Madagascar's time zone. It has no summer time. */
const ZONE_OFFSET = 3 * HOUR;

/** Whether a place with these hours is open at a moment; null when its text names no hours. */
export function isOpenAt(hours: string | null, moment = Date.now()): boolean | null {
  const week = parseWeeklyHours(hours);
  if (!week) return null;
  const there = new Date(moment + ZONE_OFFSET);
  const day = week[(there.getUTCDay() + 6) % 7];
  const time = there.toISOString().slice(11, 16);
  return (
    !!day?.open &&
    [day.am, day.pm].some((range) => range && range.start <= time && time < range.end)
  );
}
