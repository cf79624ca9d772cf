import { useState, type ReactNode } from 'react';
import { Keyboard, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { bookUuidOf, type Borrow } from '../../../api/borrows';
import type { RelayDirectoryEntry } from '../../../api/places';
import { Button } from '../../../components/buttons/Button';
import { GoldNote } from '../../../components/notices/GoldNote';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import type { Translate } from '../../../i18n/createTranslate';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { useHeightAboveKeyboard } from '../../../platform/input/heightAboveKeyboard';
import { OneLineText } from '../../../platform/views/OneLineText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { formatDate } from '../../../utils/dates';
import { haptic } from '../../../utils/haptic';
import { loanTitle } from '../shared/loanTexts';
import { useWriteAboutBook } from '../shared/useWriteAboutBook';
import { ReceiverRow } from './ReceiverRow';
import { RelayDirectory } from './RelayDirectory';
import { RelayMemberPlaces } from './RelayMemberPlaces';
import { keyOf, plural, useRelays, type Relay, type Relays } from './useRelays';
import { useReturning, type Receiver } from './useReturning';

interface Props {
  loan: Borrow | null;
  onClose: () => void;
  onReturned: (uuid: string) => void;
}

/** In a lower window, the full footer of relay members would leave no room for the relays. */
const LOW_WINDOW = 750;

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

export function ReturnSheet({ loan, onClose, onReturned }: Props) {
  const { t } = useLanguage();
  const { top } = useSafeAreaInsets();
  const isLow = useWindowDimensions().height < LOW_WINDOW;
  const isTyping = useHeightAboveKeyboard() !== null;
  const write = useWriteAboutBook();
  const relays = useRelays(!!loan, takesBooks);
  const returning = useReturning({ loan, onClose, onReturned });
  const [chosen, setChosen] = useState<Relay | null>(null);
  if (!loan && chosen) setChosen(null);

  const title = loan ? loanTitle(loan) : '';
  const choose = (relay: Relay) => {
    void haptic('light');
    Keyboard.dismiss();
    setChosen(relay);
  };
  const writeTo = ({ uuid, name }: Relay) =>
    write({
      userUuid: uuid,
      name,
      bookUuid: loan ? bookUuidOf(loan) : undefined,
      message: title ? t('borrows.return_sheet_prefill', { name, title }) : undefined,
    });
  return (
    <BottomSheet
      holdsList
      visible={!!loan}
      title={t('borrows.return_sheet_title')}
      snapHeight="100%"
      topInset={top}
      closesWithPage
      onClose={onClose}
      // While the keyboard is open, the relays need the room of the footer until one is chosen.
      footer={
        isTyping && !chosen ? null : (
          <ReturnFooter
            receiverName={chosen?.name}
            isSubmitting={returning.isSubmitting}
            onGenerate={() => {
              void haptic('medium');
              if (chosen) returning.returnTo(receiverOf(chosen));
            }}
          >
            {returning.isRelayMember && !isTyping && (
              <RelayMemberPlaces {...returning} isCompact={isLow} />
            )}
          </ReturnFooter>
        )
      }
    >
      <RelayDirectory
        relays={relays}
        rows={[...relays.shown].sort(byUse)}
        top={
          <>
            {title ? (
              <OneLineText style={texts.muted}>
                {t('borrows.relay_avail_for', { title })}
              </OneLineText>
            ) : null}
            {loan && <LoanBanner loan={loan} />}
          </>
        }
        count={countText(relays, t)}
        emptyText={emptyText(relays, t)}
        renderRelay={(relay) => (
          <ReceiverRow
            relay={relay}
            isChosen={!!chosen && keyOf(relay) === keyOf(chosen)}
            disabled={returning.isSubmitting}
            onChoose={choose}
            onWrite={writeTo}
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

function LoanBanner({ loan: { status, relay_deadline: deadline } }: { loan: Borrow }) {
  const { t } = useLanguage();
  if (status === 'return_pending') {
    return (
      <InfoBanner
        variant="warning"
        icon="clock"
        message={t('borrows.return_sheet_pending_banner')}
      />
    );
  }
  if (status !== 'relay_pending') return null;
  const day = formatDate(deadline, { weekday: undefined, year: undefined });
  return (
    <GoldNote
      icon="calendar"
      text={
        day
          ? `Délai de grâce : déposez le livre au relais avant le ${day}. Choisissez un relais ci-dessous puis présentez le QR.`
          : 'Délai de grâce en cours : choisissez un relais ci-dessous puis présentez le QR de retour.'
      }
      style={styles.note}
    />
  );
}

interface FooterProps {
  receiverName?: string;
  isSubmitting: boolean;
  onGenerate: () => void;
  children?: ReactNode;
}

function ReturnFooter({ receiverName: name, isSubmitting, onGenerate, children }: FooterProps) {
  const { t } = useLanguage();
  const label = t(name ? 'borrows.return_sheet_generate' : 'borrows.return_sheet_generate_none');
  return (
    <>
      {children}
      <Button
        icon={name ? 'qr-code' : 'map-pin'}
        look={name ? 'gold' : 'outline'}
        label={label}
        busyLabel={t('borrows.return_sheet_generating')}
        accessibilityLabel={name ? `${label} — ${name}` : label}
        accessibilityHint={t('borrows.return_sheet_generate_hint')}
        disabled={!name}
        loading={isSubmitting}
        onPress={onGenerate}
        style={name || isSubmitting ? undefined : styles.waiting}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  note: { marginHorizontal: 0, marginVertical: 0 },
  // Fainter, but easy to read: until a relay is chosen, the label says what to do.
  waiting: { borderColor: Colors.borderFaint, backgroundColor: Colors.bgCardDeep, opacity: 0.7 },
}));
