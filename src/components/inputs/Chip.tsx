import { Text, type LayoutChangeEvent, type StyleProp, type ViewStyle } from 'react-native';

import { MIN_TAP_SIZE, minHitSlop, type ChoiceRole } from '../../platform/a11y';
import { OneLineText } from '../../platform/views/OneLineText';
import type { IconName } from '../../theme/iconName';
import { tint } from '../../theme/palettes';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';

export interface ChipProps {
  /** An icon alone needs an `accessibilityLabel`. */
  label?: string;
  icon?: IconName;
  /** Leave it out for a plain button, such as one that opens a sheet. */
  active?: boolean;
  onPress?: () => void;
  /** Of the chosen chip. */
  look?: 'tinted' | 'filled';
  /** Must be "#RRGGBB": a chosen chip is tinted with it. */
  color?: string;
  count?: number;
  disabled?: boolean;
  role?: ChoiceRole;
  onLayout?: (event: LayoutChangeEvent) => void;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

/** A short answer or a filter, beside others. `ChipGroup` lays out several. */
export function Chip({
  label = '',
  icon,
  active,
  onPress,
  look = 'tinted',
  color = Colors.gold,
  count = 0,
  disabled = false,
  role = 'button',
  onLayout,
  style,
  accessibilityLabel = label,
  accessibilityHint,
}: ChipProps) {
  const isFilled = active && look === 'filled';
  const ink = isFilled ? Colors.textInverse : active ? color : Colors.textMuted;
  return (
    <Touch
      label={accessibilityLabel}
      hint={accessibilityHint}
      role={role}
      isChosen={active}
      disabled={disabled}
      hitSlop={minHitSlop}
      onLayout={onLayout}
      onPress={onPress}
      style={[
        styles.chip,
        !label && styles.iconAlone,
        active && { borderColor: tint(color, 0.25), backgroundColor: tint(color, 0.08) },
        isFilled && { borderColor: color, backgroundColor: color },
        disabled && styles.disabled,
        style,
      ]}
    >
      {icon ? <Icon name={icon} size={label ? 14 : 18} color={ink} /> : null}
      {label ? (
        <OneLineText
          maxFontSizeMultiplier={1.6}
          style={[styles.label, active && styles.activeLabel, { color: ink }]}
        >
          {label}
        </OneLineText>
      ) : null}
      {count > 0 && (
        <Text maxFontSizeMultiplier={1.3} style={styles.count}>
          {count}
        </Text>
      )}
    </Touch>
  );
}

const styles = themedStyles(() => ({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minWidth: MIN_TAP_SIZE,
    minHeight: MIN_TAP_SIZE,
    maxWidth: '100%',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: 20,
    backgroundColor: Colors.bgCardDeep,
  },
  iconAlone: { paddingHorizontal: 4 },
  disabled: { opacity: 0.5 },
  label: { flexShrink: 1, fontFamily: Typography.sans, fontSize: 13 },
  activeLabel: { fontFamily: Typography.sansBold },
  count: {
    minWidth: 20,
    paddingHorizontal: 5,
    overflow: 'hidden',
    borderRadius: Radius.full,
    backgroundColor: Colors.gold,
    color: Colors.textInverse,
    fontFamily: Typography.sansBold,
    fontSize: 11,
    lineHeight: 20,
    textAlign: 'center',
  },
}));
