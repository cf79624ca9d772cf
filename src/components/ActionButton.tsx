import { ActivityIndicator, Pressable, type StyleProp, type ViewStyle } from 'react-native';

import { a11yBtn, MIN_TAP_SIZE } from '../feedback/a11y';
import { Icon, type IconName } from '../feedback/Icon';
import { OneLineText } from '../platform/OneLineText';
import { themedStyles } from '../theme/themedStyles';
import { Colors, Radius, Typography } from '../theme/tokens';

interface Props {
  icon: IconName;
  label: string;
  onPress: () => void;
  /** "gold" for the card's first action, "done" for one that is already taken. */
  look?: 'outline' | 'tinted' | 'gold' | 'done';
  disabled?: boolean;
  /** Shows a spinner in the label's place. */
  busy?: boolean;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

/** What a card offers to do: smaller than the page's own buttons, with an icon. */
export function ActionButton({
  icon,
  label,
  onPress,
  look = 'outline',
  disabled = false,
  busy = false,
  style,
  accessibilityLabel = label,
}: Props) {
  const isBlocked = disabled || busy;
  const color =
    look === 'gold' ? Colors.textInverse : look === 'done' ? Colors.green : Colors.gold;
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel, { disabled: isBlocked })}
      aria-busy={busy}
      disabled={isBlocked}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        styles[look],
        pressed && styles.pressed,
        busy && styles.busy,
        style,
      ]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        <>
          <Icon name={icon} size={14} color={color} />
          <OneLineText style={[styles.label, look === 'gold' && styles.bold, { color }]}>{label}</OneLineText>
        </>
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
  done: { borderColor: Colors.successBorder, backgroundColor: Colors.successBg },
  pressed: { opacity: 0.7 },
  busy: { opacity: 0.6 },
  label: { flexShrink: 1, fontFamily: Typography.sansMedium, fontSize: 13 },
  bold: { fontFamily: Typography.sansBold },
}));
