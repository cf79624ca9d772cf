import { readingWeek, weekFigures } from './readingWeek';

const wednesday = '2025-06-18';
const days = (...totals: number[]) =>
  totals.map((total, index) => ({ date: `2025-06-${10 + index}`, total, label: 'mer. 11' }));
const shown = (...totals: number[]) =>
  weekFigures(readingWeek(days(...totals), 0, wednesday), true).map(({ value, unit }) =>
    `${value} ${unit}`.trim(),
  );

test('without figures the week holds placeholders up to today', () => {
  const week = readingWeek([], 3, wednesday);
  expect(week.map(({ label }) => label).join('')).toBe('JVSDLMM');
  expect(week.slice(4).map(({ pages }) => pages)).toEqual([40, 34, 38]);
  expect(week.map(({ isToday }) => isToday).lastIndexOf(true)).toBe(6);
  expect(weekFigures(week, false).map(({ unit }) => unit)).toEqual(['pages', '40 p', '']);
});

test('of ten days the last seven show, and the last is today', () => {
  const week = readingWeek(days(1, 2, 3, 4, 5, 6, 7, 8, 9, 10), 0, wednesday);
  expect(week.map(({ pages }) => pages)).toEqual([4, 5, 6, 7, 8, 9, 10]);
  expect(week.findIndex(({ isToday }) => isToday)).toBe(6);
});

test.each([
  [
    [0, 0],
    ['0 actions', 'Mar 0 act.', '0 min'],
  ],
  [
    [0, 20],
    ['20 actions', 'Mer 20 act.', '50 min'],
  ],
  [
    [40, 0],
    ['40 actions', 'Mar 40 act.', '1.7h'],
  ],
  [
    [24, 24],
    ['48 actions', 'Mar 24 act.', '1.0h'],
  ],
])('%j gives %j', (totals, figures) => {
  expect(shown(...totals)).toEqual(figures);
});
