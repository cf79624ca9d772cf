import { useState, type ComponentProps } from 'react';

import { themedStyles } from '../../theme/themedStyles';
import { IconTouchable } from '../icons/Icon';
import { Input } from './Input';

interface Props extends Omit<ComponentProps<typeof Input>, 'secureTextEntry'> {
  eyeLabel?: string;
}

export function PasswordInput({ inputStyle, eyeLabel = 'mot de passe', ...props }: Props) {
  const [isShown, setShown] = useState(false);
  return (
    <Input
      placeholder="••••••••"
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete="current-password"
      {...props}
      secureTextEntry={!isShown}
      inputStyle={[styles.field, inputStyle]}
      end={
        <IconTouchable
          name={isShown ? 'eye-off' : 'eye'}
          size={20}
          onPress={() => setShown(!isShown)}
          accessibilityLabel={`${isShown ? 'Masquer' : 'Afficher'} le ${eyeLabel}`}
        />
      }
    />
  );
}

const styles = themedStyles(() => ({
  field: { paddingRight: 44 },
}));
