import {
  ActivityIndicator,
  Pressable,
  Text,
  type GestureResponderEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { a11yBtn, minHitSlop } from '../../utils/a11y';
import { Icon, type IconName } from '../icons/Icon';
import { useOfflineDisabled } from '../../hooks/useOfflineDisabled';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { useTapGuard } from './useTapGuard';

interface Props {
  icon?: IconName;
  /** The icon follows the label: it shows the way. */
  isIconLast?: boolean;
  label: string;
  /** While the promise that it returns is pending, further presses are ignored. */
  onPress?: (event: GestureResponderEvent) => unknown;
  look?: 'primary' | 'outline' | 'tinted' | 'danger' | 'dangerOutline' | 'blue';
  disabled?: boolean;
  /** Shows a spinner in the icon's place, with `busyLabel` beside it. */
  loading?: boolean;
  busyLabel?: string;
  /** Cannot be pressed offline, and says so. */
  needsNetwork?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  style?: StyleProp<ViewStyle>;
}

const inkOf = (look: NonNullable<Props['look']>) =>
  ({
    primary: Colors.textInverse,
    outline: Colors.gold,
    tinted: Colors.gold,
    danger: Colors.textInverse,
    dangerOutline: Colors.danger,
    blue: Colors.textInverse,
  })[look];

/** What the page and its sheets offer to do: as large as the kit's buttons, with an icon. */
export function PageButton({
  icon,
  isIconLast = false,
  label,
  onPress,
  look = 'primary',
  disabled = false,
  loading = false,
  busyLabel = '',
  needsNetwork = false,
  accessibilityLabel = label,
  accessibilityHint,
  style,
}: Props) {
  const press = useTapGuard(onPress);
  const isCutOff = useOfflineDisabled().isOffline && needsNetwork;
  const isBlocked = disabled || loading || isCutOff;
  const color = inkOf(look);
  const shownLabel = loading ? busyLabel : label;
  // "Envoi en cours…" says it already.
  const isWaitUntold = loading && !accessibilityLabel.endsWith('…');
  const state =
    (isCutOff && ' (indisponible hors connexion)') || (isWaitUntold && ' — chargement') || '';
  const sign = loading ? (
    <ActivityIndicator size="small" color={color} />
  ) : (
    icon && <Icon name={icon} size={16} color={color} />
  );
  return (
    <Pressable
      {...a11yBtn(accessibilityLabel + state, { disabled: isBlocked, hint: accessibilityHint })}
      aria-busy={loading}
      disabled={isBlocked}
      hitSlop={minHitSlop}
      onPress={press}
      style={({ pressed }) => [
        styles.button,
        styles[look],
        pressed && styles.pressed,
        isBlocked && styles.blocked,
        style,
      ]}
    >
      {!isIconLast && sign}
      {shownLabel ? <Text style={[styles.label, { color }]}>{shownLabel}</Text> : null}
      {isIconLast && sign}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.sm,
    minHeight: 48,
    paddingHorizontal: Spacing.md,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderRadius: Radius.md,
  },
  primary: { borderColor: Colors.gold, backgroundColor: Colors.gold },
  outline: { borderColor: Colors.goldBorder },
  tinted: { borderColor: Colors.gold, backgroundColor: Colors.goldBg },
  danger: { borderColor: Colors.danger, backgroundColor: Colors.danger },
  dangerOutline: { borderColor: Colors.danger },
  blue: { borderColor: Colors.blue, backgroundColor: Colors.blue },
  pressed: { opacity: 0.75 },
  blocked: { opacity: 0.4 },
  label: { flexShrink: 1, fontFamily: Typography.sansBold, fontSize: 14, textAlign: 'center' },
}));
