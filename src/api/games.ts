import type { Flag } from './auth';
import type { BadgeCatalogEntry } from './badges';
import { api, type ApiResponse, type RequestOptions } from './client';
import { makeOnce } from './makeOnce';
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
const touching = (what: 'games' | 'badges' | 'xpRules' | 'settings'): RequestOptions => ({
  touches: [`challenges ${what}`],
});
const GAME = touching('games');
const BADGE = touching('badges');
const RULE = touching('xpRules');
const once = (options: RequestOptions): RequestOptions => ({ ...options, retries: 0 });

/** After a lost answer: a second try would be told that the key is taken. */
const isListed = async <Row>(
  list: () => Promise<ApiResponse<Row[]>>,
  isIt: (row: Row) => boolean,
): Promise<ApiResponse | false> => !!(await list()).data?.some(isIt) && { success: true };

/** The games, badges and rules that administrators make. */
export const games = {
  list: () => api.get<GameDefinition[]>(`${GAMES}/all`),
  create: (game: GameDefinition) =>
    makeOnce(
      () => api.post(GAMES, game, once(GAME)),
      () => isListed(games.list, ({ code, title }) => code === game.code && title === game.title),
    ),
  update: (game: GameDefinition) => api.patch(path`/api/games/admin/${game.code}`, game, GAME),
  publish: (code: string, isPublished: boolean) =>
    api.patch(path`/api/games/admin/${code}/publish`, { isPublished }, GAME),
  remove: (code: string) => api.delete(path`/api/games/admin/${code}`, once(GAME)),
  rewards: (code: string) => api.get<GameReward[]>(path`/api/games/admin/${code}/rewards`),
  saveRewards: (code: string, rewards: GameReward[]) =>
    api.put(path`/api/games/admin/${code}/rewards`, { rewards }, GAME),

  badges: () => api.get<BadgeCatalogEntry[]>(`${GAMES}/badges`),
  createBadge: (badge: BadgeCatalogEntry) =>
    makeOnce(
      () => api.post(`${GAMES}/badges`, badge, once(BADGE)),
      () =>
        isListed(
          games.badges,
          ({ badge_key: key, name }) => key === badge.badge_key && name === badge.name,
        ),
    ),
  updateBadge: ({ badge_key: key, ...badge }: BadgeCatalogEntry) =>
    api.patch(path`/api/games/admin/badges/${key}`, badge, BADGE),
  removeBadge: (key: string) => api.delete(path`/api/games/admin/badges/${key}`, once(BADGE)),

  xpRules: () => api.get<XpRule[]>(`${GAMES}/xp-rules`),
  createXpRule: (rule: XpRule) =>
    makeOnce(
      () => api.post(`${GAMES}/xp-rules`, rule, once(RULE)),
      () =>
        isListed(games.xpRules, ({ rule_key: key, name }) => key === rule.rule_key && name === rule.name),
    ),
  updateXpRule: (key: string, changes: Partial<XpRule>) =>
    api.patch(path`/api/games/admin/xp-rules/${key}`, changes, RULE),
  removeXpRule: (key: string) => api.delete(path`/api/games/admin/xp-rules/${key}`, once(RULE)),

  settings: () => api.get<{ xp_per_review?: number | null }>(`${GAMES}/settings`),
  saveXpPerReview: (xp_per_review: number) =>
    api.patch(`${GAMES}/settings`, { xp_per_review }, touching('settings')),
};
