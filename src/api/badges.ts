import { api } from './client/api';

export interface BadgeCatalogEntry {
  badge_key: string;
  name: string;
  description?: string | null;
  icon?: string | null;
  rarity?: 'common' | 'uncommon' | 'rare' | 'epic' | 'legendary' | (string & {}) | null;
  xp_reward?: number;
}

export interface BadgeSummary {
  unlocked?: BadgeCatalogEntry[];
  locked?: BadgeCatalogEntry[];
  count_unlocked?: number;
  count_total?: number;
  total_xp?: number;
  badge_xp?: number | null;
  /** From reviews, loans and the like. */
  direct_xp?: number | null;
}

export const badges = {
  mine: () => api.get<BadgeSummary>('/api/users/me/badges'),
};
