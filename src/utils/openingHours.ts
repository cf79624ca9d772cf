import { parseJson } from '../api/client/parseJson';
import { hoursLine } from './hoursLine';

/** "HH:MM" with two digits each, so that times can be compared as texts. */
export interface HoursRange {
  start: string;
  end: string;
}

/** Closed days keep their hours, for when they open again. */
export interface DayHours {
  open: boolean;
  am: HoursRange | null;
  pm: HoursRange | null;
}

/** Monday first. */
export type WeekHours = DayHours[];

export const DAY_LABELS = ['Lun', 'Mar', 'Mer', 'Jeu', 'Ven', 'Sam', 'Dim'] as const;

const DAY_NAMES = ['lundi', 'mardi', 'mercredi', 'jeudi', 'vendredi', 'samedi', 'dimanche'];
const EVERY_DAY = ['', '7j/7', '7/7', 'tlj', 'tous les jours'];
const CLOSED = /^(ferm[eé]s?|closed)$/i;
const RANGE = /(\d{1,2})[h:](\d{2})?\s*-\s*(\d{1,2})[h:](\d{2})?/i;
const VALID_TIME = /^(\d|[01]\d|2[0-3]):[0-5]\d$/;

const usualDay = (open: boolean): DayHours => ({
  open,
  am: { start: '08:00', end: '17:00' },
  pm: null,
});

export const DEFAULT_WEEK = (): WeekHours => DAY_LABELS.map(() => usualDay(true));

/** Some stored hours are JSON: a text in quotes, or a list of days. */
export function unwrapHoursText(stored: unknown): string | null {
  const value = typeof stored === 'string' ? (parseJson(stored) ?? stored) : stored;
  return value instanceof Object ? hoursLine(value) : String(value ?? '').trim() || null;
}

export const saysClosed = (text: string) => CLOSED.test(text);

/** Splits hours into pieces with one range each, also without commas: "Lun-Ven 8h-12h et 14h-18h Sam 8h-12h". */
export const hoursPieces = (text: string) =>
  text
    .replace(/(h\d*|:\d\d)\s*(\s|et|[;/&])\s*(?=\d+[h:]|lun|mar|mer|jeu|ven|sam|dim)/gi, '$1,')
    .split(',');

export function parseWeeklyHours(stored: unknown): WeekHours | null {
  const text = unwrapHoursText(stored);
  if (!text) return null;
  if (saysClosed(text)) return DAY_LABELS.map(() => usualDay(false));

  const week: HoursRange[][] = DAY_LABELS.map(() => []);
  let days: number[] | null | undefined;
  for (const piece of hoursPieces(text)) {
    if (!piece.trim()) continue;
    const range = RANGE.exec(piece);
    days = range && readDays(piece.slice(0, range.index), days);
    if (!range || !days) return null;
    const [, startHour, startMinutes, endHour, endMinutes] = range;
    const start = readTime(startHour, startMinutes);
    const end = readTime(endHour, endMinutes);
    for (const day of days) week[day]?.push({ start, end });
  }
  return week.some((ranges) => ranges.length > 2) ? null : week.map(readDay);
}

const readTime = (hour = '', minutes = '00') => `${hour.padStart(2, '0')}:${minutes}`;

/** Monday is 0. `former`: days of the previous range, also for one without days, as in "Lun 8h-12h, 14h-17h". */
export function readDays(text: string, former?: number[] | null): number[] | null {
  const part = text.trim().toLowerCase();
  if (!part && former !== undefined) return former;
  if (EVERY_DAY.includes(part)) return [...DAY_LABELS.keys()];
  const ends = part.split('-').map((end) => {
    const name = end.trim();
    return DAY_NAMES.findIndex((day) => name === day || name === day.slice(0, 3));
  });
  const [first = -1, last = first] = ends;
  if (ends.length > 2 || ends.includes(-1)) return null;
  // Ranges may pass the end of the week: "sam-lun".
  const length = ((last - first + 7) % 7) + 1;
  return Array.from({ length }, (_, i) => (first + i) % 7);
}

function readDay(ranges: HoursRange[]): DayHours {
  const [first, second] = ranges.sort((a, b) => a.start.localeCompare(b.start));
  if (!first) return usualDay(false);
  if (!second && first.start >= '12:00') return { open: true, am: null, pm: first };
  return { open: true, am: first, pm: second ?? null };
}

type BuiltSchedule = { str: string; error?: undefined } | { str?: undefined; error: string };

/** Completes typed times, as leaving a field does: "9" becomes "09:00". */
export function leaveFields(day: DayHours): DayHours {
  const leave = (range: HoursRange | null) =>
    range && { start: normalizeTime(range.start), end: normalizeTime(range.end) };
  return { open: day.open, am: leave(day.am), pm: leave(day.pm) };
}

/** The text to store, or the label of the first day with invalid hours. */
export function buildScheduleString(week: WeekHours): BuiltSchedule {
  const error = DAY_LABELS.find((_, i) => week[i]?.open && !isDayValid(week[i]));
  if (error) return { error };

  const days = week.map((day) => (day.open ? rangesOf(day).map(writeRange) : []));
  const items: string[] = [];
  let first = 0;
  while (first < days.length) {
    const ranges = days[first] ?? [];
    let last = first;
    while (days[last + 1]?.join() === ranges.join()) last += 1;
    const run = writeDays(first, last);
    items.push(...ranges.map((range) => `${run} ${range}`));
    first = last + 1;
  }
  return { str: items.join(', ') || 'Fermé' };
}

/** For a form: on phones, pressing its button does not leave the field, which may still say "9". */
export const buildTypedSchedule = (week: WeekHours) => buildScheduleString(week.map(leaveFields));

const rangesOf = ({ am, pm }: DayHours) => [am, pm].filter((range) => range !== null);

function isDayValid(day: DayHours): boolean {
  const ranges = rangesOf(day);
  return (
    ranges.length > 0 &&
    ranges.every(
      ({ start, end }) => VALID_TIME.test(start) && VALID_TIME.test(end) && start < end,
    ) &&
    !(day.am && day.pm && day.pm.start < day.am.end)
  );
}

function writeDays(first: number, last: number): string {
  if (last - first === 6) return '7j/7';
  return first === last ? `${DAY_LABELS[first]}` : `${DAY_LABELS[first]}-${DAY_LABELS[last]}`;
}

const writeRange = ({ start, end }: HoursRange) => `${writeTime(start)}-${writeTime(end)}`;

function writeTime(time: string): string {
  const [hour, minutes] = time.split(':');
  return `${Number(hour)}h${minutes === '00' ? '' : minutes}`;
}

/** "08:30", from minutes since midnight. */
export const clockTime = (minutes: number): string =>
  [Math.floor(minutes / 60) % 24, minutes % 60]
    .map((part) => String(part).padStart(2, '0'))
    .join(':');

/** "1:30" has the digits "0130". */
const digitsOf = (text: string) => text.replace(/^(?=\d:)/, '0').replace(/\D/g, '');

export function typedTime(text: string): string {
  // The member is replacing the hour: keep the minutes.
  if (/^\d?:\d\d$/.test(text)) return text;
  const digits = digitsOf(text).slice(0, 4);
  if (digits.length < 3) return digits;
  // "830" is 8:30, since no hour is 83.
  const hourDigits = digits.length === 3 && Number(digits.slice(0, 2)) > 23 ? 1 : 2;
  return `${digits.slice(0, hourDigits)}:${digits.slice(hourDigits)}`;
}

export function normalizeTime(text: string): string {
  const digits = digitsOf(text);
  const hour = digits.slice(0, 2);
  const rest = digits.slice(2, 4);
  const isHour = Number(hour) <= 23;
  switch (digits.length) {
    case 0:
      return '';
    case 1:
      return `0${digits}:00`;
    case 2:
      return isHour ? `${hour}:00` : text;
    case 3:
      return isHour ? `${hour}:${rest}0` : `0${digits.slice(0, 1)}:${digits.slice(1)}`;
    default:
      return `${hour}:${rest}`;
  }
}
