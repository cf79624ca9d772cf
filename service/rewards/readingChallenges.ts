/*
 * Shows a member the published challenges and lets them join one. Progress is worked out whenever
 * the list is read, and that reading is also what completes a challenge, gives its rewards and
 * reports the completion once. Joining only stores a participation, which later readings look up.
 */
import { Hono } from 'hono';

import type { UserChallenge } from '../../src/api/readingChallenges';
import type { GameDefinition } from '../../src/api/rewards';
import { MG_OFFSET } from '../../src/utils/dates';
import { ok, refuse } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { challengeProgress, published } from './challengeProgress';

/** The last second of the month in Madagascar. */
function endOfMonth(): Date {
  // Shifted by the offset, the UTC getters read the calendar of Madagascar. At 22:00 UTC on 31
  // January it is already February there.
  const there = new Date(Date.now() + MG_OFFSET);
  // The first of the next month, moved back to real time, less one second. In December the month
  // is 12, which Date.UTC turns into January of the next year.
  return new Date(Date.UTC(there.getUTCFullYear(), there.getUTCMonth() + 1, 1) - MG_OFFSET - 1000);
}

function challengeOf(store: Store, memberId: number, game: GameDefinition): UserChallenge {
  // Comes first because it may set completed_at on the participation, which the next lines read.
  const { joined, target, progress } = challengeProgress(store, memberId, game);
  const justCompleted = !!joined?.completed_at && !joined.isCelebrated;
  // `joined` is the stored row, so the mark lasts and the next reading no longer says
  // justCompleted.
  if (justCompleted) joined.isCelebrated = true;
  const rewards = store.gameRewards.get(game.code) ?? [];
  // Rewards without a badge fall out here, but their points still count in totalXp.
  const badges = rewards.flatMap(({ badge_key: key }) =>
    store.badges.filter(({ badge_key: known }) => known === key?.toLowerCase()),
  );
  // For the seeded "summer-10", totalXp is 50 + 100 from the rewards and 100 from the badge "sun",
  // so 250.
  return {
    id: game.code,
    title: game.title,
    description: game.description ?? undefined,
    icon_name: game.icon_name ?? undefined,
    progress,
    target,
    unit: game.unit ?? '',
    joined: !!joined,
    endsAt: endOfMonth().toISOString(),
    reward: game.reward_label ?? undefined,
    rewards: badges.map(({ badge_key, name, icon, rarity }) => ({
      badgeKey: badge_key,
      badgeName: name,
      badgeIcon: icon ?? undefined,
      rarity: rarity ?? undefined,
    })),
    totalXp:
      rewards.reduce((sum, { xp_points: points }) => sum + points, 0) +
      badges.reduce((sum, { xp_reward: points }) => sum + (points ?? 0), 0),
    justCompleted,
  };
}

export const readingChallenges = new Hono<MemberEnv>();
readingChallenges.use(membersOnly);

readingChallenges.get('/', (c) => {
  const { store, member } = c.var;
  return ok(
    c,
    published(store).map((game) => challengeOf(store, member.id, game)),
  );
});

readingChallenges.post('/:code/join', (c) => {
  const { store, member } = c.var;
  // An unpublished challenge is answered like one that does not exist.
  const game = published(store).find(({ code }) => code === c.req.param('code'));
  if (!game) return refuse(c, 404, "Ce défi n'existe plus.");
  const isJoined = store.joinedChallenges.some(
    ({ memberId, code }) => memberId === member.id && code === game.code,
  );
  // One participation per member and challenge: a second would restart nothing, as progress uses
  // the first row found.
  if (isJoined) return refuse(c, 409, 'Vous participez déjà à ce défi.');
  store.joinedChallenges.push({
    memberId: member.id,
    code: game.code,
    joined_at: new Date().toISOString(),
    completed_at: null,
    isCelebrated: false,
  });
  return ok(c);
});
