import type { BadgeCatalogEntry } from '../../src/api/badges';
import type { GameDefinition, GameReward, XpRule } from '../../src/api/rewards';
import { daysAgo } from '../demoValues';
import type { Subject } from '../store';
import { administration } from './administration';
import { badges } from './badges';
import { seedExperience } from './earn';
import { readingChallenges } from './readingChallenges';
import { seedBadges, seedGameRewards, seedGames, seedXpRules } from './seedRewards';

/** Experience or a badge that a member got. Badges for reaching a number are not stored: see `badgesOf`. */
export interface Award extends Pick<GameReward, 'badge_key' | 'xp_points'> {
  memberId: number;
  awarded_at: string;
  /** The loan or the review that earned it. */
  source?: string;
}

interface JoinedChallenge {
  memberId: number;
  code: string;
  joined_at: string;
  completed_at: string | null;
  /** The member has been told, once, that the challenge is completed. */
  isCelebrated: boolean;
}

interface RewardTables {
  badges: BadgeCatalogEntry[];
  awards: Award[];
  xpRules: XpRule[];
  xpPerReview: number;
  games: GameDefinition[];
  /** By the game's code. */
  gameRewards: Map<string, GameReward[]>;
  joinedChallenges: JoinedChallenge[];
}

/** Keys of badges, by account id. */
const AWARDS: Record<number, string[]> = {
  1: ['founder', 'pen_gold', 'critic'],
  4: ['pen_gold', 'critic'],
};

const seedAwards = (): Award[] => [
  ...Object.entries(AWARDS).flatMap(([id, keys]) =>
    keys.map((badge_key, index) => ({
      memberId: Number(id),
      badge_key,
      xp_points: 0,
      awarded_at: daysAgo(300 - 30 * index),
    })),
  ),
  { memberId: 1, badge_key: 'start', xp_points: 10, awarded_at: daysAgo(40) },
];

/** The first member has a challenge under way, and a completed one of which she has not been told. */
const seedJoined = (): JoinedChallenge[] =>
  [
    { code: 'summer-10', completed_at: null },
    { code: 'first-book', completed_at: daysAgo(40) },
  ].map((row) => ({ ...row, memberId: 1, joined_at: daysAgo(90), isCelebrated: false }));

export const rewards: Subject<RewardTables> = {
  seed: (store) => {
    const rules = { xpRules: seedXpRules(), xpPerReview: 5 };
    return {
      ...rules,
      badges: seedBadges(),
      awards: [...seedAwards(), ...seedExperience(store, rules)],
      games: seedGames(),
      gameRewards: seedGameRewards(),
      joinedChallenges: seedJoined(),
    };
  },
  routes: [
    ['/api/users/me/badges', badges],
    ['/api/users/me/challenges', readingChallenges],
    ['/api/games/admin', administration],
  ],
};
