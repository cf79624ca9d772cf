import { Text } from 'react-native';

import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { Spinner } from '../../../platform/views/Spinner';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Radius } from '../../../theme/tokens';
import { toneColors, type Tone } from '../../../theme/tones';

interface Props {
  icon: IconName;
  tone?: Tone;
  accessibilityLabel: string;
  onPress: () => void;
  needsNetwork?: boolean;
  waiting?: '…' | 'spinner' | false;
  isDimmed?: boolean;
}

export function RoundButton({
  icon,
  tone = 'gold',
  accessibilityLabel,
  onPress,
  needsNetwork = false,
  waiting = false,
  isDimmed = !!waiting,
}: Props) {
  const { text: color, frame } = toneColors(tone);
  const isOffline = useOfflineDisabled().isOffline && needsNetwork;
  const isDisabled = isDimmed || isOffline;
  const label = accessibilityLabel + (isOffline ? ' (indisponible hors connexion)' : '');
  return (
    <Touch
      label={label}
      disabled={isDisabled}
      onPress={onPress}
      style={[layout.tap, styles.button, { borderColor: frame }, isDisabled && styles.dimmed]}
    >
      {waiting === 'spinner' ? (
        <Spinner color={color} />
      ) : waiting ? (
        <Text style={[texts.strong, { color }]}>{waiting}</Text>
      ) : (
        <Icon name={icon} size={18} color={color} />
      )}
    </Touch>
  );
}

const styles = themedStyles(() => ({
  button: { borderWidth: 1, borderRadius: Radius.full },
  dimmed: { opacity: 0.4 },
}));
