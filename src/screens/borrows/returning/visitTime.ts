import { shortDay } from '../../../utils/openingStatus';

/** When the member would come, as chosen by a day and a time. */
export interface VisitTime {
  /** The day from which the others are counted. */
  today: Date;
  /** How many days after it: the chip that is marked. */
  offset: number;
  at: Date;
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

/** The coming half hour. Late in the evening it is that of midnight, still under today's chip. */
export function firstVisit(now: Date): VisitTime {
  const at = new Date(now);
  at.setMinutes(Math.ceil(now.getMinutes() / 30) * 30, 0, 0);
  return { today: now, offset: 0, at };
}

/** Another day, at the same time. */
export function onDay({ at }: VisitTime, offset: number, today: Date): VisitTime {
  const day = daysAfter(today, offset);
  day.setHours(at.getHours(), at.getMinutes(), 0, 0);
  return { today, offset, at: day };
}

/** What was chosen some days ago holds for as many days from now. */
export function movedOn(visit: VisitTime, today: Date): VisitTime {
  const noon = (date: Date) => new Date(date).setHours(12, 0, 0, 0);
  const gone = Math.round((noon(today) - noon(visit.today)) / 86_400_000);
  return { ...visit, today, at: daysAfter(visit.at, gone) };
}

/** The same day at "14:30"; nothing changes while the text is not a whole time. */
export function atTime(visit: VisitTime, time: string): VisitTime {
  const [hours = 24, minutes = 60] = time.split(':').map(Number);
  if (time.length !== 5 || hours > 23 || minutes > 59) return visit;
  const at = new Date(visit.at);
  at.setHours(hours, minutes, 0, 0);
  return { ...visit, at };
}

/** "Lun. 3/02" */
export const dayText = (date: Date): string =>
  `${shortDay(date)} ${date.getDate()}/${String(date.getMonth() + 1).padStart(2, '0')}`;
