import { ScrollView, Text, View } from 'react-native';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { Icon } from '../../../components/icons/Icon';
import { BackButton } from '../../../components/pages/BackButton';
import { Page } from '../../../components/pages/Page';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { useAnnouncement } from '../../../hooks/useAnnouncement';
import { useClosePageIn } from '../../../hooks/useClosePage';
import { a11yLive } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import type { ScanOutcome } from './useCodeScan';

const TIME_TO_READ_MS = 2500;

interface Props {
  outcome: ScanOutcome;
  onRetry: () => void;
}

export function ScanResult({ outcome, onRetry }: Props) {
  const { success } = outcome;
  const leave = useLeavePage();
  useClosePageIn(success ? TIME_TO_READ_MS : null, leave);

  return (
    <Page edges={['top', 'bottom']}>
      <ScrollView contentContainerStyle={styles.content}>
        <OutcomeText {...outcome} />
        {success ? (
          <GoldButton
            icon="check"
            label="Terminer"
            accessibilityLabel="Terminer — fermer l'écran de scan"
            onPress={leave}
            style={styles.button}
          />
        ) : (
          <>
            <GoldButton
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
    </Page>
  );
}

function OutcomeText({ success, message, data }: ScanOutcome) {
  const color = success ? Colors.success : Colors.danger;
  const transferred = data?.transferred ?? 0;
  const count = transferred > 0 && counted(transferred, 'livre transféré');
  const said = success ? 'Scan confirmé.' : 'Échec du scan.';
  const spoken = [said, message, count && `${count}.`].filter(Boolean).join(' ');
  useAnnouncement(spoken);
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
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
  },
  result: { alignItems: 'center', gap: Spacing.sm, marginBottom: Spacing.md },
  title: { fontFamily: Typography.serif, fontSize: 28, textAlign: 'center' },
  count: { color: Colors.success },
  button: { alignSelf: 'stretch' },
  back: { alignSelf: 'center' },
}));
