import { Text, View } from 'react-native';

import { useAnnouncement } from '../../hooks/useAnnouncement';
import { a11yLive } from '../../platform/a11y';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { counted } from '../../utils/counted';
import { Icon } from '../icons/Icon';

interface Props {
  success?: boolean;
  message?: string;
  transferred?: number | null;
}

/** Shown on both phones: the one that scanned the code and the one that displayed it. */
export function ScanOutcome({ success = true, message = '', transferred }: Props) {
  const count = transferred && transferred > 0 ? counted(transferred, 'livre transféré') : '';
  const spoken = success
    ? `Scan confirmé. ${message}${count && ` ${count}.`}`
    : `Échec du scan. ${message}`;
  useAnnouncement(spoken);
  const color = success ? Colors.success : Colors.danger;
  return (
    <View
      {...a11yLive(success ? 'polite' : 'assertive')}
      accessibilityRole={success ? 'text' : 'alert'}
      accessibilityLabel={spoken}
      style={styles.result}
    >
      <Icon name={success ? 'check-circle' : 'x-circle'} size={88} color={color} />
      <Text style={[styles.title, { color }]}>{success ? 'Confirmé !' : 'Échec'}</Text>
      {message ? <Text style={[texts.body, texts.centred]}>{message}</Text> : null}
      {count ? <Text style={[texts.strong, styles.count]}>{count}</Text> : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  result: { alignItems: 'center', gap: Spacing.sm, marginBottom: Spacing.md },
  title: { fontFamily: Typography.serif, fontSize: 28, textAlign: 'center' },
  count: { color: Colors.success },
}));
