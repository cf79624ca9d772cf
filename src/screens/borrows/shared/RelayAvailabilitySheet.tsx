import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { RelayDirectoryEntry } from '../../../api/places';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import { AvailabilityRow } from './AvailabilityRow';
import { plural, type Relay } from './relay';
import { RelayList } from './RelayList';
import { useRelays } from './useRelays';

interface Props {
  visible: boolean;
  bookTitle?: string | null;
  onClose?: () => void;
  onClosed?: () => void;
  /** The relay point where the book is to be brought. The caller closes the sheet. */
  onPick?: (relay: Relay) => void;
}

const takesBooks = (entry: RelayDirectoryEntry) =>
  entry.kind === 'depot' && (!!entry.member_id || !!entry.manager_name);

/** Which relays will be open when the member would like to bring a book back. */
export function RelayAvailabilitySheet({ visible, bookTitle, onClose, onClosed, onPick }: Props) {
  const { t } = useLanguage();
  const { bottom } = useSafeAreaInsets();
  const relays = useRelays(visible, takesBooks);
  const { shown, openCount, isOpenOnly, visit } = relays;
  return (
    <BottomSheet
      visible={visible}
      title={t('borrows.relay_avail_title')}
      snapHeight="80%"
      onClose={onClose}
      onClosed={onClosed}
    >
      <RelayList
        relays={relays}
        rows={shown}
        top={
          <>
            {bookTitle ? (
              <OneLineText style={styles.book}>
                {t('borrows.relay_avail_for', { title: bookTitle })}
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
        renderRelay={(relay) => (
          <AvailabilityRow relay={relay} bookTitle={bookTitle} onPick={onPick} />
        )}
        bottomSpace={bottom}
      />
    </BottomSheet>
  );
}

const styles = themedStyles(() => ({
  book: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
}));
