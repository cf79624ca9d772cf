import { formatDate, formatDateTime, formatDay, formatTime, timeAgo } from './dates';

test('every form of a moment, in the time of Madagascar', () => {
  const moment = '2025-03-03T11:05:00Z';
  expect(formatTime(moment)).toBe('14:05');
  expect(formatDate(new Date(moment))).toBe('lundi 3 mars 2025');
  expect(formatDate(moment, { month: 'short', weekday: undefined })).toBe('3 mars 2025');
  expect(formatDateTime(Date.parse(moment))).toBe('03/03/2025 14:05');

  const lateOnSunday = '2025-03-02T21:30:00Z';
  expect(formatDay(lateOnSunday)).toBe('lundi 3 mars');
  expect(formatTime(lateOnSunday)).toBe('00:30');
});

test.each([null, undefined, '', 0, 'bientôt'])('%p gives no text', (moment) => {
  for (const format of [formatTime, formatDate, formatDateTime, formatDay, timeAgo]) {
    expect(format(moment)).toBe('');
  }
});

const MINUTE = 60;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

test.each([
  [-10 * MINUTE, "à l'instant"],
  [59, "à l'instant"],
  [MINUTE, 'il y a 1 min'],
  [HOUR - 1, 'il y a 59 min'],
  [HOUR, 'il y a 1 h'],
  [DAY - MINUTE, 'il y a 23 h'],
  [DAY, 'il y a 1 j'],
  [7 * DAY - HOUR, 'il y a 6 j'],
  [7 * DAY, 'lun. 3 mars 2025'],
])('%d seconds ago: %s', (seconds, text) => {
  const moment = Date.parse('2025-03-03T11:05:00Z');
  jest.useFakeTimers({ now: moment + seconds * 1000 });
  expect(timeAgo(moment)).toBe(text);
  jest.useRealTimers();
});
