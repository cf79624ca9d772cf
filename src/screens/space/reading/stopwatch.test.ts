import { HOUR, MINUTE, SECOND } from '../../../utils/durations';
import {
  clockText,
  durationText,
  elapsedOf,
  farewell,
  paused,
  restored,
  speedText,
  started,
  STOPPED,
  unlessForgotten,
  weekOf,
  weekOfService,
} from './stopwatch';

test('pauses do not count, and the first start is kept', () => {
  const first = paused(started(STOPPED, 1000), 1000 + 10 * MINUTE);
  const again = started(first, HOUR);
  expect(again).toMatchObject({ state: 'running', firstStartedAt: 1000, lastStartedAt: HOUR });
  expect(elapsedOf(again, HOUR + 5 * MINUTE)).toBe(15 * MINUTE);
});

test('what ran for over a day was forgotten: only the time before it counts', () => {
  const running = { ...started(STOPPED, 0), elapsedMs: 10 * MINUTE };
  expect(unlessForgotten(running, 24 * HOUR)).toBe(running);
  const late = unlessForgotten(running, 24 * HOUR + 1);
  expect(late.state).toBe('paused');
  expect(elapsedOf(late, 26 * HOUR)).toBe(10 * MINUTE);
});

test('a copy that cannot be read is a stopped one', () => {
  const running = started(STOPPED, 1000);
  expect(restored(running, 2000)).toEqual(running);
  expect(restored({ ...running, elapsedMs: 'x' as never }, 2000)).toBe(STOPPED);
  expect(restored({ ...running, lastStartedAt: '12:00' as never }, 2000)).toBe(STOPPED);
});

test('a week ends on Sunday night', () => {
  const sunday = new Date(2026, 5, 21, 23).getTime();
  const week = { weekStart: '2026-06-15', totalMs: HOUR, sessions: 2 };
  expect(weekOf(week, sunday)).toBe(week);
  expect(weekOf(week, sunday + 2 * HOUR)).toEqual({
    weekStart: '2026-06-22',
    totalMs: 0,
    sessions: 0,
  });
});

test.each(['2026-06-15', '2026-06-14', '2026-06-14T21:00:00.000Z'])(
  "a service's week that starts on %s is this week",
  (start) => {
    const monday = new Date(2026, 5, 15, 8).getTime();
    const week = weekOfService({ week_start: start, total_ms: HOUR, sessions_count: 2 }, monday);
    expect(weekOf(week, monday).totalMs).toBe(HOUR);
  },
);

test('on Sunday a week that the service begins on that day is shown', () => {
  const sunday = new Date(2026, 5, 21, 8).getTime();
  const week = weekOfService({ week_start: '2026-06-21', total_ms: HOUR }, sunday);
  expect(weekOf(week, sunday).totalMs).toBe(HOUR);
});

test.each([
  [59 * MINUTE + 59 * SECOND, '59:59', '59 min'],
  [HOUR, '1:00:00', '1h'],
  [65 * MINUTE, '1:05:00', '1h05'],
  [30 * SECOND, '00:30', "moins d'une minute"],
])('%p ms read %s and last %s', (duration, clock, text) => {
  expect(clockText(duration)).toBe(clock);
  expect(durationText(duration)).toBe(text);
});

test.each([
  [30, 20 * MINUTE, '1.5 pages/min'],
  [10, 20 * MINUTE, '30 pages/h'],
  [0, 20 * MINUTE, ''],
  [10, 0, ''],
])('%p pages in %p ms: "%s"', (pages, duration, text) => {
  expect(speedText(pages, duration, 'pages')).toBe(text);
});

test.each([
  [20 * MINUTE, 10, 'Belle session ! 20 min · 10 pages · 30 p/h'],
  [20 * MINUTE, 0, 'Belle session ! 20 min'],
  [MINUTE, 4, 'Session terminée : 1 min · 4 pages'],
])('after %p ms and %p pages: "%s"', (duration, pages, text) => {
  expect(farewell(duration, pages)).toBe(text);
});
