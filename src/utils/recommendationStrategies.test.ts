/*
 * Checks that an unknown strategy gets the fallback badge and no explanation, even "toString", a
 * name that plain objects inherit.
 */
import { getStrategyExplainer, resolveStrategyBadge } from './recommendationStrategies';

test.each([
  ['same_author', 'Même auteur', 'Même auteur'],
  ['Same_author', 'Pour vous', undefined],
  ['toString', 'Pour vous', undefined],
  ['all', 'Pour vous', undefined],
  [undefined, 'Pour vous', undefined],
])('%s is "%s"', (strategy, badge, explained) => {
  expect(resolveStrategyBadge(strategy).label).toBe(badge);
  expect(getStrategyExplainer(strategy)?.label).toBe(explained);
});
