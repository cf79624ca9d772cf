import { Hono } from 'hono';

import type { ReadingGoal } from '../../src/api/reading';
import { calendarDay } from '../../src/utils/dates';
import { DAY } from '../../src/utils/durations';
import { ok, readBody, refuse } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { booksOfYear } from './readBooks';
import { yearOf } from './readingDays';

const YEAR = 365;
const MOST_BOOKS = 365;

export function goalOf(store: Store, memberId: number, year: number): ReadingGoal {
  const goal = store.readingGoals.find((row) => row.memberId === memberId && row.year === year);
  const target = goal?.target ?? 0;
  const read = booksOfYear(store, memberId, year).length;
  // Today counts as a whole day, as it does on the app's page for the goal.
  const days = (Date.parse(calendarDay(Date.now())) - Date.UTC(year, 0, 0)) / DAY;
  const projected = Math.round((read / Math.min(YEAR, Math.max(1, days))) * YEAR);
  return {
    year,
    target_books: target,
    books_read: read,
    progress_pct: target && Math.round((100 * read) / target),
    on_track: projected >= target,
    projected_total: projected,
  };
}

export const goals = new Hono<MemberEnv>();
goals.use(membersOnly);

goals.get('/', (c) => ok(c, goalOf(c.var.store, c.var.member.id, yearOf(Date.now()))));

goals.post('/', async (c) => {
  const { store, member } = c.var;
  const body = await readBody(c);
  const target = Number(body.target_books);
  const year = Number(body.year ?? yearOf(Date.now()));
  if (!Number.isInteger(target) || target < 1 || target > MOST_BOOKS || !Number.isInteger(year)) {
    return refuse(c, 400, `Choisissez un objectif entre 1 et ${MOST_BOOKS} livres.`);
  }
  const others = store.readingGoals.filter(
    (row) => row.memberId !== member.id || row.year !== year,
  );
  store.readingGoals = [...others, { memberId: member.id, year, target }];
  return ok(c, goalOf(store, member.id, year));
});
