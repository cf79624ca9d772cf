import { typedTime } from '../../../utils/openingHours';
import { shortDay } from '../../../utils/openingStatus';

/** When the member would bring the book. */
interface VisitTime {
  at: Date;
  /** The day from which the days are counted. */
  today: Date;
  /** How many days after it: the one that is marked. */
  offset: number;
  /** What the time field shows, whole or not. */
  time: string;
  /** Until then it is only proposed. */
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

/** The coming half hour. Late in the evening that is midnight, which still counts as today. */
export function proposedVisit(now: Date): VisitTime {
  const at = new Date(now);
  at.setMinutes(Math.ceil(now.getMinutes() / 30) * 30, 0, 0);
  return { at, today: now, offset: 0, time: at.toTimeString().slice(0, 5), isChosen: false };
}

/** What was chosen earlier still holds, for as many days from now. */
export function visitAtOpening(visit: VisitTime, now: Date): VisitTime {
  if (!visit.isChosen) return proposedVisit(now);
  const noon = (date: Date) => new Date(date).setHours(12, 0, 0, 0);
  const daysGone = Math.round((noon(now) - noon(visit.today)) / 86_400_000);
  return { ...visit, today: now, at: daysAfter(visit.at, daysGone) };
}

export function onDay(visit: VisitTime, offset: number, today: Date): VisitTime {
  const at = daysAfter(today, offset);
  at.setHours(visit.at.getHours(), visit.at.getMinutes(), 0, 0);
  return { ...visit, at, today, offset, isChosen: true };
}

/** The time counts once it is whole; until then the former one does. */
export function atTyped(visit: VisitTime, text: string): VisitTime {
  const time = typedTime(text);
  const [hours = 0, minutes = 0] = time.split(':').map(Number);
  const at = new Date(visit.at);
  if (time.length === 5 && hours <= 23 && minutes <= 59) at.setHours(hours, minutes, 0, 0);
  return { ...visit, at, time, isChosen: true };
}

/** "Lun. 3/02" */
export const dayText = (date: Date): string =>
  `${shortDay(date)} ${date.getDate()}/${String(date.getMonth() + 1).padStart(2, '0')}`;
