import { Hono } from 'hono';

import type { ActivityTrendPoint } from '../../src/api/reading';
import type { ReadingHeatmapDay } from '../../src/api/readingSessions';
import { calendarDay, startOfDay } from '../../src/utils/dates';
import { DAY } from '../../src/utils/durations';
import { tookPlace } from '../books/catalogue';
import { groupBy } from '../groupBy';
import { ok, readBody, refuse } from '../http';
import { badgesOf } from '../rewards/badgeStates';
import { type MemberEnv, membersOnly } from '../signedIn';
import { readingDays, streakOf } from './readingDays';

const WEEK = 7;
const MONTH = 30;

const SHORT_DAYS = ['dim.', 'lun.', 'mar.', 'mer.', 'jeu.', 'ven.', 'sam.'];

const since = (days: number) => new Date(Date.now() - days * DAY).toISOString();

export const readingSessions = new Hono<MemberEnv>();
readingSessions.use(membersOnly);

readingSessions.post('/reading-session', async (c) => {
  const { store, member } = c.var;
  const { duration_ms, started_at, ended_at, pages } = await readBody(c);
  const duration = Math.round(Number(duration_ms));
  const times = [started_at, ended_at].map((time) => Date.parse(String(time)));
  if (!(duration > 0) || !times.every(Number.isFinite)) {
    return refuse(c, 400, 'Durée de lecture invalide.');
  }
  const ended = new Date(times[1]!).toISOString();
  // A phone that has lost the answer sends the session again.
  const isKnown = store.readingSessions.some(
    ({ memberId, ended_at: at }) => memberId === member.id && at === ended,
  );
  if (!isKnown) {
    store.readingSessions.push({
      memberId: member.id,
      ended_at: ended,
      duration_ms: duration,
      pages: Math.max(0, Math.round(Number(pages)) || 0),
    });
  }
  return ok(c);
});

readingSessions.get('/reading-sessions/week', (c) => {
  const { store, member } = c.var;
  const today = calendarDay(Date.now());
  const weekday = (new Date(today).getUTCDay() + 6) % 7;
  const monday = new Date(Date.parse(today) - weekday * DAY).toISOString().slice(0, 10);
  const own = store.readingSessions.filter(
    ({ memberId, ended_at: at }) => memberId === member.id && calendarDay(at) >= monday,
  );
  return ok(c, {
    week_start: monday,
    total_ms: own.reduce((sum, session) => sum + session.duration_ms, 0),
    sessions_count: own.length,
  });
});

readingSessions.get('/reading-sessions/heatmap', (c) => {
  const { store, member } = c.var;
  const own = store.readingSessions.filter(({ memberId }) => memberId === member.id);
  const days = [...groupBy(own, ({ ended_at: at }) => calendarDay(at))].map(
    ([date, rows]): ReadingHeatmapDay => ({
      date,
      pages: rows.reduce((sum, { pages }) => sum + pages, 0),
      duration_ms: rows.reduce((sum, session) => sum + session.duration_ms, 0),
    }),
  );
  return ok(c, { days });
});

readingSessions.get('/streak', (c) => ok(c, streakOf(c.var.store, c.var.member.id)));

readingSessions.get('/activity-trend', (c) => {
  const { store, member } = c.var;
  const days = new Set(readingDays(store, member.id));
  const own = store.loans.filter((loan) => loan.borrowerId === member.id && tookPlace(loan));
  const dates = own.flatMap((loan) => [loan.created_at, loan.returned_at ?? []].flat());
  const reviews = store.reviews.filter(({ memberId }) => memberId === member.id);
  const actions = [...dates, ...reviews.map((review) => review.created_at)].map(calendarDay);
  const points = Array.from({ length: WEEK }, (_, index): ActivityTrendPoint => {
    const date = calendarDay(Date.now() - (WEEK - 1 - index) * DAY);
    const done = actions.filter((day) => day === date).length;
    return {
      date,
      total: done + Number(days.has(date)),
      label: SHORT_DAYS[new Date(date).getUTCDay()],
    };
  });
  return ok(c, points);
});

readingSessions.get('/activity-summary', (c) => {
  const { store, member } = c.var;
  // The same seven days as in the trend above.
  const start = new Date(startOfDay(Date.now()) - (WEEK - 1) * DAY).toISOString();
  return ok(c, {
    booksBorrowed: store.loans.filter(
      (loan) => loan.borrowerId === member.id && tookPlace(loan) && loan.created_at >= start,
    ).length,
    reviewsPublished: store.reviews.filter(
      ({ memberId, created_at: at }) => memberId === member.id && at >= start,
    ).length,
    badgesUnlocked: badgesOf(store, member).filter(({ since: at }) => at && at >= start).length,
  });
});

readingSessions.get('/stats-delta', (c) => {
  const { store, member } = c.var;
  const month = since(MONTH);
  const added = (times: string[]) => times.filter((at) => at >= month).length;
  const loans = store.loans.filter((loan) => loan.borrowerId === member.id && tookPlace(loan));
  const isOwn = (place: { type: string; id?: number }) =>
    place.type === 'member' && place.id === member.id;
  const moves = store.moves.filter(({ created_at: at }) => at >= month);
  return ok(c, {
    books:
      moves.filter(({ to }) => isOwn(to)).length - moves.filter(({ from }) => isOwn(from)).length,
    borrows: added(loans.map((loan) => loan.created_at)),
    reviews: added(
      store.reviews.filter(({ memberId }) => memberId === member.id).map((row) => row.created_at),
    ),
  });
});
