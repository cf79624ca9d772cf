import { Text, type StyleProp, type ViewStyle } from 'react-native';

import { layout } from '../../theme/texts';
import { minHitSlop } from '../../utils/a11y';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Typography } from '../../theme/tokens';

interface Props {
  onPress?: () => void;
  label?: string;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

export function BackButton({ onPress, label, color = Colors.gold, style }: Props) {
  return (
    <Touch
      label={label || 'Retour'}
      hitSlop={minHitSlop}
      onPress={onPress}
      style={[layout.tap, styles.button, style]}
    >
      <Icon name="arrow-left" size={24} color={color} />
      {label ? (
        <Text maxFontSizeMultiplier={1.4} style={[styles.label, { color }]}>
          {label}
        </Text>
      ) : null}
    </Touch>
  );
}

const styles = themedStyles(() => ({
  button: { alignSelf: 'flex-start', flexDirection: 'row', gap: 6 },
  label: { flexShrink: 1, fontFamily: Typography.sansMedium, fontSize: 15 },
}));
