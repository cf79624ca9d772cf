import { api } from './client/api';

/** A badge that members can earn. */
export interface BadgeCatalogEntry {
  badge_key: string;
  name: string;
  description?: string | null;
  /** An icon's name. */
  icon?: string | null;
  rarity?: 'common' | 'uncommon' | 'rare' | 'epic' | 'legendary' | (string & {}) | null;
  xp_reward?: number;
}

/** The member's badges and experience. */
export interface BadgeSummary {
  unlocked?: BadgeCatalogEntry[];
  locked?: BadgeCatalogEntry[];
  count_unlocked?: number;
  count_total?: number;
  total_xp?: number;
  /** The part that came with badges. */
  badge_xp?: number | null;
  /** The part that came with reviews, loans and the like. */
  direct_xp?: number | null;
}

export const badges = {
  mine: () => api.get<BadgeSummary>('/api/users/me/badges'),
};
