/*
 * Holds the French labels, icons and descriptions of the recommendation strategies. The filter
 * chips and the explanations copy label and icon from RECO_STRATEGY_BADGE, so a change there
 * reaches both. For a strategy that arrives as text, resolveStrategyBadge falls back to a general
 * badge, while getStrategyExplainer gives undefined.
 */
import type { Strategy } from '../api/recommendations';

interface StrategyBadge {
  icon: string;
  label: string;
  colorKey: 'info' | 'gold' | 'warning';
}

export interface StrategyExplainer extends StrategyBadge {
  key: Strategy;
  description: string;
}

export type StrategyFilter = 'all' | Strategy;

/**
 * The Record type demands a badge for each strategy. The two lists below have no such check, so a
 * new strategy must be added to them by hand.
 */
export const RECO_STRATEGY_BADGE: Record<Strategy, StrategyBadge> = {
  collaborative: { icon: 'users', label: 'Communauté', colorKey: 'info' },
  same_author: { icon: 'user', label: 'Même auteur', colorKey: 'gold' },
  cold_start: { icon: 'trending-up', label: 'Tendance', colorKey: 'warning' },
};

export const RECO_STRATEGY_FALLBACK: StrategyBadge = {
  icon: 'sparkles',
  label: 'Pour vous',
  colorKey: 'gold',
};

const chip = (key: Strategy) => {
  const { label, icon } = RECO_STRATEGY_BADGE[key];
  return { key, label, icon };
};

/**
 * "all" is a choice of the filter and no strategy, so its chip is written out instead of taken
 * from a badge.
 */
export const STRATEGY_FILTERS: { key: StrategyFilter; label: string; icon: string }[] = [
  { key: 'all', label: 'Tous', icon: 'sparkles' },
  chip('collaborative'),
  chip('same_author'),
  chip('cold_start'),
];

const explained = (key: Strategy, description: string): StrategyExplainer => ({
  key,
  ...RECO_STRATEGY_BADGE[key],
  description,
});

export const STRATEGY_EXPLAINER: StrategyExplainer[] = [
  explained(
    'collaborative',
    "Des membres qui lisent les mêmes livres que vous ont aussi emprunté ces titres. C'est la méthode la plus puissante — elle s'active à partir de 3 emprunts.",
  ),
  explained(
    'same_author',
    "Vous avez déjà lu un livre d'un auteur ? Voici d'autres de ses œuvres que vous n'avez pas encore empruntées.",
  ),
  explained(
    'cold_start',
    'Vous commencez tout juste ? On vous propose les livres les plus empruntés près de chez vous le temps de découvrir vos goûts.',
  ),
];

/**
 * Object.keys gives own keys only. With `in`, "toString" would pass and the lookup would return a
 * function instead of a badge.
 */
const isKnown = (strategy?: string | null): strategy is Strategy =>
  !!strategy && Object.keys(RECO_STRATEGY_BADGE).includes(strategy);

export const resolveStrategyBadge = (strategy?: string | null): StrategyBadge =>
  isKnown(strategy) ? RECO_STRATEGY_BADGE[strategy] : RECO_STRATEGY_FALLBACK;

export const getStrategyExplainer = (strategy?: string | null): StrategyExplainer | undefined =>
  STRATEGY_EXPLAINER.find(({ key }) => key === strategy);
