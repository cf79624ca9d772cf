import { useEffect, useEffectEvent } from 'react';
import { ScrollView } from 'react-native';

import { GoldButton } from '../../../components/buttons/GoldButton';
import { ScanOutcome } from '../../../components/codes/ScanOutcome';
import { BackButton } from '../../../components/pages/BackButton';
import { Page } from '../../../components/pages/Page';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import type { Outcome } from './useCodeScan';

const TIME_TO_READ_MS = 2500;

interface Props {
  outcome: Outcome;
  onRetry?: () => void;
  /** Otherwise the page closes by itself after a success. */
  stays?: boolean;
}

export function ScanResult({ outcome, onRetry, stays = false }: Props) {
  const { success } = outcome;
  const leave = useLeavePage();
  const close = useEffectEvent(leave);
  useEffect(() => {
    if (!success || stays) return;
    const timer = setTimeout(() => close(), TIME_TO_READ_MS);
    return () => clearTimeout(timer);
  }, [success, stays]);

  return (
    <Page edges={['top', 'bottom']}>
      <ScrollView contentContainerStyle={styles.content}>
        <ScanOutcome {...outcome} />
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

const styles = themedStyles(() => ({
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
  },
  button: { alignSelf: 'stretch' },
  back: { alignSelf: 'center' },
}));
