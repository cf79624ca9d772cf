import { Text, View } from 'react-native';

import type { InventoryScanSession } from '../../../api/cataloguing';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { BackButton } from '../../../components/pages/BackButton';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { a11yHdr, minHitSlop } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';

interface Props {
  session: InventoryScanSession;
  isBusy: boolean;
  onFinalize: () => void;
}

export function SessionHeader({ session, isBusy, onFinalize }: Props) {
  const leave = useLeavePage();
  return (
    <>
      <View style={styles.header}>
        <BackButton label="Retour" onPress={leave} />
        <View {...a11yHdr()} style={layout.fill}>
          <OneLineText maxFontSizeMultiplier={1.4} style={[texts.heading, texts.centred]}>
            {session.title}
          </OneLineText>
        </View>
        <Touch
          label={isBusy ? 'Finalisation en cours' : 'Finaliser'}
          aria-busy={isBusy}
          hitSlop={minHitSlop}
          disabled={isBusy}
          onPress={onFinalize}
          style={[layout.tap, styles.finalize]}
        >
          {isBusy ? (
            <Spinner color={Colors.success} />
          ) : (
            <>
              <Icon name="check" size={18} color={Colors.success} />
              <Text
                maxFontSizeMultiplier={1.4}
                style={[texts.medium, texts.bold, styles.finalizeText]}
              >
                Finaliser
              </Text>
            </>
          )}
        </Touch>
      </View>
      <Text style={[texts.small, styles.counters]}>{countersOf(session)}</Text>
    </>
  );
}

function countersOf(session: InventoryScanSession): string {
  const { total_scans: scans = 0, total_created: created = 0 } = session;
  const { total_duplicates: duplicates = 0, total_errors: errors = 0 } = session;
  return [
    `${scans} scans · ${created} créés`,
    ...(duplicates > 0 ? [`${duplicates} doublons`] : []),
    ...(errors > 0 ? [`${errors} erreurs`] : []),
  ].join(' · ');
}

const styles = themedStyles(() => ({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.sm,
    minHeight: 56,
    paddingHorizontal: Spacing.sm,
  },
  // As wide with the spinner as with the label, so that the title does not move.
  finalize: { flexDirection: 'row', gap: 4, minWidth: 88 },
  finalizeText: { color: Colors.success },
  counters: { paddingHorizontal: Spacing.md, textAlign: 'center' },
}));
