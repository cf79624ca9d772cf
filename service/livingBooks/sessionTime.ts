import { MG_OFFSET } from '../../src/utils/dates';

/** Sessions take place by Madagascar's clock, so their times name its zone. */
export const inMadagascar = (time: number) =>
  new Date(time + MG_OFFSET).toISOString().replace(/\.\d+Z$/, '+03:00');

/** The moment for a text like "2025-03-15T14:30:00". Null when there is no such date or time. */
export function sessionTime(written: unknown): string | null {
  const moment = `${written}+03:00`;
  const time = Date.parse(moment);
  return !Number.isNaN(time) && inMadagascar(time) === moment ? moment : null;
}
