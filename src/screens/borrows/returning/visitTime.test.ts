import { atTyped, dayText, daysLater, nextHalfHour, onDay, visitToday } from './visitTime';

const at = (text: string) => Date.parse(`2026-${text}:00+03:00`);
const MORNING = visitToday(10 * 60);
const DAY_MINUTES = 24 * 60;

test.each([
  ['10:00', '10:00', 600],
  ['10:01', '10:30', 630],
  ['10:30', '10:30', 630],
  ['10:31', '11:00', 660],
  ['23:45', '00:00', DAY_MINUTES],
])('at %s, %s is proposed, still as today', (now, time, minutes) => {
  expect(visitToday(nextHalfHour(at(`01-30T${now}`)))).toEqual({ offset: 0, time, minutes });
});

test('a day is counted from today, and keeps the time', () => {
  const visit = onDay(MORNING, 3);
  expect(visit.minutes).toBe(3 * DAY_MINUTES + 600);
  expect(onDay(visit, 1).minutes).toBe(DAY_MINUTES + 600);
  expect(dayText(at('02-02T00:00'), 'fr')).toBe('Lun. 2/02');
});

test('at midnight a chosen day stays the same day, until it is over', () => {
  const visit = onDay(MORNING, 2);
  expect(daysLater(visit, 2)).toEqual(MORNING);
  expect(daysLater(visit, 3)).toBeNull();
});

test('late in the evening, a typed time is still for today', () => {
  expect(atTyped(visitToday(DAY_MINUTES), '10:00').minutes).toBe(600);
});

test.each([
  ['9', '9', 600],
  ['930', '9:30', 570],
  ['103', '10:3', 600],
  ['0930', '09:30', 570],
  ['2460', '24:60', 600],
  ['', '', 600],
])('typed %j: the field shows %j, and %i minutes after midnight count', (text, time, minutes) => {
  expect(atTyped(MORNING, text)).toEqual({ offset: 0, time, minutes });
  expect(atTyped(onDay(MORNING, 2), text).minutes).toBe(2 * DAY_MINUTES + minutes);
});
