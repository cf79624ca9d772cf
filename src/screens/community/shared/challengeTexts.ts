import type { FriendChallenge } from '../../../api/challenges';
import { calendarDay, formatDate, type Moment } from '../../../utils/dates';

const WORD = /(^|\s)(\p{L})/gu;

export const monthName = (month?: string | null): string =>
  formatDate(month, { weekday: undefined, day: undefined }).replace(
    WORD,
    (_, before: string, letter: string) => before + letter.toUpperCase(),
  );

/** A challenge ends with its month. */
export const isMonthOver = ({ month }: Pick<FriendChallenge, 'month'>, now: Moment): boolean =>
  !!month && calendarDay(month).slice(0, 7) < calendarDay(now).slice(0, 7);
