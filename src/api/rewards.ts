import type { BadgeCatalogEntry } from './badges';
import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path } from './client/path';
import { hasValues, saysNow } from './client/proofs';
import { readInList, saveOver, type Edit } from './client/saveOver';

/** A challenge of the association's, as administrators define it. */
export interface GameDefinition {
  code: string;
  title: string;
  description?: string | null;
  game_type?: string | null;
  progress_type?: string | null;
  icon_name?: string | null;
  target?: number | null;
  unit?: string | null;
  reward_label?: string | null;
  is_published?: Flag;
}

export interface GameReward {
  badge_key: string | null;
  xp_points: number;
  sort_order: number;
}

export interface XpRule {
  rule_key: string;
  name: string;
  description?: string | null;
  xp_points: number;
  source_type?: string | null;
  category?: string | null;
  is_active?: Flag;
}

const GAMES = '/api/games/admin';

/** After a change, its tab for administrators loads again, and every page for members that shows challenges. */
const changeGames = changing('challenges games');
const changeBadges = changing('challenges badges');
const changeRules = changing('challenges xpRules');

export const rewards = {
  list: () => api.get<GameDefinition[]>(`${GAMES}/all`),
  create: (game: GameDefinition) =>
    changeGames.post(GAMES, game, {
      proof: saysNow(rewards.list, (games) => games.some((each) => hasValues(each, game))),
    }),
  update: (code: string, edit: Edit<GameDefinition, GameDefinition>) =>
    saveOver(
      readInList(rewards.list, (game) => game.code === code),
      edit,
      (game) => changeGames.patch(path`/api/games/admin/${code}`, game),
    ),
  publish: (code: string, isPublished: boolean) =>
    changeGames.patch(path`/api/games/admin/${code}/publish`, { isPublished }),
  remove: (code: string) => changeGames.delete(path`/api/games/admin/${code}`),
  rewards: (code: string) => api.list<GameReward>(path`/api/games/admin/${code}/rewards`),
  saveRewards: (code: string, wanted: GameReward[]) =>
    changeGames.put(path`/api/games/admin/${code}/rewards`, { rewards: wanted }),

  badges: () => api.get<BadgeCatalogEntry[]>(`${GAMES}/badges`),
  createBadge: (badge: BadgeCatalogEntry) => changeBadges.post(`${GAMES}/badges`, badge),
  updateBadge: (key: string, edit: Edit<BadgeCatalogEntry, Omit<BadgeCatalogEntry, 'badge_key'>>) =>
    saveOver(
      readInList(rewards.badges, (badge) => badge.badge_key === key),
      edit,
      (badge) => changeBadges.patch(path`/api/games/admin/badges/${key}`, badge),
    ),
  removeBadge: (key: string) => changeBadges.delete(path`/api/games/admin/badges/${key}`),

  xpRules: () => api.list<XpRule>(`${GAMES}/xp-rules`),
  createXpRule: (rule: XpRule) => changeRules.post(`${GAMES}/xp-rules`, rule),
  updateXpRule: (key: string, edit: Edit<XpRule, Omit<XpRule, 'rule_key'>>) =>
    saveOver(
      readInList(rewards.xpRules, (rule) => rule.rule_key === key),
      edit,
      (rule) => changeRules.patch(path`/api/games/admin/xp-rules/${key}`, rule),
    ),
  switchXpRule: (key: string, is_active: boolean) =>
    changeRules.patch(path`/api/games/admin/xp-rules/${key}`, { is_active }),
  removeXpRule: (key: string) => changeRules.delete(path`/api/games/admin/xp-rules/${key}`),

  settings: () => api.get<{ xp_per_review?: number | null }>(`${GAMES}/settings`),
  saveXpPerReview: (xp_per_review: number) =>
    changing('challenges settings').patch(`${GAMES}/settings`, { xp_per_review }),
};
