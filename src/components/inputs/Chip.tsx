import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import { a11yBtn, a11yChosen, minHitSlop } from '../../utils/a11y';
import { Icon, type IconName } from '../icons/Icon';
import { OneLineText } from '../../platform/OneLineText';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Typography } from '../../theme/tokens';

interface Props {
  label: string;
  icon?: IconName;
  active?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

export function Chip({
  label,
  icon,
  active = false,
  onPress,
  style,
  accessibilityLabel = label,
}: Props) {
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel)}
      {...a11yChosen(active)}
      hitSlop={minHitSlop}
      onPress={onPress}
      style={({ pressed }) => [
        styles.chip,
        active && styles.active,
        pressed && styles.pressed,
        style,
      ]}
    >
      {icon ? <Icon name={icon} size={14} color={active ? Colors.gold : Colors.textMuted} /> : null}
      <OneLineText style={[styles.label, active && styles.activeLabel]}>{label}</OneLineText>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    maxWidth: '100%',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: 20,
    backgroundColor: Colors.bgCardDeep,
  },
  active: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  pressed: { opacity: 0.7 },
  label: { flexShrink: 1, color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13 },
  activeLabel: { color: Colors.gold, fontFamily: Typography.sansBold },
}));
