import { chosenValue, isoToFr, isoToTime, valueToDate } from './dateFields';

test.each([
  [isoToFr, '2026-06-15', '15/06/2026'],
  [isoToFr, new Date(2026, 2, 1, 23).toISOString(), '01/03/2026'],
  [isoToFr, 'bientôt', ''],
  [isoToFr, '', ''],
  [isoToTime, '09:05:00', '09:05'],
  [isoToTime, new Date(2026, 2, 1, 7, 5).toISOString(), '07:05'],
  [isoToTime, 'tôt', ''],
])('%p shows %s as "%s"', (show, value, text) => {
  expect(show(value)).toBe(text);
});

test.each([
  ['', 9, 0],
  ['00:30', 0, 30],
  ['18:45:10', 18, 45],
])('a time field with "%s" opens its picker at %i h %i', (value, hours, minutes) => {
  const start = valueToDate(value, 'time', new Date());
  expect([start.getHours(), start.getMinutes(), start.getSeconds()]).toEqual([hours, minutes, 0]);
});

test('a date stays the same day from the field to the picker and back, and within its bounds', () => {
  const first = valueToDate('2026-03-01', 'date', new Date());
  expect(chosenValue(first, 'date')).toBe('2026-03-01');
  const minimumDate = new Date(2026, 2, 2, 15);
  expect(chosenValue(first, 'date', { minimumDate })).toBe('2026-03-02');
  expect(chosenValue(first, 'date', { maximumDate: new Date(2026, 1, 3) })).toBe('2026-02-03');
  expect(chosenValue(new Date(2026, 2, 1, 7, 5), 'time')).toBe('07:05');
});
