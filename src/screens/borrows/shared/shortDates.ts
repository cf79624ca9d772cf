import { formatDate, formatTime, type Moment } from '../../../utils/dates';

/** "5 mars 14:05"; nothing for what is no date. */
export function shortMoment(moment: Moment): string {
  const day = formatDate(moment, { weekday: undefined, month: 'short', year: undefined });
  return day && `${day} ${formatTime(moment)}`;
}
