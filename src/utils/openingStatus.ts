import { MG_OFFSET, shortWeekday, startOfDay } from './dates';
import { DAY, MINUTE } from './durations';
import { clockTime, hoursPieces, readDays, saysClosed, unwrapHoursText } from './openingHours';

/** "appointment": opens on request. "unknown": no readable hours. */
export type OpeningStatus = 'open' | 'closed' | 'appointment' | 'unknown';

/** Minutes since midnight. `endMin` itself is closed. */
interface Segment {
  days: number[];
  startMin: number;
  endMin: number;
}

interface OpeningWindow extends Omit<Segment, 'days'> {
  at: number;
}

const APPOINTMENT =
  /^(libres?|flexible|sur[\s-]*(rendez[\s-]*vous|rdv)|(à|a|sur)[\s-]*la[\s-]*demande|on[\s-]*demand)$/i;
const RANGE = /(\d{1,2})[h:](\d{0,2})\s*-\s*(\d{1,2})[h:](\d{0,2})/i;

const DAY_MINUTES = 24 * 60;
const PROBE_EVERY = 5;

function parseSegments(hours: unknown): Segment[] | Exclude<OpeningStatus, 'open'> {
  const text = unwrapHoursText(hours);
  if (!text) return 'unknown';
  if (saysClosed(text)) return 'closed';
  if (APPOINTMENT.test(text)) return 'appointment';
  let days: number[] | null | undefined;
  const segments = hoursPieces(text).flatMap((piece) => {
    const range = RANGE.exec(piece);
    if (!range) return [];
    // Short names may end with a dot, "lun.", and lists of days write "Lundi: ".
    days = readDays(piece.slice(0, range.index).trim().replace(/[.:]$/, ''), days);
    return readSegment(range, days) ?? [];
  });
  return segments.length > 0 ? segments : 'unknown';
}

function readSegment(range: RegExpExecArray, days: number[] | null): Segment | null {
  const [, startHour, startMinutes = '', endHour, endMinutes = ''] = range;
  const startMin = Number(startHour) * 60 + Number(startMinutes);
  // A single digit after "12h" does not belong to the time.
  const endMin = Number(endHour) * 60 + (endMinutes.length === 2 ? Number(endMinutes) : 0);
  const isReadable = startMinutes.length !== 1 && Math.max(startMin, endMin) < DAY_MINUTES;
  return days && isReadable ? { days, startMin, endMin } : null;
}

/** Relay points open by the clocks in Madagascar, wherever the phone is. Monday is 0. */
const weekdayOf = (moment: number) => (new Date(moment + MG_OFFSET).getUTCDay() + 6) % 7;
const minuteOf = (moment: number) => Math.floor((moment - startOfDay(moment)) / MINUTE);

function openSegment(segments: Segment[], moment: number): Segment | undefined {
  const day = weekdayOf(moment);
  const minute = minuteOf(moment);
  return segments.find(
    ({ days, startMin, endMin }) => days.includes(day) && startMin <= minute && minute < endMin,
  );
}

export function computeStatusAt(hours: unknown, moment: number): OpeningStatus {
  const read = parseSegments(hours);
  if (typeof read === 'string') return read;
  return openSegment(read, moment) ? 'open' : 'closed';
}

export function nextWindowAt(hours: unknown, from: number): OpeningWindow | null {
  const segments = parseSegments(hours);
  if (typeof segments === 'string') return null;
  for (let passed = 0; passed <= 7 * DAY_MINUTES; passed += PROBE_EVERY) {
    const moment = from + passed * MINUTE;
    const segment = openSegment(segments, moment);
    if (segment) {
      const { startMin, endMin } = segment;
      return { at: startOfDay(moment) + startMin * MINUTE, startMin, endMin };
    }
  }
  return null;
}

/** "aujourd'hui 08h", "demain 14h30", "ven. 09h" */
export function formatNextWindow(
  at: number | null | undefined,
  now: number,
  near = ["aujourd'hui", 'demain'],
  lang?: string,
): string | null {
  if (!at) return null;
  const clock = clockTime(minuteOf(at));
  const time = lang === 'en' ? clock : clock.replace(':', 'h').replace('h00', 'h');
  const daysAhead = (startOfDay(at) - startOfDay(now)) / DAY;
  const day = near[daysAhead] ?? shortWeekday(at, lang);
  return `${day} ${time}`;
}
