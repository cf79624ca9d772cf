import type { ComponentProps, ComponentType } from 'react';
import { View } from 'react-native';

import { Input } from '../../../components/inputs/Input';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';

type FieldProps = Omit<ComponentProps<typeof Input>, 'inputStyle' | 'label' | 'ref' | 'style'>;

interface Props extends FieldProps {
  icon: IconName;
  as?: ComponentType<ComponentProps<typeof Input>>;
}

/** A field that says by an icon what it is for, in place of a label above it. */
export function IconInput({ icon, as: Field = Input, ...field }: Props) {
  return (
    <View>
      <Field {...field} style={styles.block} inputStyle={styles.field} />
      <View style={styles.icon}>
        <Icon name={icon} size={18} color={Colors.textMuted} />
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { marginBottom: 0 },
  // Small enough for the example number on a narrow phone.
  field: { paddingLeft: 36, fontSize: 13.5 },
  icon: { position: 'absolute', left: 11, top: 15, pointerEvents: 'none' },
}));
