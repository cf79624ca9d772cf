import type { Flag } from './auth';
import type { BadgeCatalogEntry } from './badges';
import { api, type RequestOptions } from './client';
import { path } from './path';

/** A challenge of the association's, as administrators define it. */
export interface GameDefinition {
  /** Its key, which never changes. */
  code: string;
  title: string;
  description?: string | null;
  game_type?: string | null;
  /** How the service counts a member's progress. */
  progress_type?: string | null;
  icon_name?: string | null;
  target?: number | null;
  unit?: string | null;
  reward_label?: string | null;
  is_published?: Flag;
}

/** What completing a challenge gives: a badge, experience, or both. */
export interface GameReward {
  badge_key: string | null;
  xp_points: number;
  sort_order: number;
}

/** The experience that an action of a member earns. */
export interface XpRule {
  rule_key: string;
  name: string;
  description?: string | null;
  xp_points: number;
  /** The action. */
  source_type?: string | null;
  category?: string | null;
  is_active?: Flag;
}

const GAMES = '/api/games/admin';
/** Members see it in their challenges, badges and experience. */
const CHANGED: RequestOptions = { touches: ['challenges'] };
const ONCE: RequestOptions = { ...CHANGED, retries: 0 };

/** The games, badges and rules that administrators make. */
export const games = {
  list: () => api.get<GameDefinition[]>(`${GAMES}/all`),
  create: (game: GameDefinition) => api.post(GAMES, game, ONCE),
  update: (game: GameDefinition) => api.patch(path`/api/games/admin/${game.code}`, game, CHANGED),
  publish: (code: string, isPublished: boolean) =>
    api.patch(path`/api/games/admin/${code}/publish`, { isPublished }, CHANGED),
  remove: (code: string) => api.delete(path`/api/games/admin/${code}`, ONCE),
  rewards: (code: string) => api.get<GameReward[]>(path`/api/games/admin/${code}/rewards`),
  saveRewards: (code: string, rewards: GameReward[]) =>
    api.put(path`/api/games/admin/${code}/rewards`, { rewards }, CHANGED),

  badges: () => api.get<BadgeCatalogEntry[]>(`${GAMES}/badges`),
  createBadge: (badge: BadgeCatalogEntry) => api.post(`${GAMES}/badges`, badge, ONCE),
  updateBadge: ({ badge_key: key, ...badge }: BadgeCatalogEntry) =>
    api.patch(path`/api/games/admin/badges/${key}`, badge, CHANGED),
  removeBadge: (key: string) => api.delete(path`/api/games/admin/badges/${key}`, ONCE),

  xpRules: () => api.get<XpRule[]>(`${GAMES}/xp-rules`),
  createXpRule: (rule: XpRule) => api.post(`${GAMES}/xp-rules`, rule, ONCE),
  updateXpRule: (key: string, changes: Partial<XpRule>) =>
    api.patch(path`/api/games/admin/xp-rules/${key}`, changes, CHANGED),
  removeXpRule: (key: string) => api.delete(path`/api/games/admin/xp-rules/${key}`, ONCE),

  settings: () => api.get<{ xp_per_review?: number | null }>(`${GAMES}/settings`),
  saveXpPerReview: (xp_per_review: number) =>
    api.patch(`${GAMES}/settings`, { xp_per_review }, CHANGED),
};
