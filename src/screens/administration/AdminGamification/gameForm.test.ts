import { groupXpRulesByCategory, keyRefusal } from './entryRules';
import { gameOf, gameRefusal, gameValues, rewardsOf } from './gameForm';

const values = { ...gameValues(null), code: 'ete-10', title: 'Été' };

test('what is typed becomes what the service keeps', () => {
  expect(gameOf({ ...values, code: ' Summer-10 ', target: '', unit: ' ' })).toMatchObject({
    code: 'summer-10',
    target: 1,
    unit: 'unités',
  });
  expect(gameOf({ ...values, target: '007' })).toMatchObject({ target: 7 });
  expect(gameRefusal(gameOf(values))).toBeNull();
  expect(gameRefusal(gameOf({ ...values, code: 'summer_10' }))).toMatch(/^Code : /);
  expect(gameRefusal(gameOf({ ...values, title: ' ' }))).toBe('Code et titre sont obligatoires');
  expect(keyRefusal('reader 5', 'Nom', '')).toMatch(/^Clé : /);
});

test('rewards without a badge or points are left out, and the others numbered anew', () => {
  const rows = [
    { badge: ' ', xp: '' },
    { badge: ' sun ', xp: '' },
    { badge: '', xp: '010' },
  ];
  expect(rewardsOf(rows)).toEqual([
    { badge_key: 'sun', xp_points: 0, sort_order: 0 },
    { badge_key: null, xp_points: 10, sort_order: 1 },
  ]);
});

test('a rule outside the categories is a general one', () => {
  const rules = ['social', 'none', undefined].map((category, index) => ({
    rule_key: String(index),
    name: '',
    xp_points: 0,
    category,
  }));
  expect(
    groupXpRulesByCategory(rules).map((group) => [group.category, group.rules.length]),
  ).toEqual([
    ['social', 1],
    ['general', 2],
  ]);
});
