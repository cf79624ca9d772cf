import { formatDate } from '../../../utils/dates';

const WORD = /(^|\s)(\p{L})/gu;

export const monthName = (month?: string | null): string =>
  formatDate(month, { weekday: undefined, day: undefined }).replace(
    WORD,
    (_, before: string, letter: string) => before + letter.toUpperCase(),
  );
