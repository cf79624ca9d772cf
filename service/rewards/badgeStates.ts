/*
 * Works out which badges a member has, since when, and how much experience that makes. A badge
 * comes either from a stored award or from a number reached in loans, reviews or reading days,
 * which is counted anew at each call. Asking also writes: challenges are checked first, and a
 * completed one adds its awards to the store.
 */
import type { BadgeCatalogEntry } from '../../src/api/badges';
import { tookPlace } from '../books/catalogue';
import { groupBy } from '../groupBy';
import { named } from '../http';
import type { Account } from '../members/members';
import { readBooks } from '../reading/readBooks';
import { readingDays, runs, yearOf } from '../reading/readingDays';
import type { Store } from '../store';
import { challengeProgress, published } from './challengeProgress';

const borrowed = (store: Store, id: number) =>
  store.loans
    .filter((loan) => loan.borrowerId === id && tookPlace(loan))
    .map((loan) => loan.created_at);
const reviewed = (store: Store, id: number) =>
  store.reviews.filter(({ memberId }) => memberId === id).map((review) => review.created_at);

/**
 * Sorts the times and takes the one at which the number was reached: for 10 loans that is index 9,
 * and with 9 loans there is nothing, hence null.
 */
const after =
  (count: number, timesOf: (store: Store, id: number) => string[]) =>
  (store: Store, id: number): string | null =>
    timesOf(store, id).sort()[count - 1] ?? null;

const runOf = (length: number) => (store: Store, id: number) => {
  const days = readingDays(store, id);
  // Takes the first day whose run equals the length, so a streak broken later still counts. When
  // there is none, indexOf gives -1, which holds no day.
  return days[runs(days).indexOf(length)] ?? null;
};

/** When a member had read `count` books within one year. The badge stays after the year's end. */
const inOneYear = (count: number) => (store: Store, id: number) => {
  // Books are grouped by the year of their return: 60 in one year and 40 in the next fill neither.
  const years = groupBy(readBooks(store, id), ({ returned_at: at }) => yearOf(at));
  const full = [...years.values()].find(({ length }) => length >= count);
  return full?.[count - 1]?.returned_at ?? null;
};

/** Badges that members get by reaching a number. Each function says when a member did, or null. */
const REACHED: Record<string, (store: Store, id: number) => string | null> = {
  first_borrow: after(1, borrowed),
  reader_10: after(10, borrowed),
  reader_50: after(50, borrowed),
  streak_7: runOf(7),
  streak_30: runOf(30),
  streak_100: runOf(100),
  reviewer_5: after(5, reviewed),
  reader_of_year_100: inOneYear(100),
};

interface BadgeState {
  badge: BadgeCatalogEntry;
  /** Null while the member does not have it. */
  since: string | null;
}

/** A member's awards, after checking for challenges that were completed just now. */
function awardsOf(store: Store, id: number) {
  // Must come before the filter, because it may replace nothing but can push new awards that
  // belong in the result.
  for (const game of published(store)) challengeProgress(store, id, game);
  return store.awards.filter(({ memberId }) => memberId === id);
}

export function badgesOf(store: Store, { id }: Account): BadgeState[] {
  const since = new Map(
    awardsOf(store, id).map(({ badge_key: key, awarded_at: at }) => [key, at] as const),
  );
  // A stored award takes precedence over a counted one. Awards whose key is not in the catalogue
  // do not show.
  return store.badges.map((badge) => ({
    badge,
    since: since.get(badge.badge_key) ?? named(REACHED, badge.badge_key)?.(store, id) ?? null,
  }));
}

export function experienceOf(store: Store, account: Account) {
  const { id } = account;
  // Uses the catalogue's present worth, so changing a badge's xp_reward changes the total of
  // members who have it.
  const ofBadges = badgesOf(store, account)
    .filter(({ since }) => since)
    .reduce((sum, { badge }) => sum + (badge.xp_reward ?? 0), 0);
  // Adds what awards carry themselves. The seeded "start" award gives 10 here and its badge
  // another 10 above.
  const direct = awardsOf(store, id).reduce((sum, { xp_points: points }) => sum + points, 0);
  return { badge_xp: ofBadges, direct_xp: direct, total_xp: ofBadges + direct };
}
