import type { BadgeCatalogEntry } from '../../../api/badges';
import type { XpRule } from '../../../api/rewards';
import type { Tone } from '../../../theme/tones';

/** A key as it is stored: nobody remembers capitals. */
export const keyOf = (typed: string) => typed.trim().toLowerCase();

/** Why a record cannot be saved under this key and name. */
export function keyRefusal(key: string, name: string, missing: string): string | null {
  if (!key || !name) return missing;
  if (/^[a-z0-9_-]+$/.test(key)) return null;
  return 'Clé : minuscules, chiffres, tirets et underscores uniquement';
}

/** An empty field counts 0. */
export const numberOf = (typed: string) => parseInt(typed, 10) || 0;

/** What is known of a list, or the first of it. */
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

/** The rules by category, in the order of the categories; whatever is in none of them is general. */
export function groupXpRulesByCategory(rules: XpRule[]) {
  const categoryOf = ({ category }: XpRule) =>
    XP_RULE_CATEGORIES.find((known) => known === category) ?? 'general';
  return XP_RULE_CATEGORIES.map((category) => ({
    category,
    rules: rules.filter((rule) => categoryOf(rule) === category),
  })).filter((group) => group.rules.length > 0);
}
