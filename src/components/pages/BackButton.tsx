import { Text, type StyleProp, type ViewStyle } from 'react-native';

import { minHitSlop } from '../../platform/a11y';
import { layout } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Typography } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

interface Props {
  onPress?: () => void;
  label?: string;
  spoken?: string;
  color?: string;
  style?: StyleProp<ViewStyle>;
}

export function BackButton({
  onPress,
  label,
  spoken = 'Retour',
  color = Colors.gold,
  style,
}: Props) {
  return (
    <Touch
      label={label || spoken}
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
