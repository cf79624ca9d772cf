import { useRef, useState } from 'react';
import { Keyboard, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Borrow, ReceiverType } from '../../../api/borrows';
import type { RelayDirectoryEntry } from '../../../api/places';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import type { Translate } from '../../../i18n/createTranslate';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import { openConversationSafely } from '../../../utils/conversations';
import { haptic } from '../../../utils/haptic';
import { LoanBanner } from './LoanBanner';
import { OwnPlaces, type SelfKeep } from './OwnPlaces';
import { ReceiverRow } from './ReceiverRow';
import { keyOf, plural, type Relay } from './relay';
import { RelayList } from './RelayList';
import { ReturnFooter } from './ReturnFooter';
import { useRelays, type Relays } from './useRelays';

type ConversationOpener = Parameters<typeof openConversationSafely>;

/** Where the book is brought to. The head office has no id. */
export interface Receiver {
  type: ReceiverType;
  id: number | string | null;
  name: string;
}

interface Props {
  visible: boolean;
  bookTitle?: string | null;
  borrowStatus?: Borrow['status'];
  /** By when the book must be at a relay point. */
  relayDeadline?: string | null;
  onClose?: () => void;
  onClosed?: () => void;
  onGenerateQR?: (receiver: Receiver) => void;
  /** For relay members: the book goes back into the stock of their own relay point. */
  onSelfReturn?: () => void;
  /** For relay members: the copy stays with them. */
  onSelfKeep?: () => void;
  isRelayMember?: boolean;
  canSelfReturn?: boolean;
  selfKeep?: SelfKeep;
  /** A choice is being carried out. */
  submitting?: boolean;
  /** Without it nobody can be written to. */
  navigation?: ConversationOpener[0] | null;
  showToast?: ConversationOpener[3] | null;
  bookUuid?: string | null;
}

/** Below this, what stays at the foot must leave the room to the relays. */
const LOW_WINDOW = 620;

const RANKS = { open: 0, appointment: 1, unknown: 2, closed: 3 };

const takesBooks = ({ kind, manager_name: manager }: RelayDirectoryEntry) =>
  kind === 'member' || !!manager;

const byUse = (a: Relay, b: Relay) =>
  Number(b.returnable) - Number(a.returnable) || RANKS[a.status] - RANKS[b.status];

const receiverOf = (relay: Relay): Receiver => ({
  type: relay.kind,
  id: relay.kind === 'depot' ? relay.id : relay.kind === 'member' ? (relay.uuid ?? null) : null,
  name: relay.name,
});

/** Where to bring a book back: the relays as they stand when the member would come. */
export function ReturnSheet({
  visible,
  bookTitle,
  borrowStatus,
  relayDeadline,
  onClose,
  onClosed,
  onGenerateQR,
  submitting = false,
  isRelayMember = false,
  canSelfReturn = false,
  selfKeep = {},
  onSelfReturn,
  onSelfKeep,
  navigation,
  showToast,
  bookUuid,
}: Props) {
  const { t } = useLanguage();
  const { top } = useSafeAreaInsets();
  const isLow = useWindowDimensions().height < LOW_WINDOW;
  const relays = useRelays(visible, takesBooks);
  const [chosen, setChosen] = useState<Relay | null>(null);
  const [wasVisible, setWasVisible] = useState(visible);
  const afterwards = useRef<(() => void) | null>(null);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setChosen(null);
  }

  const choose = (relay: Relay) => {
    void haptic('light');
    Keyboard.dismiss();
    setChosen(relay);
  };
  const write = ({ uuid, name }: Relay) => {
    void haptic('light');
    afterwards.current = () => {
      if (!navigation) return;
      void openConversationSafely(navigation, uuid, name, showToast ?? undefined, {
        skipFriendCheck: true,
        bookUuid: bookUuid ?? undefined,
        prefillMessage: bookTitle
          ? t('borrows.return_sheet_prefill', { name, title: bookTitle })
          : undefined,
      });
    };
    onClose?.();
  };
  const finish = () => {
    const then = afterwards.current;
    afterwards.current = null;
    then?.();
    onClosed?.();
  };

  const ownPlaces = isRelayMember && (
    <OwnPlaces {...{ canSelfReturn, selfKeep, onSelfReturn, onSelfKeep, submitting }} />
  );
  return (
    <BottomSheet
      visible={visible}
      title={t('borrows.return_sheet_title')}
      snapHeight="100%"
      topInset={top}
      onClose={onClose}
      onClosed={finish}
      footer={
        <ReturnFooter
          name={chosen?.name}
          onGenerate={() => {
            void haptic('medium');
            if (chosen) onGenerateQR?.(receiverOf(chosen));
          }}
          submitting={submitting}
        >
          {!isLow && ownPlaces}
        </ReturnFooter>
      }
    >
      <RelayList
        relays={relays}
        rows={[...relays.shown].sort(byUse)}
        top={
          <>
            {bookTitle ? (
              <OneLineText style={styles.book}>
                {t('borrows.relay_avail_for', { title: bookTitle })}
              </OneLineText>
            ) : null}
            <LoanBanner status={borrowStatus} deadline={relayDeadline} />
            {isLow && ownPlaces}
          </>
        }
        count={countText(relays, t)}
        emptyText={emptyText(relays, t)}
        renderRelay={(relay) => (
          <ReceiverRow
            relay={relay}
            isChosen={!!chosen && keyOf(relay) === keyOf(chosen)}
            disabled={submitting}
            onChoose={choose}
            onWrite={navigation ? write : undefined}
          />
        )}
      />
    </BottomSheet>
  );
}

function countText({ relays, shown, openCount, visit }: Relays, t: Translate): string {
  const returnable = relays?.filter((relay) => relay.returnable).length ?? 0;
  return t('borrows.return_sheet_count', {
    shown: shown.length,
    shownPlural: plural(shown.length),
    returnable,
    retPlural: plural(returnable),
    open: openCount,
    openPlural: plural(openCount),
    time: visit.time || '--:--',
  });
}

function emptyText({ relays, isOpenOnly, search }: Relays, t: Translate): string {
  if (isOpenOnly) return t('borrows.relay_avail_empty_open');
  if (search.trim() || relays?.length) return t('borrows.relay_avail_empty_search');
  return "Aucun relais disponible pour le moment — les retours s'effectuent exclusivement via les relais. Réessayez plus tard ou contactez l'équipe.";
}

const styles = themedStyles(() => ({
  book: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
}));
