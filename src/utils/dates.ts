import { DAY, HOUR } from './durations';

/** Dates are shown in Madagascar's time, whatever the phone's time zone. */
const MG_TZ = 'Indian/Antananarivo';

export type Moment = string | number | Date | null | undefined;

/** In milliseconds, or NaN for an invalid date. */
export const instantOf = (moment: Moment): number => new Date(moment || NaN).getTime();

const formatters = new Map<string, Intl.DateTimeFormat>();

/** Phones take long to create an `Intl` formatter, so each is created once. */
function formatter(options: Intl.DateTimeFormatOptions, lang: string): Intl.DateTimeFormat {
  const key = lang + JSON.stringify(options);
  const known = formatters.get(key);
  if (known) return known;
  const made = new Intl.DateTimeFormat([lang, 'fr'], options);
  formatters.set(key, made);
  return made;
}

/** "" for an invalid date, and on phones without time zone data. */
function format(moment: Moment, options: Intl.DateTimeFormatOptions, lang = 'fr'): string {
  if (!moment) return '';
  try {
    return formatter({ timeZone: MG_TZ, ...options }, lang).format(instantOf(moment));
  } catch {
    return '';
  }
}

export function formatTime(moment: Moment): string {
  return format(moment, { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' });
}

/**
 * "lundi 3 mars 2025". `options` change parts: `{ weekday: undefined }` leaves out the day's name.
 * Dates in a translated sentence take its language.
 */
export function formatDate(
  moment: Moment,
  options?: Intl.DateTimeFormatOptions,
  lang?: string,
): string {
  const whole = { weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' } as const;
  return format(moment, { ...whole, ...options }, lang);
}

/** "03/03/2025" */
export const numericDate = (moment: Moment): string =>
  format(moment, { day: '2-digit', month: '2-digit', year: 'numeric' });

/** "03/03/2025 14:05". Formatted in two parts, since some phones would write "à" between them. */
export function formatDateTime(moment: Moment): string {
  const day = numericDate(moment);
  return day && `${day} ${formatTime(moment)}`;
}

/** "03/03/2025 14:05:09" */
export function formatSecond(moment: Moment): string {
  const text = formatDateTime(moment);
  return text && `${text}:${String(new Date(moment!).getUTCSeconds()).padStart(2, '0')}`;
}

/** "3 mars 14:05" */
export function shortMoment(moment: Moment): string {
  const day = format(moment, { day: 'numeric', month: 'short' });
  return day && `${day} ${formatTime(moment)}`;
}

/** "03 mars 2025, 14:05" */
export const deviceTime = (moment: Moment) =>
  format(moment, {
    day: '2-digit',
    month: 'short',
    year: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  });

/** "lun." */
export const shortWeekday = (moment: Moment, lang?: string): string =>
  format(moment, { weekday: 'short' }, lang);

export function formatDay(moment: Moment): string {
  return formatDate(moment, { year: undefined });
}

/** Madagascar has no summer time: its days all last 24 hours. */
export const MG_OFFSET = 3 * HOUR;

/** Midnight in Madagascar, at the start of a moment's day. */
export const startOfDay = (moment: number): number => moment - ((moment + MG_OFFSET) % DAY);

/** In calendar days: 0 today, below 0 for a past day, NaN for an invalid date. */
export const daysUntil = (moment: Moment, now: number): number =>
  Math.round((startOfDay(instantOf(moment)) - startOfDay(now)) / DAY);

/** "2025-03-03": the day in Madagascar. "" for an invalid date. */
export function calendarDay(moment: Moment): string {
  const time = instantOf(moment);
  return Number.isNaN(time) ? '' : new Date(time + MG_OFFSET).toISOString().slice(0, 10);
}

export const yearAt = (now: number) => parseInt(calendarDay(now), 10);
