import { MG_OFFSET } from '../../src/utils/dates';
import { parseWeeklyHours } from '../../src/utils/openingHours';

export function isOpenAt(hours: string | null, moment = Date.now()): boolean | null {
  const week = parseWeeklyHours(hours);
  if (!week) return null;
  const there = new Date(moment + MG_OFFSET);
  const day = week[(there.getUTCDay() + 6) % 7];
  const time = there.toISOString().slice(11, 16);
  return (
    !!day?.open &&
    [day.am, day.pm].some((range) => range && range.start <= time && time < range.end)
  );
}
