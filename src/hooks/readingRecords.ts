import { reading } from '../api/reading';
import { readingSessions } from '../api/readingSessions';
import { sharedRecord } from './useRecord';

const KEPT_FOR_MS = 300_000;
const FRESH_FOR_MS = 60_000;

// Home and the member's space both show these records.

/** `today` as in "2026-06-15": yesterday's answer may tell of a streak that has ended since. */
export const streakRecord = (today: string) =>
  sharedRecord(['reading', 'streak', today], reading.streak, {
    freshFor: FRESH_FOR_MS,
    shows: ['reading'],
    keep: { name: 'espace_gamification', key: `streak ${today}`, ttl: KEPT_FOR_MS },
  });
export const goalRecord = sharedRecord(['reading', 'goal'], reading.goal, {
  freshFor: FRESH_FOR_MS,
  shows: ['reading', 'loans'],
  keep: { name: 'espace_gamification', key: 'goal', ttl: KEPT_FOR_MS },
});
/** The seven days up to `today`. */
export const trendRecord = (today: string) =>
  sharedRecord(['reading', 'trend', today], reading.trend, {
    freshFor: FRESH_FOR_MS,
    shows: ['reading', 'loans', 'reviews'],
    keep: { name: 'espace_activity_trend', key: today, ttl: KEPT_FOR_MS },
  });
/** The days on which the member has read. */
export const daysRecord = sharedRecord(['reading', 'days'], readingSessions.heatmap, {
  shows: ['reading'],
  keep: { name: 'espace_gamification', key: 'days', ttl: KEPT_FOR_MS },
});
