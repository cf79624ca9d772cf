import { Hono } from 'hono';

import type { MonthlyCount, YearRecap } from '../../src/api/reading';
import { calendarDay } from '../../src/utils/dates';
import { groupBy } from '../groupBy';
import { ok, refuse } from '../http';
import type { Account } from '../members/members';
import { badgesOf } from '../rewards/badgeStates';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { goalOf } from './goals';
import { booksOfYear } from './readBooks';
import { readingDays, runs, yearOf } from './readingDays';

const byFrequency = (values: (string | null)[]) =>
  [
    ...groupBy(
      values.filter((value) => value !== null),
      (value) => value,
    ),
  ]
    .map(([name, rows]) => ({ name, count: rows.length }))
    .sort((a, b) => b.count - a.count);

const monthOf = (time: string) => Number(calendarDay(time).slice(5, 7));

function recapOf(store: Store, member: Account, year: number): YearRecap {
  const closed = store.pastRecaps.find((row) => row.memberId === member.id && row.year === year);
  if (closed) return closed.recap;
  const books = booksOfYear(store, member.id, year);
  const months = Array.from({ length: 12 }, (_, index): MonthlyCount => ({
    month: index + 1,
    count: books.filter(({ returned_at: at }) => monthOf(at) === index + 1).length,
  }));
  const best = months.reduce((most, month) => (month.count > most.count ? month : most));
  const [author] = byFrequency(books.map(({ title }) => title.author));
  const earned = badgesOf(store, member).filter(({ since }) => since && yearOf(since) === year);
  const ratings = store.reviews.flatMap(({ memberId, rating, created_at: at }) =>
    memberId === member.id && rating && yearOf(at) === year ? [rating] : [],
  );
  const sum = ratings.reduce((total, rating) => total + rating, 0);
  const [first] = books;
  const last = books.at(-1);
  return {
    year,
    total_books: books.length,
    top_genres: byFrequency(books.map(({ title }) => title.genre)).map(({ name, count }) => ({
      genre: name,
      count,
    })),
    top_author: author ?? null,
    most_active_month: best.count > 0 ? best : null,
    monthly_counts: months,
    longest_streak: Math.max(
      0,
      ...runs(readingDays(store, member.id).filter((day) => Number(day.slice(0, 4)) === year)),
    ),
    badges_unlocked: earned.map(({ badge }) => ({ name: badge.name })),
    total_xp_earned: earned.reduce((total, { badge }) => total + (badge.xp_reward ?? 0), 0),
    avg_rating_given: ratings.length > 0 ? Math.round((10 * sum) / ratings.length) / 10 : null,
    first_book: first ? { title: first.title.title, author: first.title.author } : null,
    last_book: last ? { title: last.title.title } : null,
    goal_progress: goalOf(store, member.id, year),
  };
}

export const recap = new Hono<MemberEnv>();

recap.get('/:year', membersOnly, (c) => {
  const year = Number(c.req.param('year'));
  if (!Number.isInteger(year) || year < 2000 || year > yearOf(Date.now())) {
    return refuse(c, 404, "Il n'y a pas encore de récap pour cette année.");
  }
  return ok(c, recapOf(c.var.store, c.var.member, year));
});
