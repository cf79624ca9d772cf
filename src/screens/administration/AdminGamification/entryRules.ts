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

/** The key that a form shows as chosen. One that is not offered stays stored until another is pressed. */
export const oneOf = <Key extends string>(
  offered: readonly Key[],
  key: string,
  usual: Key = offered[0]!,
): Key => offered.find((known) => known === key) ?? usual;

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

const categoryOf = ({ category }: XpRule) =>
  XP_RULE_CATEGORIES.find((known) => known === category) ?? 'general';

export function groupXpRulesByCategory(rules: XpRule[]) {
  return XP_RULE_CATEGORIES.map((category) => ({
    category,
    rules: rules.filter((rule) => categoryOf(rule) === category),
  })).filter((group) => group.rules.length > 0);
}
