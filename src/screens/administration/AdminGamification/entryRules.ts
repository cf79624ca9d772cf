import type { BadgeCatalogEntry } from '../../../api/badges';
import type { XpRule } from '../../../api/rewards';
import type { Tone } from '../../../theme/tones';

export const keyOf = (typed: string) => typed.trim().toLowerCase();

export function keyRefusal(key: string, name: string, missing: string): string | null {
  if (!key || !name) return missing;
  if (/^[a-z0-9_-]+$/.test(key)) return null;
  return 'Clé : minuscules, chiffres, tirets et underscores uniquement';
}

export const numberOf = (typed: string) => parseInt(typed, 10) || 0;

/** `value` when it is one of `values`, else the first of them: the service may know more. */
export const oneOf = <Value extends string>(values: readonly Value[], value: unknown): Value =>
  values.find((known) => known === value) ?? values[0]!;

export const BADGE_RARITIES = ['common', 'uncommon', 'rare', 'epic', 'legendary'] as const;

const RARITY_TONES = new Map<string, Tone>([
  ['uncommon', 'success'],
  ['rare', 'info'],
  ['epic', 'gold'],
  ['legendary', 'warning'],
]);
export const rarityTone = ({ rarity }: Pick<BadgeCatalogEntry, 'rarity'>): Tone =>
  RARITY_TONES.get(rarity ?? '') ?? 'neutral';

export const XP_RULE_CATEGORIES = ['reading', 'social', 'contribution', 'general'] as const;

export const categoryOf = ({ category }: XpRule) =>
  XP_RULE_CATEGORIES.find((known) => known === category) ?? 'general';

export function groupXpRulesByCategory(rules: XpRule[]) {
  return XP_RULE_CATEGORIES.map((category) => ({
    category,
    rules: rules.filter((rule) => categoryOf(rule) === category),
  })).filter((group) => group.rules.length > 0);
}
