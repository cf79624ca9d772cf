import {
  ActivityIndicator,
  Pressable,
  Text,
  type GestureResponderEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { useTapGuard } from '../../components/useTapGuard';
import { Icon, type IconName } from '../../feedback/Icon';
import { a11yBtn, minHitSlop } from '../../feedback/a11y';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';

interface Props {
  label: string;
  accessibilityLabel?: string;
  icon?: IconName;
  /** The icon follows the label: it shows the way. */
  isIconLast?: boolean;
  isSmall?: boolean;
  disabled?: boolean;
  /** Something is being sent: the button waits, and its icon turns into a spinner. */
  isBusy?: boolean;
  onPress?: (event: GestureResponderEvent) => unknown;
  style?: StyleProp<ViewStyle>;
}

/** A filled button with an icon beside its label. */
export function AccentButton({
  label,
  accessibilityLabel = label,
  icon,
  isIconLast = false,
  isSmall = false,
  disabled = false,
  isBusy = false,
  onPress,
  style,
}: Props) {
  const press = useTapGuard(onPress);
  const isBlocked = disabled || isBusy;
  const sign =
    icon &&
    (isBusy ? (
      <ActivityIndicator size="small" color={Colors.textInverse} />
    ) : (
      <Icon name={icon} size={isSmall ? 15 : 18} color={Colors.textInverse} />
    ));
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel, { disabled: isBlocked })}
      aria-busy={isBusy}
      disabled={isBlocked}
      hitSlop={minHitSlop}
      onPress={press}
      style={({ pressed }) => [
        styles.button,
        isSmall && styles.small,
        style,
        pressed && styles.pressed,
        isBlocked && styles.blocked,
      ]}
    >
      {!isIconLast && sign}
      <Text style={[styles.label, isSmall && styles.smallLabel]}>{label}</Text>
      {isIconLast && sign}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  button: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderRadius: Radius.md,
    backgroundColor: Colors.gold,
  },
  small: { minHeight: 44, gap: 6, paddingHorizontal: 12 },
  pressed: { opacity: 0.8 },
  blocked: { opacity: 0.5 },
  label: {
    flexShrink: 1,
    fontFamily: Typography.sansBold,
    fontSize: 14,
    textAlign: 'center',
    color: Colors.textInverse,
  },
  smallLabel: { fontSize: 12 },
}));
