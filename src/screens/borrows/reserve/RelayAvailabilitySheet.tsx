import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Borrow } from '../../../api/borrows';
import type { RelayDirectoryEntry } from '../../../api/places';
import { Button } from '../../../components/buttons/Button';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/views/OneLineText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { RelayDirectory } from '../returning/RelayDirectory';
import { RelayFacts } from '../returning/RelayFacts';
import { plural, useRelays, type Relay } from '../returning/useRelays';
import { loanTitle } from '../shared/loanTexts';

interface Props {
  loan: Borrow | null;
  onClose: () => void;
  onClosed: () => void;
  onPick: (relay: Relay) => void;
}

const takesBooks = (entry: RelayDirectoryEntry) =>
  entry.kind === 'depot' && (!!entry.member_id || !!entry.manager_name);

export function RelayAvailabilitySheet({ loan, onClose, onClosed, onPick }: Props) {
  const { t } = useLanguage();
  const { bottom } = useSafeAreaInsets();
  const relays = useRelays(!!loan, takesBooks);
  const { shown, openCount, isOpenOnly, visit } = relays;
  const title = loan ? loanTitle(loan) : '';
  return (
    <BottomSheet
      holdsList
      visible={!!loan}
      title={t('borrows.relay_avail_title')}
      snapHeight="80%"
      closesWithPage
      onClose={onClose}
      onClosed={onClosed}
    >
      <RelayDirectory
        relays={relays}
        rows={shown}
        top={
          <>
            {title ? (
              <OneLineText style={texts.muted}>
                {t('borrows.relay_avail_for', { title })}
              </OneLineText>
            ) : null}
            <InfoBanner message={t('borrows.relay_avail_hint')} />
          </>
        }
        count={t('borrows.relay_avail_count', {
          shown: shown.length,
          shownPlural: plural(shown.length),
          open: openCount,
          openPlural: plural(openCount),
          time: visit.time || '--:--',
        })}
        emptyText={t(
          isOpenOnly ? 'borrows.relay_avail_empty_open' : 'borrows.relay_avail_empty_search',
        )}
        renderRelay={(relay) => <AvailabilityRow relay={relay} title={title} onPick={onPick} />}
        bottomSpace={bottom}
      />
    </BottomSheet>
  );
}

interface RowProps {
  relay: Relay;
  title: string;
  onPick: (relay: Relay) => void;
}

function AvailabilityRow({ relay, title, onPick }: RowProps) {
  const { t } = useLanguage();
  return (
    <View style={styles.card}>
      <RelayFacts relay={relay} kind={relay.kind === 'depot' ? 'depot' : 'member'} />
      {relay.returnable && (
        <Button
          size="card"
          look="outline"
          icon="map-pin"
          label={t('borrows.relay_avail_return_here')}
          endIcon="chevron-right"
          accessibilityLabel={`Rendre « ${title || 'le livre'} » au point relais ${relay.name}`}
          onPress={() => {
            void haptic('medium');
            onPick(relay);
          }}
        />
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    gap: Spacing.sm,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.lg,
    backgroundColor: Colors.bg,
  },
}));
