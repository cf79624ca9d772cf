import { formatDate, type Moment } from '../../../utils/dates';

/** "05 mars 2025"; nothing for what is no date. */
export const shortDate = (moment: Moment) =>
  formatDate(moment, { weekday: undefined, day: '2-digit', month: 'short' });
