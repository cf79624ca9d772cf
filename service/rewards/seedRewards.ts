/*
 * Supplies the badges, experience rules, games and rewards that a store starts with. The entries
 * refer to each other by key: rewards name a badge and belong to a game's code, and a game's
 * progress_type selects how it is counted. The functions build new objects at each call, so
 * changes in one store do not reach another.
 */
import type { BadgeCatalogEntry } from '../../src/api/badges';
import type { GameDefinition, GameReward, XpRule } from '../../src/api/rewards';

type Row = [
  key: string,
  name: string,
  description: string,
  icon: string,
  rarity: string,
  xp: number,
];

/**
 * The first eight keys also stand in `REACHED`, where a number unlocks them: renaming one here
 * alone would leave that badge without its count. The others depend on awards, such as "sun",
 * "roots" and "start" from the challenges below.
 */
const BADGES: Row[] = [
  ['first_borrow', 'Premier emprunt', 'Emprunter un premier livre.', 'book-open', 'common', 10],
  ['reader_10', 'Lecteur régulier', 'Emprunter dix livres.', 'book-open', 'uncommon', 50],
  ['reader_50', 'Grand lecteur', 'Emprunter cinquante livres.', 'trophy', 'epic', 200],
  ['streak_7', 'Une semaine de lecture', 'Lire sept jours de suite.', 'flame', 'uncommon', 40],
  ['streak_30', 'Un mois de lecture', 'Lire trente jours de suite.', 'flame', 'rare', 120],
  ['streak_100', 'Cent jours de lecture', 'Lire cent jours de suite.', 'flame', 'legendary', 500],
  ['reviewer_5', 'Plume active', 'Publier cinq revues.', 'star', 'rare', 60],
  [
    'reader_of_year_100',
    'Lecteur de l’année',
    'Lire cent livres en un an.',
    'sun',
    'legendary',
    500,
  ],
  ['sun', 'Soleil', 'Relever le défi de l’été.', 'sun', 'rare', 100],
  ['roots', 'Racines', 'Lire trois livres en malgache.', 'globe', 'epic', 90],
  ['start', 'Départ', 'Faire le premier pas.', 'zap', 'common', 10],
  // The app does not know this rarity.
  ['founder', 'Des débuts', 'Être là depuis la première année.', 'heart', 'unique', 119],
  ['pen_gold', 'Plume d’or', 'Des revues que l’on attend.', 'award', 'legendary', 300],
  ['critic', 'Critique assidu', 'Des avis qui aident à choisir.', 'star', 'epic', 100],
];

export const seedBadges = (): BadgeCatalogEntry[] =>
  BADGES.map(([badge_key, name, description, icon, rarity, xp_reward]) => ({
    badge_key,
    name,
    description,
    icon,
    rarity,
    xp_reward,
  }));

/**
 * Only "borrow" adds experience at first: "share" is switched off and "welcome" is worth 0 points.
 */
export const seedXpRules = (): XpRule[] => [
  {
    rule_key: 'borrow',
    name: 'Emprunt',
    description: 'Pour chaque livre emprunté.',
    xp_points: 5,
    source_type: 'borrow',
    category: 'reading',
    is_active: 1,
  },
  {
    rule_key: 'share',
    name: 'Partage du profil',
    description: '',
    xp_points: 2,
    source_type: 'share',
    category: 'social',
    is_active: 0,
  },
  { rule_key: 'welcome', name: 'Bienvenue', xp_points: 0, source_type: '', is_active: 1 },
];

/**
 * Members see the first three. The quiz is unpublished, and its progress_type "manual" has no
 * counting function, so its progress would stay at 0.
 */
export const seedGames = (): GameDefinition[] => [
  {
    code: 'summer-10',
    title: 'Un été de lecture',
    description: 'Dix livres rendus en un mois.',
    game_type: 'challenge',
    progress_type: 'summer',
    icon_name: 'sun',
    target: 10,
    unit: 'livres',
    reward_label: 'Badge Soleil',
    is_published: 1,
  },
  {
    code: 'malagasy-3',
    title: 'Trois livres en malgache',
    description: 'Pour lire la langue du pays.',
    game_type: 'challenge',
    progress_type: 'malagasy',
    icon_name: 'globe',
    target: 3,
    unit: 'livres',
    reward_label: 'Badge Racines',
    is_published: 1,
  },
  {
    code: 'first-book',
    title: 'Le premier pas',
    description: 'Empruntez un premier livre.',
    game_type: 'challenge',
    progress_type: 'count_borrows',
    icon_name: 'award',
    target: 1,
    unit: 'livre',
    reward_label: 'Badge Départ',
    is_published: 1,
  },
  {
    code: 'quiz-rentree',
    title: 'Le quiz de la rentrée',
    description: '',
    game_type: 'contest',
    progress_type: 'manual',
    icon_name: 'star',
    target: 1,
    unit: 'unités',
    reward_label: '',
    is_published: 0,
  },
];

/**
 * A null key makes a reward of experience alone. The place needs to be given only from the second
 * reward on.
 */
const reward = (badge_key: string | null, xp_points: number, sort_order = 0): GameReward => ({
  badge_key,
  xp_points,
  sort_order,
});

/**
 * Completing "summer-10" adds two awards, one of 50 with the badge and one of 100 without. The
 * reward of "malagasy-3" carries 0, yet its badge still brings the 90 of the catalogue. The quiz
 * has no entry, which readers take as an empty list.
 */
export const seedGameRewards = () =>
  new Map([
    ['summer-10', [reward('sun', 50), reward(null, 100, 1)]],
    ['malagasy-3', [reward('roots', 0)]],
    ['first-book', [reward('start', 10)]],
  ]);
