import { useState, type ComponentProps } from 'react';
import { View } from 'react-native';

import { themedStyles } from '../../theme/themedStyles';
import { IconTouchable } from '../icons/Icon';
import { Input } from './Input';

interface Props extends Omit<ComponentProps<typeof Input>, 'secureTextEntry'> {
  /** What the eye shows and hides, where a form has several. */
  eyeLabel?: string;
}

/** A password field whose text can be shown. */
export function PasswordInput({ inputStyle, eyeLabel = 'mot de passe', ...props }: Props) {
  const [isShown, setShown] = useState(false);
  return (
    <View>
      <Input
        placeholder="••••••••"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="current-password"
        {...props}
        secureTextEntry={!isShown}
        inputStyle={[styles.field, inputStyle]}
      />
      <IconTouchable
        name={isShown ? 'eye-off' : 'eye'}
        size={20}
        onPress={() => setShown(!isShown)}
        style={[styles.eye, props.label ? styles.belowLabel : null]}
        accessibilityLabel={`${isShown ? 'Masquer' : 'Afficher'} le ${eyeLabel}`}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  field: { paddingRight: 44 },
  eye: { position: 'absolute', right: 4, top: 2 },
  belowLabel: { top: 19 },
}));
