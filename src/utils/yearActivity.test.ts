/*
 * Checks the grid of days, its placeholders, streak and totals, and the French labels. A fixed
 * Wednesday serves as today, which leaves days on both sides of it in the last week.
 */
import {
  formatDayLabel,
  formatDayLabelLong,
  generateYearActivity,
  shortMonthLabel,
  type DayFigures,
} from './yearActivity';

const wednesday = '2025-06-18';
const daysOf = (streak?: number | string, figures?: DayFigures) =>
  generateYearActivity(wednesday, streak, figures).weeks.flat();

test('53 weeks from Monday to Sunday, the last one around today', () => {
  const { weeks } = generateYearActivity(wednesday);
  expect(weeks.map((week) => week.length)).toEqual(Array(53).fill(7));
  const days = weeks.flat();
  expect([days[0]?.date, days.at(-1)?.date]).toEqual(['2024-06-17', '2025-06-22']);
  expect(new Set(days.map(({ date }) => date)).size).toBe(371);
  expect(days.filter(({ isToday }) => isToday).map(({ date }) => date)).toEqual(['2025-06-18']);
  // Thursday to Sunday.
  expect(days.filter(({ isFuture }) => isFuture)).toHaveLength(4);
});

// The three numbers are Monday to Wednesday of the last week. With a streak of 3 all of them are
// streak days and get 31 pages or more. Where a row has undefined, that check is skipped.
test.each([
  [0, [0, 18, 53], { pages: 2559, activeDays: 143, booksRead: 10, totalDurationMs: 0 }],
  [3, [40, 34, 38], undefined],
  [5, undefined, { pages: 2673, activeDays: 145, booksRead: 11, totalDurationMs: 0 }],
])('placeholders with a streak of %d are the same on every phone', (streak, pages, total) => {
  const year = generateYearActivity(wednesday, streak);
  if (pages) expect(year.weeks[52]?.slice(0, 3).map((day) => day.pages)).toEqual(pages);
  if (total) expect(year.total).toEqual(total);
});

// The empty figures switch the placeholders off: the streak is marked even on days without pages.
test.each([
  [0, 0],
  [2.9, 2],
  ['3', 3],
  [-3, 0],
  ['trois', 0],
  [400, 365],
])('a streak of %p marks %d days up to today', (streak, marked) => {
  const days = daysOf(streak, {}).filter(({ isStreak }) => isStreak);
  expect(days).toHaveLength(marked);
  if (marked) expect(days.at(-1)?.isToday).toBe(true);
});

// 12 + 363 pages make 375, or 1.5 books, rounded to 2. The 18th counts as active for its reading
// time alone, and the 500 pages of the 19th are left out because that day is still to come.
test("the member's own figures take the place of all placeholders", () => {
  const figures: DayFigures = {
    '2025-06-16': 12,
    '2025-06-17': { pages: '363', durationMs: 60000 },
    '2025-06-18': { durationMs: 5000 },
    '2025-06-19': 500,
  };
  expect(generateYearActivity(wednesday, 2, figures).total).toEqual({
    pages: 375,
    activeDays: 3,
    booksRead: 2,
    totalDurationMs: 65000,
  });
  // An empty object still counts as figures, so no placeholder appears.
  expect(generateYearActivity(wednesday, 2, {}).total.activeDays).toBe(0);
});

// A label needs a known month and a numeric day: "05T10:00" is no number, and "2024-03" has no
// day.
test.each([
  ['2024-03-05', '5 mars', '5 mars 2024'],
  ['2024-02-31', '31 février', '31 février 2024'],
  ['2024-13-01', '', ''],
  ['2024-03', '', ''],
  ['2024-03-05T10:00', '', ''],
  ['', '', ''],
  [undefined, '', ''],
])('%p reads "%s" and "%s"', (key, short, long) => {
  expect([formatDayLabel(key), formatDayLabelLong(key)]).toEqual([short, long]);
});

test('months in short', () => {
  expect([0, 1, 8, 12, 13].map(shortMonthLabel)).toEqual(['', 'Jan', 'Août', 'Déc', '']);
});
