import { useEffect, useEffectEvent } from 'react';
import { ScrollView, Text, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { BackButton } from '../../../components/pages/BackButton';
import { PageButton } from '../../../components/buttons/PageButton';
import { a11yLive } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { useAnnouncement } from '../../../hooks/useAnnouncement';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import type { ScanOutcome } from './useCodeScan';
import { useLeave } from './useLeave';

/** Time to read that it worked. */
const BEFORE_CLOSING = 2500;

interface Props {
  outcome: ScanOutcome;
  onRetry: () => void;
}

/** What the service said of the code. */
export function ScanResult({ outcome, onRetry }: Props) {
  const { success, message = '', transferred } = outcome;
  const leave = useLeave();
  const close = useEffectEvent(leave);
  useEffect(() => {
    if (!success) return;
    const timer = setTimeout(() => close(), BEFORE_CLOSING);
    return () => clearTimeout(timer);
  }, [success]);

  const plural = transferred > 1 ? 's' : '';
  const count = transferred > 0 ? `${transferred} livre${plural} transféré${plural}` : '';
  const spoken = success
    ? `Scan confirmé. ${message}${count && ` ${count}.`}`
    : `Échec du scan. ${message}`;
  useAnnouncement(spoken);
  const color = success ? Colors.success : Colors.danger;

  return (
    <SafeAreaView style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        <View
          {...a11yLive(success ? 'polite' : 'assertive')}
          accessibilityRole={success ? 'text' : 'alert'}
          accessibilityLabel={spoken}
          style={styles.result}
        >
          <Icon name={success ? 'check-circle' : 'x-circle'} size={88} color={color} />
          <Text style={[styles.title, { color }]}>{success ? 'Confirmé !' : 'Échec'}</Text>
          {message ? <Text style={styles.message}>{message}</Text> : null}
          {count ? <Text style={styles.count}>{count}</Text> : null}
        </View>
        {success ? (
          <PageButton
            icon="check"
            label="Terminer"
            accessibilityLabel="Terminer — fermer l'écran de scan"
            onPress={leave}
            style={styles.button}
          />
        ) : (
          <>
            <PageButton
              icon="refresh-cw"
              label="Réessayer"
              accessibilityLabel="Réessayer le scan"
              onPress={onRetry}
              style={styles.button}
            />
            <BackButton onPress={leave} style={styles.back} />
          </>
        )}
      </ScrollView>
    </SafeAreaView>
  );
}

const styles = themedStyles(() => ({
  page: { flex: 1, backgroundColor: Colors.bg },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
  },
  result: { alignItems: 'center', gap: Spacing.sm, marginBottom: Spacing.md },
  title: { fontFamily: Typography.serif, fontSize: 28, textAlign: 'center' },
  message: {
    color: Colors.text,
    fontFamily: Typography.sans,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
  },
  count: { color: Colors.success, fontFamily: Typography.sansBold, fontSize: 15 },
  button: { alignSelf: 'stretch' },
  back: { alignSelf: 'center' },
}));
