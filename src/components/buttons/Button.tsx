import {
  StyleSheet,
  View,
  type GestureResponderEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { useOnlineStatus } from '../../hooks/useOnlineStatus';
import { a11yHidden, MIN_TAP_SIZE, minHitSlop } from '../../platform/a11y';
import { Spinner } from '../../platform/views/Spinner';
import type { IconName } from '../../theme/iconName';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { Icon } from '../icons/Icon';
import { WholeWords } from '../texts/WholeWords';
import { Touch } from './Touch';

type Look =
  | 'gold'
  | 'green'
  | 'blue'
  | 'danger'
  | 'outline'
  | 'tinted'
  | 'dangerOutline'
  /** Not dimmed when disabled. */
  | 'done';

export interface ButtonProps {
  label: string;
  onPress?: (event: GestureResponderEvent) => unknown;
  look?: Look;
  size?: 'page' | 'card';
  icon?: IconName;
  endIcon?: IconName;
  disabled?: boolean;
  loading?: boolean;
  busyLabel?: string;
  isOneLine?: boolean;
  needsNetwork?: boolean;
  /** With `needsNetwork`: stands in the label's place without a connection. */
  offlineLabel?: string;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

const FILLED_PRESSED = { opacity: 0.8 };

const inkOf = (look: Look) =>
  ({
    gold: Colors.textInverse,
    green: Colors.textInverse,
    blue: Colors.textInverse,
    danger: Colors.textInverse,
    outline: Colors.gold,
    tinted: Colors.gold,
    dangerOutline: Colors.danger,
    done: Colors.success,
  })[look];

export function Button({ needsNetwork, ...props }: ButtonProps) {
  return needsNetwork ? <NetworkButton {...props} /> : <ButtonFace {...props} />;
}

/** Separate, so that only buttons that need the network watch it. */
function NetworkButton({ offlineLabel, ...props }: ButtonProps) {
  const isCutOff = !useOnlineStatus();
  const offline = isCutOff && offlineLabel && { label: offlineLabel, loading: false };
  return (
    <ButtonFace accessibilityLabel={props.label} {...props} {...offline} isCutOff={isCutOff} />
  );
}

function ButtonFace({
  label,
  onPress,
  look = 'gold',
  size = 'page',
  icon,
  endIcon,
  disabled = false,
  loading = false,
  busyLabel,
  isOneLine = false,
  isCutOff = false,
  style,
  accessibilityLabel = label,
  accessibilityHint,
}: Omit<ButtonProps, 'needsNetwork' | 'offlineLabel'> & { isCutOff?: boolean }) {
  const isBlocked = disabled || loading || isCutOff;
  const color = inkOf(look);
  const isFilled = color === Colors.textInverse;
  const iconSize = size === 'page' ? 16 : 14;
  // Labels such as "Envoi en cours" already say that the button waits.
  const needsWaitingLabel = loading && !/(…| en cours)$/.test(accessibilityLabel);
  const state =
    (isCutOff && ' (indisponible hors connexion)') || (needsWaitingLabel && ' — chargement') || '';
  const spinner = <Spinner color={color} />;
  // The hidden label keeps the button's width, so that the next button does not slide under the
  // finger.
  const isLabelHidden = loading && !busyLabel;
  return (
    <Touch
      label={accessibilityLabel + state}
      hint={accessibilityHint}
      aria-busy={loading}
      hitSlop={size === 'page' ? minHitSlop : undefined}
      disabled={isBlocked}
      onPress={onPress}
      pressedStyle={isFilled ? FILLED_PRESSED : undefined}
      style={[
        styles.button,
        styles[size],
        styles[look],
        isBlocked && look !== 'done' && (isFilled ? styles.filledBlocked : styles.blocked),
        loading && styles.sending,
        style,
      ]}
    >
      <View
        style={[styles.content, isLabelHidden && styles.covered]}
        {...(isLabelHidden && a11yHidden)}
      >
        {loading && busyLabel
          ? spinner
          : icon && <Icon name={icon} size={iconSize} color={color} />}
        <WholeWords
          {...(isOneLine && { numberOfLines: 1 })}
          style={[
            styles.label,
            icon && styles.besideIcon,
            isFilled && styles.filledLabel,
            { color },
          ]}
        >
          {(loading && busyLabel) || label}
        </WholeWords>
        {endIcon && <Icon name={endIcon} size={iconSize} color={color} />}
      </View>
      {isLabelHidden && <View style={styles.spinner}>{spinner}</View>}
    </Touch>
  );
}

const styles = themedStyles(() => ({
  button: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: 'transparent',
    borderRadius: Radius.md,
  },
  page: { minHeight: 48, paddingHorizontal: Spacing.md, paddingVertical: Spacing.sm },
  card: { minHeight: MIN_TAP_SIZE, paddingHorizontal: 12, paddingVertical: 4 },

  gold: { backgroundColor: Colors.gold },
  // Darker than `Colors.green`, so that white text is readable.
  green: { backgroundColor: Colors.success },
  blue: { backgroundColor: Colors.blue },
  danger: { backgroundColor: Colors.danger },
  outline: { borderColor: Colors.goldBorder },
  tinted: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
  dangerOutline: { borderColor: Colors.danger },
  done: { borderColor: Colors.successBorder, backgroundColor: Colors.successCard },

  filledBlocked: { opacity: 0.4 },
  blocked: { opacity: 0.5 },
  sending: { opacity: 0.6 },

  content: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    maxWidth: '100%',
  },
  covered: { opacity: 0 },
  spinner: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  label: {
    flexShrink: 1,
    fontFamily: Typography.sans,
    fontSize: 13,
    lineHeight: 18,
    textAlign: 'center',
  },
  // Centred over two lines, a label would leave its icon alone at the edge.
  besideIcon: { textAlign: 'left' },
  filledLabel: { fontFamily: Typography.sansBold },
}));
