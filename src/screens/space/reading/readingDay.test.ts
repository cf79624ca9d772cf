import { generateYearActivity } from '../../../utils/yearActivity';
import { dayLabel, dayStory, figuresByDay, monthLabels, shadeOf } from './readingDay';

const HALF_MINUTE_MS = 30_000;

test.each([
  [31, 0, 'strong', '5 mars 2026 — 31 pages lues.'],
  [30, 0, 'medium', '5 mars 2026 — 30 pages lues.'],
  [10, 0, 'light', '5 mars 2026 — 10 pages lues.'],
  [1, 0, 'light', '5 mars 2026 — 1 page lue.'],
  [0, 45 * 2 * HALF_MINUTE_MS, 'faint', '5 mars 2026 — 45 min de lecture, 0 page comptée.'],
  [0, HALF_MINUTE_MS, 'faint', "5 mars 2026 — moins d'1 min de lecture, 0 page comptée."],
  [0, 0, 'none', '5 mars 2026 — pas de lecture ce jour-là.'],
])('a day with %p pages and %p ms', (pages, durationMs, shade, story) => {
  const day = { date: '2026-03-05', pages, durationMs };
  expect(shadeOf(day)).toBe(shade);
  expect(dayStory(day)).toBe(story);
  expect(dayLabel(day)).toMatch(/^5 mars 2026, /);
});

test("the service's days fill the year's squares, and each new month has its name", () => {
  const days = [
    { date: '2026-06-10', pages: 4 },
    { date: '2026-06-10', pages: 12, duration_ms: null },
    { date: '2026-06-11T00:00:00Z', pages: 50 },
  ];
  const { weeks, total } = generateYearActivity('2026-06-12', 0, figuresByDay(days));
  expect(total).toMatchObject({ pages: 12, activeDays: 1 });
  const labels = monthLabels(weeks);
  expect(labels).toHaveLength(12);
  expect(labels.at(-1)).toEqual({ column: 51, label: 'Juin' });
});
