import { reading } from '../api/reading';
import { sharedRecord } from './useRecord';

const KEPT_FOR_MS = 300_000;
const FRESH_FOR_MS = 60_000;

/** Home and the member's space both show these. */
export const streakRecord = sharedRecord(['reading', 'streak'], reading.streak, {
  freshFor: FRESH_FOR_MS,
  shows: ['reading'],
  keep: { name: 'espace_gamification', key: 'streak', ttl: KEPT_FOR_MS },
});
export const goalRecord = sharedRecord(['reading', 'goal'], reading.goal, {
  freshFor: FRESH_FOR_MS,
  shows: ['reading', 'loans'],
  keep: { name: 'espace_gamification', key: 'goal', ttl: KEPT_FOR_MS },
});
export const trendRecord = sharedRecord(['reading', 'trend'], reading.trend, {
  freshFor: FRESH_FOR_MS,
  shows: ['reading', 'loans', 'reviews'],
  keep: { name: 'espace_activity_trend', ttl: KEPT_FOR_MS },
});
