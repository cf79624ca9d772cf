import { setPhoneZone } from '../testing/phoneZone';
import {
  calendarDay,
  daysUntil,
  deviceTime,
  formatDate,
  formatDateTime,
  formatDay,
  formatSecond,
  formatTime,
  shortMoment,
  shortWeekday,
  yearAt,
} from './dates';

test('every form of a moment, in the time of Madagascar', () => {
  const moment = '2025-03-03T11:05:00Z';
  expect(formatTime(moment)).toBe('14:05');
  expect(formatDate(new Date(moment))).toBe('lundi 3 mars 2025');
  expect(formatDate(moment, { month: 'short', weekday: undefined })).toBe('3 mars 2025');
  expect(formatDateTime(Date.parse(moment))).toBe('03/03/2025 14:05');
  expect(formatSecond('2025-03-03T11:05:09Z')).toBe('03/03/2025 14:05:09');
  expect(shortMoment(moment)).toBe('3 mars 14:05');
  expect(deviceTime(moment)).toBe('03 mars 2025, 14:05');

  const lateOnSunday = '2025-03-02T21:30:00Z';
  expect(formatDay(lateOnSunday)).toBe('lundi 3 mars');
  expect(formatTime(lateOnSunday)).toBe('00:30');
  expect([shortWeekday(lateOnSunday), shortWeekday(lateOnSunday, 'en')]).toEqual(['lun.', 'Mon']);
  expect(yearAt(Date.parse('2025-12-31T21:30:00Z'))).toBe(2026);
});

test('a day is one in Madagascar, wherever the phone is', () => {
  setPhoneZone('America/New_York');
  expect(formatDay('2026-06-15')).toBe('lundi 15 juin');
});

test.each([null, undefined, '', 0, 'bientôt'])('%p gives no text', (moment) => {
  for (const format of [formatTime, formatDate, formatDateTime, formatDay]) {
    expect(format(moment)).toBe('');
  }
});

test.each([
  ['2025-03-02T21:00:00.000Z', '2025-03-03'],
  ['2025-03-03 00:00:00', '2025-03-03'],
  ['2025-03-03', '2025-03-03'],
  ['bientôt', ''],
])('%s is the day %s', (moment, day) => expect(calendarDay(moment)).toBe(day));

test.each([
  ['2025-03-02T20:59:00Z', -1],
  ['2025-03-02T21:00:00Z', 0],
  ['2025-03-03T20:59:00Z', 0],
  ['2025-03-03T21:00:00Z', 1],
  ['bientôt', NaN],
])('at noon of 3 March, %s is %i days away', (moment, days) =>
  expect(daysUntil(moment, Date.parse('2025-03-03T09:00:00Z'))).toBe(days),
);
