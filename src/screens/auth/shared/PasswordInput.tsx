import { useState, type ComponentProps } from 'react';
import { View } from 'react-native';

import { Input } from '../../../components/inputs/Input';
import { IconTouchable } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';

type Props = Omit<ComponentProps<typeof Input>, 'secureTextEntry'>;

/** A password field whose text can be shown. */
export function PasswordInput({ inputStyle, ...props }: Props) {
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
        accessibilityLabel={isShown ? 'Masquer le mot de passe' : 'Afficher le mot de passe'}
      />
    </View>
  );
}

const styles = themedStyles(() => ({
  field: { paddingRight: 44 },
  eye: { position: 'absolute', right: 4, top: 2 },
  belowLabel: { top: 19 },
}));
