import { ActivityIndicator, Pressable, Text } from 'react-native';

import { Icon, type IconName } from '../../../components/icons/Icon';
import { toneColors, type Tone } from '../../../components/notices/tones';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';
import { a11yBtn, minTapStyle } from '../../../utils/a11y';

interface Props {
  icon: IconName;
  tone?: Tone;
  accessibilityLabel: string;
  onPress: () => void;
  /** What the button sends cannot be sent now. */
  isOffline?: boolean;
  /** What stands in the icon's place while it is being sent. */
  waiting?: '…' | 'spinner' | false;
  /** This row waits for the service. */
  isDimmed?: boolean;
  disabled?: boolean;
}

/** A small button at the end of a member's row. */
export function RoundButton({
  icon,
  tone = 'gold',
  accessibilityLabel,
  onPress,
  isOffline = false,
  waiting = false,
  isDimmed = !!waiting,
  disabled = isDimmed,
}: Props) {
  const { text: color, frame } = toneColors(tone);
  const isBlocked = disabled || isOffline;
  const label = accessibilityLabel + (isOffline ? ' (indisponible hors connexion)' : '');
  return (
    <Pressable
      {...a11yBtn(label, { disabled: isBlocked })}
      disabled={isBlocked}
      onPress={onPress}
      style={({ pressed }) => [
        minTapStyle(styles.button),
        { borderColor: frame },
        pressed && styles.pressed,
        (isDimmed || isOffline) && styles.dimmed,
      ]}
    >
      {waiting === 'spinner' ? (
        <ActivityIndicator size="small" color={color} />
      ) : waiting ? (
        <Text style={[texts.strong, { color }]}>{waiting}</Text>
      ) : (
        <Icon name={icon} size={18} color={color} />
      )}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  button: { borderWidth: 1, borderRadius: Radius.full },
  pressed: { opacity: 0.7 },
  dimmed: { opacity: 0.4 },
}));
