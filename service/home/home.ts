import { Hono } from 'hono';

import type { Recommendation } from '../../src/api/recommendations';
import { keptCopies, tookPlace } from '../books/catalogue';
import { daysAgo } from '../demoValues';
import { type Env, ok, pageOf } from '../http';
import type { Account } from '../members/members';
import { membersOnly } from '../signedIn';
import type { Store, Subject } from '../store';
import { friendsOf } from './friendsOf';
import { type Goal, type JoinedChallenge, readingLife } from './readingLife';
import { recommend } from './recommend';
import { social } from './social';

/** A day, written as a date, on which a member read. */
interface ReadingDay {
  memberId: number;
  day: string;
}

const DAY = 24 * 3600 * 1000;

/** Runs of days, written as dates, on which a member read. Yesterday's run still lasts today. */
function streak(days: string[], now = Date.now()) {
  const numbers = [...new Set(days)].map((day) => Date.parse(day) / DAY).sort((a, b) => a - b);
  let run = 0;
  let longest = 0;
  numbers.forEach((day, index) => {
    run = day === (numbers[index - 1] ?? NaN) + 1 ? run + 1 : 1;
    longest = Math.max(longest, run);
  });
  const isActive = (numbers.at(-1) ?? -Infinity) >= Math.floor(now / DAY) - 1;
  return {
    current_streak_days: isActive ? run : 0,
    longest_streak_days: longest,
    is_active: isActive,
  };
}

/** Days ago: the run that lasts, and an older and longer one. */
const RUNS: [from: number, to: number][] = [
  [0, 6],
  [30, 59],
];

const seedReadingDays = (): ReadingDay[] =>
  RUNS.flatMap(([from, to]) =>
    Array.from({ length: to - from + 1 }, (_, n) => ({
      memberId: 1,
      day: daysAgo(from + n).slice(0, 10),
    })),
  );

/** What friends borrowed and gave back, the latest first. */
function activityOf(store: Store, friends: Account[]) {
  const copies = new Map(keptCopies(store).map((copy) => [copy.id, copy]));
  return store.loans
    .filter(tookPlace)
    .flatMap((loan) => {
      const friend = friends.find(({ id }) => id === loan.borrowerId);
      const title = copies.get(loan.copyId)?.title;
      if (!friend || !title) return [];
      const isOver = loan.status === 'returned';
      return {
        uuid: loan.uuid,
        type: isOver ? 'book_returned' : 'book_borrowed',
        title: `${friend.name} ${isOver ? 'a rendu' : 'lit'} « ${title.title} »`,
        actor_uuid: friend.uuid,
        actor_name: friend.name,
        actor_avatar_url: friend.avatar_url ?? null,
        ref_type: 'books',
        ref_uuid: title.uuid,
        book_cover_url: title.cover_url,
        created_at: loan.returned_at ?? loan.created_at,
      };
    })
    .sort((a, b) => b.created_at.localeCompare(a.created_at));
}

/** What the home tab tells a member of reading, the own and that of friends. */
const routes = new Hono<Env>();

// Worked out anew each time, so `refresh` has nothing to add.
routes.get('/recommendations', membersOnly, (c) =>
  ok<Recommendation[]>(c, recommend(c.var.store, c.var.member)),
);

routes.get('/feed', membersOnly, (c) => {
  const { store, member } = c.var;
  return ok(c, pageOf(c, activityOf(store, friendsOf(store, member))).rows);
});

routes.get('/streak', membersOnly, (c) => {
  const { store, member } = c.var;
  const own = store.readingDays.filter(({ memberId }) => memberId === member.id);
  return ok(c, streak(own.map(({ day }) => day)));
});

interface HomeTables {
  readingDays: ReadingDay[];
  readingGoals: Goal[];
  joinedChallenges: JoinedChallenge[];
  followedAuthors: { memberId: number; author: string }[];
}

/** The first member has two days left for one challenge, and has just met another. */
const seedChallenges = (): JoinedChallenge[] =>
  ['summer-10', 'first-book'].map((challengeId) => ({
    memberId: 1,
    challengeId,
    joined_at: daysAgo(90),
    isCelebrated: false,
  }));

export const home: Subject<HomeTables> = {
  seed: () => ({
    readingDays: seedReadingDays(),
    // Four books are read: the next one is a milestone.
    readingGoals: [{ memberId: 1, target: 12, set_at: daysAgo(56) }],
    joinedChallenges: seedChallenges(),
    followedAuthors: [],
  }),
  routes: [
    ['/api/users/me', routes],
    ['/api/users/me', readingLife],
    ['/api/social', social],
  ],
};
