import { Pressable, Text, type StyleProp, type ViewStyle } from 'react-native';

import { a11yBtn, minHitSlop, minTapStyle } from '../../utils/a11y';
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
    <Pressable
      {...a11yBtn(label || 'Retour')}
      hitSlop={minHitSlop}
      onPress={onPress}
      style={({ pressed }) => [minTapStyle(styles.button), pressed && styles.pressed, style]}
    >
      <Icon name="arrow-left" size={24} color={color} />
      {label ? (
        <Text maxFontSizeMultiplier={1.4} style={[styles.label, { color }]}>
          {label}
        </Text>
      ) : null}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  button: { alignSelf: 'flex-start', flexDirection: 'row', gap: 6 },
  pressed: { opacity: 0.7 },
  label: { flexShrink: 1, fontFamily: Typography.sansMedium, fontSize: 15 },
}));
