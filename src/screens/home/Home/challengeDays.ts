import type { Translate } from '../../../i18n/createTranslate';
import { formatDate, instantOf, type Moment } from '../../../utils/dates';
import { DAY } from '../../../utils/durations';

export const daysRemaining = (endsAt: Moment, now: number): number =>
  Math.max(0, Math.ceil((instantOf(endsAt) - now) / DAY)) || 0;

export function formatDaysLeft(days: number, t: Translate): string {
  if (days <= 0) return t('challenge.ends_today');
  return days === 1 ? t('challenge.ends_1_day') : t('challenge.ends_n_days', { n: days });
}

export function formatAvailableUntil(endsAt: Moment, t: Translate, lang?: string): string {
  const date = formatDate(endsAt, { weekday: undefined, month: 'short', year: undefined }, lang);
  return date && t('challenge.available_until', { date });
}
