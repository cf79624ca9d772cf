import { Text, View } from 'react-native';

import { CenteredDialog } from '../../../components/sheets/CenteredDialog';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import type { Progress } from './useBulkDecision';

/** How far a run has come. Nothing closes it but its end. */
export function BatchProgress({ progress }: { progress: Progress | null }) {
  const { processed = 0, total = 0 } = useLastKnown(progress ?? undefined) ?? {};
  return (
    <CenteredDialog visible={progress !== null} locked label="Traitement en cours…">
      <View style={styles.card}>
        <Text style={texts.title}>Traitement en cours…</Text>
        <Text accessibilityLiveRegion="polite" style={texts.muted}>
          {`${processed}/${total} traités`}
        </Text>
        <View style={styles.track}>
          <View style={[styles.fill, { width: `${total > 0 ? (100 * processed) / total : 0}%` }]} />
        </View>
      </View>
    </CenteredDialog>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, padding: Spacing.lg },
  track: { height: 8, overflow: 'hidden', borderRadius: 4, backgroundColor: Colors.bgCardDeep },
  fill: { height: 8, backgroundColor: Colors.gold },
}));
