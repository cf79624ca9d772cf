import { reading } from '../api/reading';
import { readingSessions } from '../api/readingSessions';
import { sharedRecord } from './useRecord';

const FRESH_FOR_MS = 60_000;

/** `today` as in "2026-06-15". */
export const streakRecord = (today: string) =>
  sharedRecord(['reading', 'streak', today], reading.streak, {
    freshFor: FRESH_FOR_MS,
    shows: ['reading'],
    storeAs: { name: 'espace_gamification', key: 'streak' },
  });
export const goalRecord = sharedRecord(['reading', 'goal'], reading.goal, {
  freshFor: FRESH_FOR_MS,
  shows: ['reading', 'loans'],
  storeAs: { name: 'espace_gamification', key: 'goal' },
});
/** The seven days up to `today`. */
export const trendRecord = (today: string) =>
  sharedRecord(['reading', 'trend', today], reading.trend, {
    freshFor: FRESH_FOR_MS,
    shows: ['reading', 'loans', 'reviews'],
    storeAs: { name: 'espace_activity_trend' },
  });
/** The days on which the member has read. */
export const daysRecord = sharedRecord(['reading', 'days'], readingSessions.heatmap, {
  shows: ['reading'],
  storeAs: { name: 'espace_gamification', key: 'days' },
});
