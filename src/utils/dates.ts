/** Madagascar's time, whatever the phone's own zone. */
export const MG_TZ = 'Indian/Antananarivo';

/** A moment as the service sends it (ISO 8601), in milliseconds since 1970, or as a date. */
export type Moment = string | number | Date | null | undefined;

const formatters = new Map<string, Intl.DateTimeFormat>();

/** Formatters are slow to make on a phone: each is made once, when first needed. */
function formatter(options: Intl.DateTimeFormatOptions): Intl.DateTimeFormat {
  const key = JSON.stringify(options);
  const known = formatters.get(key);
  if (known) return known;
  const made = new Intl.DateTimeFormat('fr-FR', options);
  formatters.set(key, made);
  return made;
}

/** Nothing for an empty moment, for one that is no date, and on a phone without the zone's data. */
function format(moment: Moment, options: Intl.DateTimeFormatOptions): string {
  if (!moment) return '';
  try {
    return formatter({ timeZone: MG_TZ, ...options }).format(new Date(moment));
  } catch {
    return '';
  }
}

/** "14:05" */
export function formatTime(moment: Moment): string {
  return format(moment, { hour: '2-digit', minute: '2-digit', hourCycle: 'h23' });
}

/** "lundi 3 mars 2025"; `options` change single parts. */
export function formatDate(moment: Moment, options?: Intl.DateTimeFormatOptions): string {
  return format(moment, {
    weekday: 'long',
    day: 'numeric',
    month: 'long',
    year: 'numeric',
    ...options,
  });
}

/** "03/03/2025 14:05": in two parts, since some phones put "à" between them. */
export function formatDateTime(moment: Moment): string {
  const day = format(moment, { day: '2-digit', month: '2-digit', year: 'numeric' });
  return day && `${day} ${formatTime(moment)}`;
}

/** "03/03/2025 14:05:09": where every second counts. */
export function formatSecond(moment: Moment): string {
  const text = formatDateTime(moment);
  return text && `${text}:${String(new Date(moment!).getUTCSeconds()).padStart(2, '0')}`;
}

/** "3 mars 14:05": for what is over soon. */
export function shortMoment(moment: Moment): string {
  const day = format(moment, { day: 'numeric', month: 'short' });
  return day && `${day} ${formatTime(moment)}`;
}

/** "03 mars 2025, 14:05": since when a device is signed in, and until when. */
export const deviceTime = (moment: Moment) =>
  format(moment, {
    day: '2-digit',
    month: 'short',
    year: 'numeric',
    hour: '2-digit',
    minute: '2-digit',
  });

/** "lundi 3 mars" */
export function formatDay(moment: Moment): string {
  return formatDate(moment, { year: undefined });
}

/** Madagascar keeps the same time all year. */
const MG_OFFSET = 3 * 3600 * 1000;

/** "2025-03-03", the day that it is in Madagascar then; nothing for what is no moment. */
export function calendarDay(moment: Moment): string {
  const time = new Date(moment || NaN).getTime();
  return Number.isNaN(time) ? '' : new Date(time + MG_OFFSET).toISOString().slice(0, 10);
}
