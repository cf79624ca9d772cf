import { DAY } from '../../../utils/durations';
import { typedTime } from '../../../utils/openingHours';
import { shortDay } from '../../../utils/openingStatus';

interface VisitTime {
  at: Date;
  today: Date;
  /** The chosen day, in days after `today`. */
  offset: number;
  time: string;
  isChosen: boolean;
}

export const DAY_OFFSETS = [0, 1, 2, 3, 4, 5, 6, 7];

/** Every half hour from "06:00" to "20:00". */
export const HOURS = Array.from({ length: 29 }, (_, index) => {
  const hour = String(6 + Math.floor(index / 2)).padStart(2, '0');
  return `${hour}:${index % 2 === 0 ? '00' : '30'}`;
});

export function daysAfter(date: Date, days: number): Date {
  const moved = new Date(date);
  moved.setDate(moved.getDate() + days);
  return moved;
}

/** The next half hour. Late in the evening this is midnight, which still counts as today. */
export function proposedVisit(now: Date): VisitTime {
  const at = new Date(now);
  at.setMinutes(Math.ceil(now.getMinutes() / 30) * 30, 0, 0);
  return { at, today: now, offset: 0, time: at.toTimeString().slice(0, 5), isChosen: false };
}

/** At a later opening the choice still holds: "tomorrow" stays tomorrow. */
export function visitAtOpening(visit: VisitTime, now: Date): VisitTime {
  if (!visit.isChosen) return proposedVisit(now);
  const noon = (date: Date) => new Date(date).setHours(12, 0, 0, 0);
  const daysGone = Math.round((noon(now) - noon(visit.today)) / DAY);
  return { ...visit, today: now, at: daysAfter(visit.at, daysGone) };
}

export function onDay(visit: VisitTime, offset: number, today: Date): VisitTime {
  const at = daysAfter(today, offset);
  at.setHours(visit.at.getHours(), visit.at.getMinutes(), 0, 0);
  return { ...visit, at, today, offset, isChosen: true };
}

/** A half-typed time changes the field alone, not yet the opening hours that are shown. */
export function atTyped(visit: VisitTime, text: string): VisitTime {
  const time = typedTime(text);
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  const at = new Date(visit.at);
  if (time.length === 5 && hours <= 23 && minutes <= 59) at.setHours(hours, minutes, 0, 0);
  return { ...visit, at, time, isChosen: true };
}

export const dayText = (date: Date): string =>
  `${shortDay(date)} ${date.getDate()}/${String(date.getMonth() + 1).padStart(2, '0')}`;
