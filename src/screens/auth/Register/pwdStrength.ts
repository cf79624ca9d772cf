import type { DimensionValue } from 'react-native';

import type { Palette } from '../../../theme/palettes';

const SIGNS = [/.{8}/s, /[A-Z]/, /[0-9]/, /[^A-Za-z0-9]/];

interface Strength {
  width: DimensionValue;
  label?: string;
  color: Exclude<keyof Palette, 'statusBar'>;
}

const LEVELS: Omit<Strength, 'width'>[] = [
  { color: 'textMuted' },
  { label: 'Faible', color: 'danger' },
  { label: 'Moyen', color: 'warning' },
  { label: 'Fort', color: 'goldLight' },
  { label: 'Très fort', color: 'success' },
];

/** Advice only: one point for each good sign. */
export function pwdStrength(password: string): Strength {
  const score = SIGNS.filter((sign) => sign.test(password)).length;
  return { width: `${(score / SIGNS.length) * 100}%`, color: 'textMuted', ...LEVELS[score] };
}
