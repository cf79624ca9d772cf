import type { ComponentProps } from 'react';

import { PasswordInput } from '../../../components/inputs/PasswordInput';
import { StrengthBar } from '../shared/StrengthBar';

const SIGNS = [/.{8}/s, /[A-Z]/, /[0-9]/, /[^A-Za-z0-9]/];

type Strength = ComponentProps<typeof StrengthBar>;

const LEVELS: Omit<Strength, 'width'>[] = [
  { color: 'textMuted' },
  { label: 'Faible', color: 'danger' },
  { label: 'Moyen', color: 'warning' },
  { label: 'Fort', color: 'goldLight' },
  { label: 'Très fort', color: 'success' },
];

/** Advice, one point for each sign of strength: any password of 8 characters is accepted. */
export function pwdStrength(password: string): Strength {
  const score = SIGNS.filter((sign) => sign.test(password)).length;
  return { width: `${(score / SIGNS.length) * 100}%`, color: 'textMuted', ...LEVELS[score] };
}

export function NewPasswordField(props: ComponentProps<typeof PasswordInput>) {
  return (
    <>
      <PasswordInput autoComplete="new-password" {...props} />
      {props.value ? <StrengthBar {...pwdStrength(props.value)} /> : null}
    </>
  );
}
