import type { ComponentProps } from 'react';

import { PasswordInput } from '../shared/PasswordInput';
import { StrengthBar } from '../shared/StrengthBar';
import { pwdStrength } from './pwdStrength';

/** A field for a new password, with how strong it is under it. */
export function NewPasswordField(props: ComponentProps<typeof PasswordInput>) {
  return (
    <>
      <PasswordInput autoComplete="new-password" {...props} />
      {props.value ? <StrengthBar {...pwdStrength(props.value)} /> : null}
    </>
  );
}
