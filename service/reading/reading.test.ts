import type { BadgeSummary } from '../../src/api/badges';
import type { ReadingGoal, Streak, YearRecap } from '../../src/api/reading';
import type { ReadingHeatmapDay, ServiceWeek } from '../../src/api/readingSessions';
import { testClient } from '../testClient';
import { yearOf } from './readingDays';

const ME = '/api/users/me';

test('a finished session counts for the day, the week and the streak, and once if it is sent twice', async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 02');
  const now = new Date().toISOString();
  const session = { duration_ms: 1_800_000, started_at: now, ended_at: now };
  for (let tries = 0; tries < 2; tries += 1)
    expect(await send('POST', `${ME}/reading-session`, session)).toMatchObject({ success: true });
  const { data: week } = await send<ServiceWeek>('GET', `${ME}/reading-sessions/week`);
  expect(week).toMatchObject({ total_ms: 1_800_000, sessions_count: 1 });
  const { data } = await send<{ days: ReadingHeatmapDay[] }>(
    'GET',
    `${ME}/reading-sessions/heatmap`,
  );
  expect(data.days).toEqual([expect.objectContaining({ duration_ms: 1_800_000 })]);
  const { data: streak } = await send<Streak>('GET', `${ME}/streak`);
  expect(streak).toEqual({ current_streak_days: 1, longest_streak_days: 1, is_active: true });
});

test('goal, recap and badges tell the same of a year', async () => {
  const { send, signIn } = testClient();
  await signIn('034 00 000 01');
  const year = yearOf(Date.now());
  await send('POST', `${ME}/goal`, { target_books: 50, year });
  const { data: goal } = await send<ReadingGoal>('GET', `${ME}/goal`);
  const { data: recap } = await send<YearRecap>('GET', `${ME}/recap/${year}`);
  expect(goal).toMatchObject({ target_books: 50, books_read: recap.total_books });
  expect(recap.goal_progress).toEqual(goal);
  const { data: before } = await send<YearRecap>('GET', `${ME}/recap/${year - 3}`);
  expect(before).toMatchObject({ total_books: 0, first_book: null });
  const { data: streak } = await send<Streak>('GET', `${ME}/streak`);
  expect(streak).toMatchObject({ current_streak_days: 7, longest_streak_days: 30 });
  const { data: badges } = await send<BadgeSummary>('GET', `${ME}/badges`);
  const keys = badges.unlocked?.map(({ badge_key: key }) => key);
  expect(keys).toEqual(expect.arrayContaining(['streak_7', 'streak_30', 'reader_10', 'founder']));
  expect(badges.total_xp).toBe(1234);
});
