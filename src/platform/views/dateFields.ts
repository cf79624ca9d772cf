export type FieldMode = 'date' | 'time';

interface Bounds {
  minimumDate?: Date;
  maximumDate?: Date;
}

const BARE_DAY = /^(\d{4})-(\d\d)-(\d\d)$/;

const twoDigits = (number: number) => String(number).padStart(2, '0');
const isReadable = (date: Date) => !Number.isNaN(date.getTime());

/** "2026-06-15" by the phone's own calendar. */
export const phoneDay = (date: Date) =>
  [date.getFullYear(), twoDigits(date.getMonth() + 1), twoDigits(date.getDate())].join('-');
const timeOf = (date: Date) => `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;

export function isoToFr(value: string): string {
  const date = new Date(value);
  const day = BARE_DAY.test(value) ? value : isReadable(date) ? phoneDay(date) : '';
  return day.split('-').reverse().join('/');
}

export function isoToTime(value: string): string {
  if (/^\d\d:\d\d/.test(value)) return value.slice(0, 5);
  const date = new Date(value);
  return isReadable(date) ? timeOf(date) : '';
}

/** A day without a time is read in the phone's own time zone, not in UTC. */
export const dateOf = (day: string) => new Date(BARE_DAY.test(day) ? `${day}T00:00` : day);

/** Where the picker opens: `today`, or nine o'clock, when the field is empty. */
export function valueToDate(value: string, mode: FieldMode, today: Date): Date {
  if (mode === 'time') {
    const [hours = 9, minutes = 0] = isoToTime(value).split(':').filter(Boolean).map(Number);
    const date = new Date(today);
    date.setHours(hours, minutes, 0, 0);
    return date;
  }
  const date = dateOf(value);
  return isReadable(date) ? date : today;
}

/** Some pickers allow dates outside the bounds. */
export function chosenValue(
  chosen: Date,
  mode: FieldMode,
  { minimumDate, maximumDate }: Bounds = {},
): string {
  let date = chosen;
  if (minimumDate && date < minimumDate) date = minimumDate;
  if (maximumDate && date > maximumDate) date = maximumDate;
  return mode === 'time' ? timeOf(date) : phoneDay(date);
}
