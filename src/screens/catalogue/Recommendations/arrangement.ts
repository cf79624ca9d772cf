import type { Recommendation } from '../../../api/recommendations';
import type { StrategyFilter } from '../../../utils/recommendationStrategies';

export type RecommendationSort = 'score' | 'recent' | 'author';

export const SORT_OPTIONS: { key: RecommendationSort; label: string; icon: string }[] = [
  { key: 'score', label: 'Pertinence', icon: 'sparkles' },
  { key: 'recent', label: 'Plus récents', icon: 'clock' },
  { key: 'author', label: 'Auteur (A-Z)', icon: 'user' },
];

const french = new Intl.Collator('fr');
const score = (row: Recommendation) => row.score ?? 0;
const madeAt = (row: Recommendation) => Date.parse(row.created_at ?? '') || 0;

const orders: Record<RecommendationSort, (a: Recommendation, b: Recommendation) => number> = {
  score: (a, b) => score(b) - score(a),
  recent: (a, b) => madeAt(b) - madeAt(a),
  author: (a, b) => french.compare(a.author ?? '', b.author ?? ''),
};

/** Rows that are equal in the chosen order stay as the service has sent them. */
export function arranged(
  rows: Recommendation[],
  filter: StrategyFilter,
  sort: RecommendationSort,
): Recommendation[] {
  return rows.filter(({ strategy }) => filter === 'all' || strategy === filter).sort(orders[sort]);
}
