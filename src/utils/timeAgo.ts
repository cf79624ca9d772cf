/*
 * Writes in French how long ago a moment was, in one of several spellings. timeAgo takes the age
 * in milliseconds and uses the first step of the spelling that is still above it, so steps must be
 * listed from the shortest age to the longest. Past the last step, `later` writes a date instead.
 * The caller supplies the current time.
 */
import { deviceTime, formatDate, instantOf, numericDate, type Moment } from './dates';
import { DAY, HOUR, MINUTE } from './durations';

const WEEK = 7 * DAY;

interface Spelling {
  /** Also for times in the future: the phone's clock may be slow. */
  justNow: string;
  /** Below what age a text applies, and the unit that `{n}` counts. */
  steps: [below: number, text: string, unit: number][];
  /**
   * Left out where the last step reaches to Infinity, since no age gets past it.
   */
  later?: (moment: Moment) => string;
}

/**
 * An explicit undefined leaves that part out of the date: "6 mars", without weekday or year.
 */
const shortDay = (moment: Moment) =>
  formatDate(moment, { weekday: undefined, month: 'short', year: undefined });

/**
 * A text without `{n}` is used as it stands. "hier" in `goal` means an age of 24 to 48 hours,
 * whatever the calendar says.
 */
const SPELLINGS = {
  usual: {
    justNow: "à l'instant",
    steps: [
      [HOUR, 'il y a {n} min', MINUTE],
      [DAY, 'il y a {n} h', HOUR],
      [WEEK, 'il y a {n} j', DAY],
    ],
    later: (moment) => formatDate(moment, { weekday: 'short', month: 'short' }),
  },
  goal: {
    justNow: "à l'instant",
    steps: [
      [HOUR, 'il y a {n} min', MINUTE],
      [DAY, 'il y a {n}h', HOUR],
      [2 * DAY, 'hier', DAY],
      [WEEK, 'il y a {n}j', DAY],
    ],
    later: shortDay,
  },
  wish: {
    justNow: "À l'instant",
    steps: [
      [HOUR, 'il y a {n} min', MINUTE],
      [DAY, 'il y a {n} h', HOUR],
      [30 * DAY, 'il y a {n} j', DAY],
    ],
    later: numericDate,
  },
  review: {
    justNow: "à l'instant",
    steps: [
      [HOUR, 'il y a {n} min', MINUTE],
      [DAY, 'il y a {n} h', HOUR],
      [WEEK, 'il y a {n} j', DAY],
    ],
    later: shortDay,
  },
  comment: {
    justNow: "À l'instant",
    steps: [
      [HOUR, 'Il y a {n} min', MINUTE],
      [DAY, 'Il y a {n} h', HOUR],
      [WEEK, 'Il y a {n} j', DAY],
      [30 * DAY, 'Il y a {n} sem', WEEK],
    ],
    // Weeks are counted up to 30 days, so "4 sem" is the highest before a date appears.
    later: (moment) => formatDate(moment, { weekday: undefined }),
  },
  conversation: {
    justNow: "à l'instant",
    steps: [
      [HOUR, 'Il y a {n}min', MINUTE],
      [DAY, 'Il y a {n}h', HOUR],
      [Infinity, 'Il y a {n}j', DAY],
    ],
  },
  preparation: {
    justNow: "à l'instant",
    steps: [
      [HOUR, "à l'instant", MINUTE],
      [DAY, 'il y a {n} h', HOUR],
      [Infinity, 'il y a {n} j', DAY],
    ],
  },
  salon: {
    justNow: "À l'instant",
    steps: [
      [HOUR, '{n}min', MINUTE],
      [DAY, '{n}h', HOUR],
      [Infinity, '{n}j', DAY],
    ],
  },
  device: {
    justNow: "à l'instant",
    steps: [
      [HOUR, 'il y a {n} min', MINUTE],
      [DAY, 'il y a {n} h', HOUR],
      [WEEK, 'il y a {n} j', DAY],
    ],
    later: deviceTime,
  },
  notification: {
    justNow: "À l'instant",
    steps: [
      [HOUR, 'Il y a {n} min', MINUTE],
      [DAY, 'Il y a {n}h', HOUR],
      [WEEK, 'Il y a {n}j', DAY],
      [Infinity, 'Il y a {n}sem', WEEK],
    ],
  },
} satisfies Record<string, Spelling>;

/** "il y a 5 min", or "" for an invalid date. */
export function timeAgo(
  moment: Moment,
  now: number,
  spelling: keyof typeof SPELLINGS = 'usual',
): string {
  const age = now - instantOf(moment);
  // Must come before the comparisons: they are all false for NaN, and the invalid date would end
  // up in `later`.
  if (Number.isNaN(age)) return '';
  // Typed as Spelling so that `later` can be read, although some entries lack it.
  const { justNow, steps, later }: Spelling = SPELLINGS[spelling];
  // Ages under a minute stop here, so no step can write "0 min".
  if (age < MINUTE) return justNow;
  // The limit itself belongs to the next step: exactly one hour reads "1 h", not "60 min".
  const step = steps.find(([below]) => age < below);
  if (!step) return later?.(moment) ?? '';
  const [, text, unit] = step;
  return text.replace('{n}', String(Math.floor(age / unit)));
}
