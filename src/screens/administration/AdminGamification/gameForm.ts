import type { GameDefinition, GameReward } from '../../../api/rewards';
import { keyOf, numberOf } from './entryRules';

export const GAME_TYPES = ['challenge', 'quiz', 'hunt', 'sprint', 'event'] as const;

export const PROGRESS_TYPES = [
  'summer',
  'streak',
  'malagasy',
  'count_borrows',
  'count_reviews',
  'manual',
] as const;
export const USUAL_PROGRESS = 'manual';

export const GAME_ICONS = [
  ...(['trophy', 'book-open', 'zap', 'globe', 'sun'] as const),
  ...(['award', 'flame', 'star', 'heart', 'target'] as const),
];

export interface GameOpening {
  game?: GameDefinition;
}

const UNIT = 'unités';

export function gameValues(opening: GameOpening | null) {
  const game = opening?.game;
  return {
    code: game?.code ?? '',
    title: game?.title ?? '',
    description: game?.description ?? '',
    type: game?.game_type || GAME_TYPES[0],
    progress: game?.progress_type || USUAL_PROGRESS,
    icon: game?.icon_name || GAME_ICONS[0]!,
    target: String(game?.target ?? 1),
    unit: game?.unit || UNIT,
    reward: game?.reward_label ?? '',
    isPublished: game ? !!game.is_published : true,
  };
}
type GameValues = ReturnType<typeof gameValues>;

export const gameOf = (values: GameValues): GameDefinition => ({
  code: keyOf(values.code),
  title: values.title.trim(),
  description: values.description.trim(),
  game_type: values.type,
  progress_type: values.progress,
  icon_name: values.icon,
  target: numberOf(values.target) || 1,
  unit: values.unit.trim() || UNIT,
  reward_label: values.reward.trim(),
  is_published: values.isPublished,
});

export function gameRefusal({ code, title }: GameDefinition): string | null {
  if (!code || !title) return 'Code et titre sont obligatoires';
  if (/^[a-z0-9-]+$/.test(code)) return null;
  return 'Code : minuscules, chiffres et tirets uniquement';
}

export interface RewardRow {
  badge: string;
  xp: string;
}

export const rowOfReward = ({ badge_key, xp_points }: GameReward): RewardRow => ({
  badge: badge_key ?? '',
  xp: String(xp_points ?? 0),
});

export const rewardsOf = (rows: RewardRow[]): GameReward[] =>
  rows
    .filter(({ badge, xp }) => badge.trim() !== '' || numberOf(xp) > 0)
    .map(({ badge, xp }, index) => ({
      badge_key: badge.trim() || null,
      xp_points: numberOf(xp),
      sort_order: index,
    }));
