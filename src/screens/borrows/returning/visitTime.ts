import { calendarDay, shortWeekday, startOfDay } from '../../../utils/dates';
import { MINUTE } from '../../../utils/durations';
import { clockTime, typedTime } from '../../../utils/openingHours';

export interface VisitTime {
  /** The chosen day, in days after today. */
  offset: number;
  /** Since midnight today. */
  minutes: number;
  /** As typed. */
  time: string;
}

const DAY_MINUTES = 24 * 60;

export const DAY_OFFSETS = [0, 1, 2, 3, 4, 5, 6, 7];

/** Every half hour from "06:00" to "20:00". */
export const HOURS = Array.from({ length: 29 }, (_, index) => clockTime(6 * 60 + 30 * index));

/** In minutes since midnight today. Late in the evening this is the next midnight. */
export const nextHalfHour = (now: number): number =>
  Math.ceil(Math.floor((now - startOfDay(now)) / MINUTE) / 30) * 30;

export const visitToday = (minutes: number): VisitTime => ({
  offset: 0,
  minutes,
  time: clockTime(minutes),
});

export const onDay = (visit: VisitTime, offset: number): VisitTime => ({
  ...visit,
  offset,
  minutes: offset * DAY_MINUTES + (visit.minutes % DAY_MINUTES),
});

/** The same visit when `days` have passed since it was chosen. Null when its day is over. */
export const daysLater = (visit: VisitTime, days: number): VisitTime | null =>
  visit.offset < days ? null : onDay(visit, visit.offset - days);

/** A half-typed time changes the field alone, not yet the opening hours that are shown. */
export function atTyped(visit: VisitTime, text: string): VisitTime {
  const time = typedTime(text);
  const [hours = 24, minutes = 60] = (/^(\d+):(\d\d)$/.exec(time) ?? []).slice(1).map(Number);
  if (hours > 23 || minutes > 59) return { ...visit, time };
  return { ...visit, time, minutes: visit.offset * DAY_MINUTES + hours * 60 + minutes };
}

/** "Lun. 2/02" */
export function dayText(moment: number, lang: string): string {
  const [, month, day] = calendarDay(moment).split('-');
  const weekday = shortWeekday(moment, lang);
  return `${weekday.charAt(0).toUpperCase()}${weekday.slice(1)} ${Number(day)}/${month}`;
}
