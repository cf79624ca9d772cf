/*
 * Reports a reader's yearly goal, last fourteen days and challenges, and lets them join challenges
 * and follow authors. Figures are counted from the store at each request instead of being kept as
 * totals. Goals and challenges share one count of books returned since a given moment. Reading the
 * challenges can also write: it marks a finished one as told.
 */
import { Hono } from 'hono';

import type { ActivityTrendPoint, ReadingGoal } from '../../src/api/activity';
import type { UserChallenge } from '../../src/api/readingChallenges';
import { ok, readTexts, refuse } from '../http';
import type { Account } from '../members/members';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';

const HOUR = 3600 * 1000;
const DAY = 24 * HOUR;
const TREND_DAYS = 14;

/** What a member has done with one of the association's challenges. */
export interface JoinedChallenge {
  memberId: number;
  challengeId: string;
  joined_at: string;
  /** The end was told to the member once. */
  isCelebrated: boolean;
}

/** How many books a member wants to read this year. */
export interface Goal {
  memberId: number;
  target: number;
  /** Books count from then on. */
  set_at: string;
}

/** The goal, the last days and the challenges of one reader. */
export const readingLife = new Hono<MemberEnv>();
readingLife.use(membersOnly);

/**
 * Dates are compared as ISO text, so a plain day sorts before the times within it and that day is
 * included. A missing return date becomes empty text, which comes before any date.
 */
const returnedSince = (store: Store, { id }: Account, since: string) =>
  store.loans.filter(
    ({ borrowerId, status, returned_at: at }) =>
      borrowerId === id && status === 'returned' && (at ?? '') >= since,
  );

readingLife.get('/goal', (c) => {
  const { store, member } = c.var;
  const now = new Date();
  const year = now.getFullYear();
  const goal = store.readingGoals.find(({ memberId }) => memberId === member.id);
  const target = goal?.target ?? 0;
  const read = returnedSince(store, member, goal?.set_at ?? `${year}-01-01`).length;
  // The part of the year gone by, counted from the first of January. Six books after 73 days give
  // 6 / 0.2, a projection of 30.
  const passed = (now.getTime() - Date.UTC(year, 0, 1)) / (365 * DAY);
  // At least one day is assumed to have passed, which prevents a division by zero at the start of
  // the year.
  const projected = Math.round(read / Math.max(passed, 1 / 365));
  return ok<ReadingGoal>(c, {
    year,
    target_books: target,
    books_read: read,
    progress_pct: target && Math.min(100, Math.round((100 * read) / target)),
    on_track: projected >= target,
    projected_total: projected,
  });
});

readingLife.get('/activity-trend', (c) => {
  const { store, member } = c.var;
  const days = store.readingDays.filter(({ memberId }) => memberId === member.id);
  const points = Array.from({ length: TREND_DAYS }, (_, index): ActivityTrendPoint => {
    // The oldest day comes first: index 0 is thirteen days ago and index 13 is today. Days are cut
    // from UTC times, and the same text then finds the returns.
    const date = new Date(Date.now() - (TREND_DAYS - 1 - index) * DAY).toISOString().slice(0, 10);
    const done = store.loans.filter(
      (loan) => loan.borrowerId === member.id && loan.returned_at?.startsWith(date),
    );
    // A day's total adds the books returned to the reading days recorded for that date.
    const total = done.length + days.filter(({ day }) => day === date).length;
    // The label is the day of the month: 2024-03-07 gives 07.
    return { date, total, label: date.slice(8) };
  });
  return ok(c, points);
});

interface Rule extends Omit<UserChallenge, 'progress' | 'joined' | 'endsAt' | 'justCompleted'> {
  /** In so many days from today. */
  endsIn: number;
  /** Whose books count: all of them, or those in one language. */
  language?: string;
}

const RULES: Rule[] = [
  {
    id: 'summer-10',
    title: 'Un été de lecture',
    description: 'Dix livres rendus avant la fin de la saison.',
    iconName: 'sun',
    target: 10,
    unit: 'livres',
    reward: 'Badge Soleil',
    rewards: [{ badgeKey: 'sun', badgeName: 'Soleil', badgeIcon: 'sun', rarity: 'rare' }],
    totalXp: 150,
    endsIn: 2,
  },
  {
    id: 'malagasy-3',
    title: 'Trois livres en malgache',
    description: 'Pour lire la langue du pays.',
    iconName: 'globe',
    target: 3,
    unit: 'livres',
    reward: 'Badge Racines',
    rewards: [{ badgeKey: 'roots', badgeName: 'Racines', rarity: 'epic' }],
    totalXp: 90,
    endsIn: 20,
    language: 'Malgache',
  },
  {
    id: 'first-book',
    title: 'Le premier pas',
    description: 'Rendez un premier livre.',
    iconName: 'award',
    target: 1,
    unit: 'livre',
    reward: 'Badge Départ',
    totalXp: 20,
    endsIn: 40,
  },
];

/**
 * Taking endsIn and language out of the rule keeps them out of the reply, since the rest is copied
 * into it.
 */
function challengeOf(store: Store, member: Account, { endsIn, language, ...rule }: Rule): UserChallenge {
  const joined = store.joinedChallenges.find(
    (row) => row.memberId === member.id && row.challengeId === rule.id,
  );
  const languages = new Map(store.titles.map((title) => [title.uuid, title.language]));
  const books = new Map(store.copies.map(({ id, bookUuid }) => [id, bookUuid]));
  // Books returned before joining do not count, and a member who has not joined has no progress.
  const counted = joined ? returnedSince(store, member, joined.joined_at) : [];
  // A loan leads to its copy, then to the title and its language. A rule without a language
  // accepts all the books.
  const progress = counted.filter(
    ({ copyId }) => !language || languages.get(books.get(copyId) ?? '') === language,
  ).length;
  const justCompleted = !!joined && !joined.isCelebrated && progress >= rule.target;
  // The flag is set after its old value was read, so this reply tells the end and later ones do
  // not.
  if (justCompleted) joined.isCelebrated = true;
  return {
    ...rule,
    progress,
    joined: !!joined,
    endsAt: new Date(Date.now() + endsIn * DAY - HOUR).toISOString(),
    justCompleted,
  };
}

readingLife.get('/challenges', (c) =>
  ok(c, RULES.map((rule) => challengeOf(c.var.store, c.var.member, rule))),
);

readingLife.post('/challenges/:id/join', (c) => {
  const { store, member } = c.var;
  const rule = RULES.find(({ id }) => id === c.req.param('id'));
  if (!rule) return refuse(c, 404, "Ce défi n'existe plus.");
  // A second row is refused, as the lookup by member and challenge expects one at most.
  if (challengeOf(store, member, rule).joined) {
    return refuse(c, 409, 'Vous participez déjà à ce défi.');
  }
  store.joinedChallenges.push({
    memberId: member.id,
    challengeId: rule.id,
    joined_at: new Date().toISOString(),
    isCelebrated: false,
  });
  return ok(c);
});

/**
 * The author's name must match exactly, including case.
 */
const isFollowed = (store: Store, { id }: Account, author: string) =>
  store.followedAuthors.some((row) => row.memberId === id && row.author === author);

readingLife.get('/followed-authors/check', (c) => {
  const { store, member } = c.var;
  return ok(c, { followed: isFollowed(store, member, c.req.query('author') ?? '') });
});

readingLife.post('/followed-authors', async (c) => {
  const { store, member } = c.var;
  const { author } = await readTexts(c, 'author');
  if (!author) return refuse(c, 400, 'Auteur manquant.');
  // Following again succeeds without adding a second row.
  if (!isFollowed(store, member, author)) {
    store.followedAuthors.push({ memberId: member.id, author });
  }
  return ok(c);
});

readingLife.delete('/followed-authors', async (c) => {
  const { store, member } = c.var;
  const { author } = await readTexts(c, 'author');
  // The other members' rows for the same author are kept.
  store.followedAuthors = store.followedAuthors.filter(
    (row) => row.memberId !== member.id || row.author !== author,
  );
  return ok(c);
});
