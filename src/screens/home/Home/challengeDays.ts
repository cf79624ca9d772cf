import type { Translate } from '../../../i18n/createTranslate';
import { daysUntil, formatDate, type Moment } from '../../../utils/dates';

export const daysRemaining = (endsAt: Moment, now: number): number => daysUntil(endsAt, now) || 0;

export function formatDaysLeft(days: number, t: Translate): string {
  if (days <= 0) return t('challenge.ends_today');
  return days === 1 ? t('challenge.ends_1_day') : t('challenge.ends_n_days', { n: days });
}

export function formatAvailableUntil(endsAt: Moment, t: Translate, lang?: string): string {
  const date = formatDate(endsAt, { weekday: undefined, month: 'short', year: undefined }, lang);
  return date && t('challenge.available_until', { date });
}
