import type { ReadingSession, ServiceWeek } from '../../../api/readingSessions';
import { phoneDay } from '../../../platform/views/dateFields';
import { counted } from '../../../utils/counted';
import { DAY, MINUTE } from '../../../utils/durations';

const GOOD_SESSION_MS = 20 * MINUTE;

/** Kept on the phone as moments, so that it runs on while the app is closed. */
export interface Stopwatch {
  state: 'stopped' | 'running' | 'paused';
  /** Reading time before the last pause. */
  elapsedMs: number;
  lastStartedAt: number | null;
  firstStartedAt: number | null;
}

export const STOPPED: Stopwatch = {
  state: 'stopped',
  elapsedMs: 0,
  lastStartedAt: null,
  firstStartedAt: null,
};

export const elapsedOf = ({ elapsedMs, lastStartedAt }: Stopwatch, now: number) =>
  elapsedMs + (lastStartedAt === null ? 0 : Math.max(0, now - lastStartedAt));

export const started = (stopwatch: Stopwatch, now: number): Stopwatch => ({
  ...stopwatch,
  state: 'running',
  lastStartedAt: now,
  firstStartedAt: stopwatch.firstStartedAt ?? now,
});

export const paused = (stopwatch: Stopwatch, now: number): Stopwatch => ({
  ...stopwatch,
  state: 'paused',
  elapsedMs: elapsedOf(stopwatch, now),
  lastStartedAt: null,
});

/** After more than a day the stopwatch was forgotten: what ran since the last start is dropped. */
export const unlessForgotten = (stopwatch: Stopwatch, now: number): Stopwatch =>
  stopwatch.lastStartedAt !== null && now - stopwatch.lastStartedAt > DAY
    ? { ...stopwatch, state: 'paused', lastStartedAt: null }
    : stopwatch;

const isMoment = (value: unknown) => value === null || Number.isFinite(value);

/** Reads what the phone has stored. When that makes no sense, the stopwatch starts from nothing. */
export function restored(stored: Partial<Stopwatch> | undefined, now: number): Stopwatch {
  const stopwatch = { ...STOPPED, ...stored };
  const { elapsedMs, lastStartedAt, firstStartedAt } = stopwatch;
  const isSound = Number.isFinite(elapsedMs) && [lastStartedAt, firstStartedAt].every(isMoment);
  return isSound ? unlessForgotten(stopwatch, now) : STOPPED;
}

export interface ReadingWeek {
  weekStart: string;
  totalMs: number;
  sessions: number;
}

function mondayOf(now: number): string {
  const date = new Date(now);
  date.setDate(date.getDate() - ((date.getDay() + 6) % 7));
  return phoneDay(date);
}

export function weekOf(known: ReadingWeek | null | undefined, now: number): ReadingWeek {
  const weekStart = mondayOf(now);
  const isSound = Number.isFinite(known?.totalMs) && Number.isFinite(known?.sessions);
  return known && isSound && known.weekStart === weekStart
    ? known
    : { weekStart, totalMs: 0, sessions: 0 };
}

export function weekOfService(week: ServiceWeek, now: number): ReadingWeek {
  const start = /^\d{4}-\d\d-\d\d/.exec(week.week_start ?? '')?.[0];
  // The service may begin its weeks on Sunday, or give Monday's midnight in another time zone.
  const monday = mondayOf(start ? Date.parse(start) + 3 * DAY : now);
  const thisMonday = mondayOf(now);
  return {
    weekStart: monday < thisMonday ? monday : thisMonday,
    totalMs: Number(week.total_ms) || 0,
    sessions: Number(week.sessions_count) || 0,
  };
}

/** Adds sessions that still wait on the phone. */
export const withSessions = (week: ReadingWeek, sessions: ReadingSession[]): ReadingWeek => {
  const own = sessions.filter(({ ended_at: at }) => mondayOf(Date.parse(at)) === week.weekStart);
  const sum = own.reduce((total, { duration_ms: duration }) => total + duration, week.totalMs);
  return { ...week, totalMs: sum, sessions: week.sessions + own.length };
};

const twoDigits = (number: number) => String(number).padStart(2, '0');

export function clockText(duration: number): string {
  const seconds = Math.floor(duration / 1000);
  const minutes = Math.floor(seconds / 60);
  const hours = Math.floor(minutes / 60);
  const rest = `${twoDigits(minutes % 60)}:${twoDigits(seconds % 60)}`;
  return hours > 0 ? `${hours}:${rest}` : rest;
}

export function durationText(duration: number, underMinute = "moins d'une minute"): string {
  const minutes = Math.floor(duration / MINUTE);
  const hours = Math.floor(minutes / 60);
  if (minutes < 1) return underMinute;
  if (hours === 0) return `${minutes} min`;
  return minutes % 60 ? `${hours}h${twoDigits(minutes % 60)}` : `${hours}h`;
}

export function speedText(pages: number, duration: number, unit: 'p' | 'pages'): string {
  if (pages <= 0 || duration <= 0) return '';
  const speed = pages / (duration / MINUTE);
  return speed >= 1 ? `${speed.toFixed(1)} ${unit}/min` : `${Math.round(speed * 60)} ${unit}/h`;
}

export function farewell(duration: number, pages: number): string {
  const isGood = duration >= GOOD_SESSION_MS;
  const facts = [
    durationText(duration),
    pages > 0 && `${pages} pages`,
    isGood && speedText(pages, duration, 'p'),
  ];
  return (isGood ? 'Belle session ! ' : 'Session terminée : ') + facts.filter(Boolean).join(' · ');
}

export const pagesAdded = (pages: number) => `${counted(pages, 'page ajoutée')} à votre journal.`;
