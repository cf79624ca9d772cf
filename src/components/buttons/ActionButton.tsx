import {
  ActivityIndicator,
  Pressable,
  StyleSheet,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { a11yBtn, MIN_TAP_SIZE } from '../../utils/a11y';
import { Icon, type IconName } from '../icons/Icon';
import { OneLineText } from '../../platform/OneLineText';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../theme/tokens';

interface Props {
  icon: IconName;
  label: string;
  onPress: () => void;
  /** After the label, where the press leads to another page. */
  endIcon?: IconName;
  /** "gold" and "green" for the card's first action, "done" for one that is already taken. */
  look?: 'outline' | 'tinted' | 'gold' | 'green' | 'done' | 'danger';
  disabled?: boolean;
  /** Shows a spinner in the label's place. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

const inkOf = (look: NonNullable<Props['look']>) =>
  ({
    outline: Colors.gold,
    tinted: Colors.gold,
    gold: Colors.textInverse,
    green: Colors.textInverse,
    done: Colors.green,
    danger: Colors.danger,
  })[look];

/** What a card offers to do: smaller than the page's own buttons, with an icon. */
export function ActionButton({
  icon,
  label,
  endIcon,
  onPress,
  look = 'outline',
  disabled = false,
  busy = false,
  style,
  accessibilityLabel = label,
  accessibilityHint,
}: Props) {
  const isBlocked = disabled || busy;
  const color = inkOf(look);
  // It keeps its room: a smaller button would let the next one slip under the finger.
  const labelColor = busy ? 'transparent' : color;
  const isFilled = look === 'gold' || look === 'green';
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel, { disabled: isBlocked, hint: accessibilityHint })}
      aria-busy={busy}
      disabled={isBlocked}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        styles[look],
        pressed && styles.pressed,
        isBlocked && look !== 'done' && styles.blocked,
        style,
      ]}
    >
      <Icon name={icon} size={14} color={labelColor} />
      <OneLineText style={[styles.label, isFilled && styles.bold, { color: labelColor }]}>
        {label}
      </OneLineText>
      {endIcon && <Icon name={endIcon} size={14} color={labelColor} />}
      {busy && (
        <ActivityIndicator size="small" color={color} style={StyleSheet.absoluteFill} />
      )}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: MIN_TAP_SIZE,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: Radius.md,
  },
  outline: { borderColor: Colors.goldBorder },
  tinted: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  gold: { borderColor: Colors.gold, backgroundColor: Colors.gold },
  green: { borderColor: Colors.green, backgroundColor: Colors.green },
  done: { borderColor: Colors.successBorder, backgroundColor: Colors.successBg },
  danger: { borderColor: Colors.dangerBorder },
  pressed: { opacity: 0.7 },
  blocked: { opacity: 0.5 },
  label: { flexShrink: 1, fontFamily: Typography.sansMedium, fontSize: 13 },
  bold: { fontFamily: Typography.sansBold },
}));
