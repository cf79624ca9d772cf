import type { GameDefinition } from '../../src/api/rewards';
import { calendarDay } from '../../src/utils/dates';
import { tookPlace } from '../books/catalogue';
import { named } from '../http';
import { readBooks } from '../reading/readBooks';
import { streakOf } from '../reading/readingDays';
import type { Store } from '../store';

const readSince = (store: Store, id: number, since: string) =>
  readBooks(store, id).filter(({ returned_at: at }) => at >= since);

/** How to count a member's progress since a moment, by the challenge's `progress_type`. */
const PROGRESS: Record<string, (store: Store, memberId: number, since: string) => number> = {
  summer: (store, id, since) => readSince(store, id, since).length,
  malagasy: (store, id, since) =>
    readSince(store, id, since).filter(({ title }) => title.language === 'Malgache').length,
  streak: (store, id) => streakOf(store, id).current_streak_days,
  count_borrows: (store, id, since) =>
    store.loans.filter(
      (loan) => loan.borrowerId === id && tookPlace(loan) && loan.created_at >= since,
    ).length,
  count_reviews: (store, id, since) =>
    store.reviews.filter(({ memberId, created_at: at }) => memberId === id && at >= since).length,
};

export const published = (store: Store) => store.games.filter((game) => !!game.is_published);

/** A challenge that is not completed by the end of a month begins again. */
const startOfMonth = () =>
  new Date(`${calendarDay(Date.now()).slice(0, 7)}-01T00:00:00+03:00`).toISOString();

/**
 * A member's progress in a challenge. This also gives the rewards when the target is reached. They stay
 * even if the challenge is changed or deleted later.
 */
export function challengeProgress(store: Store, memberId: number, game: GameDefinition) {
  const joined = store.joinedChallenges.find(
    (row) => row.memberId === memberId && row.code === game.code,
  );
  const target = game.target ?? 1;
  const count = named(PROGRESS, game.progress_type);
  const [, since = ''] = [joined?.joined_at ?? '', startOfMonth()].sort();
  const progress = (joined && count?.(store, memberId, since)) ?? 0;
  if (joined && !joined.completed_at && progress >= target) {
    const now = new Date().toISOString();
    joined.completed_at = now;
    for (const { badge_key, xp_points } of store.gameRewards.get(game.code) ?? []) {
      store.awards.push({ memberId, badge_key, xp_points, awarded_at: now });
    }
  }
  return { joined, target, progress: joined?.completed_at ? target : progress };
}
