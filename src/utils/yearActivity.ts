/*
 * Builds a grid of 53 weeks of reading with its totals, and writes French labels for days and
 * months. generateYearActivity places each day, fills it from the member's figures or with
 * placeholders, then adds up those same cells, so the totals match the grid. Days are keys such as
 * "2025-06-18" and are computed in UTC, so the phone's time zone can't shift them.
 */
import { DAY } from './durations';
import { seededRandom } from './pickDaily';

export interface YearActivityCell {
  date: string;
  pages: number;
  durationMs: number;
  isToday: boolean;
  isStreak: boolean;
  isFuture: boolean;
}

export interface YearActivity {
  /** 53 weeks, oldest first, each from Monday to Sunday. */
  weeks: YearActivityCell[][];
  total: { pages: number; activeDays: number; booksRead: number; totalDurationMs: number };
}

type Figure = number | string | null | undefined;

export type DayFigures = Record<
  string,
  number | { pages?: Figure; durationMs?: Figure } | undefined
>;

const WEEKS = 53;
const PAGES_PER_BOOK = 250;

/** A repeatable seed from a date (FNV-1a hash). */
const dateSeed = (key: string) =>
  Array.from(key).reduce(
    (hash, character) => Math.imul(hash ^ character.charCodeAt(0), 16777619),
    2166136261,
  );

/** Made-up pages, always the same for a given day. */
function placeholderPages(key: string, isWeekend: boolean, isStreak: boolean): number {
  // Each draw moves the generator on, so adding, removing or reordering draws changes the made-up
  // days.
  const draw = seededRandom(dateSeed(key));
  // Both ends can come up: between(1, 10) gives 1 for a draw of 0 and 10 for 0.9.
  const between = (least: number, most: number) => least + Math.floor(draw() * (most - least + 1));
  if (isStreak) return between(31, 55);
  // About 55% of weekend days and 35% of weekdays get pages.
  if (draw() >= (isWeekend ? 0.55 : 0.35)) return 0;
  const band = draw();
  if (band < 0.45) return between(1, 10);
  return band < 0.8 ? between(11, 30) : between(31, 60);
}

function figuresOf(value: DayFigures[string]) {
  // A bare number means pages without reading time; a missing day gives 0 for both.
  const { pages, durationMs = 0 } = typeof value === 'number' ? { pages: value } : (value ?? {});
  return { pages: Number(pages) || 0, durationMs: Number(durationMs) || 0 };
}

const sumOf = (numbers: number[]) => numbers.reduce((sum, number) => sum + number, 0);

/**
 * The last 53 weeks; `today` as in "2026-06-15". Without `figures`, while they load or offline, it shows
 * made-up days with the streak standing out.
 */
export function generateYearActivity(
  today: string,
  streakLength: Figure = 0,
  figures?: DayFigures,
): YearActivity {
  // getUTCDay starts at Sunday; this makes Monday 0, so Wednesday goes from 3 to 2.
  const weekday = (new Date(today).getUTCDay() + 6) % 7;
  // Text that is no number becomes 0, and 2.9 becomes 2. A negative streak marks no day.
  const streak = Math.min(365, Math.trunc(Number(streakLength) || 0));

  const days = Array.from({ length: WEEKS * 7 }, (_, place): YearActivityCell => {
    // On a Wednesday, place 366 is today: 366 - 364 - 2 = 0.
    const fromToday = place - (WEEKS - 1) * 7 - weekday;
    // `today` must be a valid date, or toISOString throws.
    const date = new Date(Date.parse(today) + fromToday * DAY).toISOString().slice(0, 10);
    const isFuture = fromToday > 0;
    // Today counts: a streak of 3 marks today and the two days before.
    const isStreak = !isFuture && -fromToday < streak;
    const cell = { date, isToday: fromToday === 0, isStreak, isFuture, pages: 0, durationMs: 0 };
    // Comes before the figures, so days to come stay empty even if they have some.
    if (isFuture) return cell;
    if (figures) return { ...cell, ...figuresOf(figures[date]) };
    return { ...cell, pages: placeholderPages(date, place % 7 >= 5, isStreak) };
  });

  // Reading time without pages is enough to make a day active.
  const active = days.filter(({ pages, durationMs }) => pages > 0 || durationMs > 0);
  const pages = sumOf(active.map((day) => day.pages));
  return {
    weeks: Array.from({ length: WEEKS }, (_, week) => days.slice(week * 7, week * 7 + 7)),
    total: {
      pages,
      activeDays: active.length,
      booksRead: Math.max(0, Math.round(pages / PAGES_PER_BOOK)),
      totalDurationMs: sumOf(active.map(({ durationMs }) => durationMs)),
    },
  };
}

const MONTHS = [
  ['janvier', 'Jan'],
  ['février', 'Fév'],
  ['mars', 'Mar'],
  ['avril', 'Avr'],
  ['mai', 'Mai'],
  ['juin', 'Juin'],
  ['juillet', 'Juil'],
  ['août', 'Août'],
  ['septembre', 'Sep'],
  ['octobre', 'Oct'],
  ['novembre', 'Nov'],
  ['décembre', 'Déc'],
] as const;

/**
 * Months count from 1; others give "".
 */
export const shortMonthLabel = (month: number): string => MONTHS[month - 1]?.[1] ?? '';

export function formatDayLabel(key?: string | null): string {
  // Number drops the leading zero: "2024-03-05" gives 5 and "mars".
  const parts = (key ?? '').split('-').map(Number);
  const [, month = 0, day] = parts;
  const name = MONTHS[month - 1]?.[0];
  return name && day !== undefined && parts.every(Number.isFinite) ? `${day} ${name}` : '';
}

export function formatDayLabelLong(key?: string | null): string {
  const day = formatDayLabel(key);
  // An empty label stays empty; otherwise parseInt reads the year up to the first "-".
  return day && `${day} ${parseInt(key ?? '', 10)}`;
}
