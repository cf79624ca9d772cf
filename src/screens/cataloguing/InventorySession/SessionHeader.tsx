import { ActivityIndicator, Pressable, Text, View } from 'react-native';

import type { InventoryScanSession } from '../../../api/retroactive';
import { Icon } from '../../../components/icons/Icon';
import { BackButton } from '../../../components/pages/BackButton';
import { useLeavePage } from '../../../components/pages/useLeavePage';
import { OneLineText } from '../../../platform/OneLineText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { a11yBtn, a11yHdr, minHitSlop, minTapStyle } from '../../../utils/a11y';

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
        <View {...a11yHdr()} style={styles.titleRoom}>
          <OneLineText maxFontSizeMultiplier={1.4} style={[texts.heading, styles.title]}>
            {session.title}
          </OneLineText>
        </View>
        <Pressable
          {...a11yBtn(isBusy ? 'Finalisation en cours' : 'Finaliser', { disabled: isBusy })}
          aria-busy={isBusy}
          disabled={isBusy}
          hitSlop={minHitSlop}
          onPress={onFinalize}
          style={({ pressed }) => [minTapStyle(styles.finalize), pressed && styles.pressed]}
        >
          {isBusy ? (
            <ActivityIndicator size="small" color={Colors.success} />
          ) : (
            <>
              <Icon name="check" size={18} color={Colors.success} />
              <Text maxFontSizeMultiplier={1.4} style={[texts.medium, texts.bold, styles.finalizeText]}>
                Finaliser
              </Text>
            </>
          )}
        </Pressable>
      </View>
      <Text style={[texts.small, styles.counters]}>{countersOf(session)}</Text>
    </>
  );
}

function countersOf(session: InventoryScanSession): string {
  const { total_scans: scans, total_created: created } = session;
  const { total_duplicates: duplicates, total_errors: errors } = session;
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
  titleRoom: { flex: 1 },
  title: { textAlign: 'center' },
  // As wide with the spinner: the title stays where it is.
  finalize: { flexDirection: 'row', gap: 4, minWidth: 88 },
  pressed: { opacity: 0.7 },
  finalizeText: { color: Colors.success },
  counters: { paddingHorizontal: Spacing.md, textAlign: 'center' },
}));
