import {
  ActivityIndicator,
  Pressable,
  Text,
  type GestureResponderEvent,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';

import { a11yBtn, minHitSlop } from '../../utils/a11y';
import { themedStyles } from '../../theme/themedStyles';
import { Radius, Spacing } from '../../theme/tokens';
import { useTapGuard } from './useTapGuard';

export interface ButtonProps {
  label: string;
  /** While the promise that it returns is pending, further presses are ignored. */
  onPress?: (event: GestureResponderEvent) => unknown;
  disabled?: boolean;
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
}

interface Look {
  frame: ViewStyle;
  text: TextStyle;
  pressedOpacity: number;
  blockedOpacity: number;
}

/** What the kit's two buttons have in common. */
export function ButtonFrame({
  label,
  onPress,
  disabled = false,
  loading = false,
  style,
  accessibilityLabel = label,
  look,
}: ButtonProps & { look: Look }) {
  const press = useTapGuard(onPress);
  const blocked = disabled || loading;
  return (
    <Pressable
      {...a11yBtn(loading ? `${accessibilityLabel} — chargement` : accessibilityLabel, {
        disabled: blocked,
      })}
      aria-busy={loading}
      disabled={blocked}
      hitSlop={minHitSlop}
      onPress={press}
      style={({ pressed }) => [
        styles.button,
        look.frame,
        pressed && { opacity: look.pressedOpacity },
        blocked && { opacity: look.blockedOpacity },
        style,
      ]}
    >
      {loading ? (
        <ActivityIndicator size="small" color={look.text.color} />
      ) : (
        <Text style={[styles.label, look.text]}>{label}</Text>
      )}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  button: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderRadius: Radius.md,
  },
  label: { fontSize: 13, textAlign: 'center' },
}));
