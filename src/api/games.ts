import type { Flag } from './auth';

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
