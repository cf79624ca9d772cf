import { Text, View } from 'react-native';

import { InfoBanner } from '../../../components/notices/InfoBanner';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { IncomingRequestCard } from './IncomingRequestCard';
import { LoanToReturnCard } from './LoanToReturnCard';
import { ReservationCard } from './ReservationCard';
import { SentRequestCard } from './SentRequestCard';
import { Section } from './Section';
import type { BorrowsTab } from './useBorrowsTab';

/** Everything under way with the member: above the books that they hold. */
export function CirculatingLists({ tab }: { tab: BorrowsTab }) {
  const { t } = useLanguage();
  const { searchActive, toReturn, incomingRequests, sentRequests, reservations } = tab;
  const { runningReservations, heldBooksSorted } = tab;
  const found = [toReturn, incomingRequests, sentRequests, reservations, heldBooksSorted];
  const hasReservations = (searchActive ? runningReservations : reservations).length > 0;
  const reload = () => {
    tab.clearLoadError();
    void tab.onRefresh();
  };
  return (
    <View style={styles.lists}>
      {!!tab.loadError && !tab.refreshing && (
        <InfoBanner
          variant="danger"
          message="Impossible de charger vos livres."
          onClose={reload}
        />
      )}
      {searchActive && found.every((list) => list.length === 0) && (
        <Nothing icon="search" text={`Aucun résultat pour « ${tab.searchText.trim()} »`} />
      )}
      {toReturn.length > 0 && (
        <Section title={`A rendre (${toReturn.length})`}>
          {toReturn.map((loan) => (
            <LoanToReturnCard
              key={loan.uuid}
              loan={loan}
              isBusy={[tab.codeUuid, tab.extendingUuid].includes(loan.uuid)}
              onShowActions={() => tab.openActions(loan)}
              onReturn={() => tab.openReturn(loan)}
            />
          ))}
        </Section>
      )}
      {incomingRequests.length > 0 && (
        <Section title={`${t('borrows.incomingTitle')} (${incomingRequests.length})`}>
          {incomingRequests.map((request) => (
            <IncomingRequestCard
              key={request.uuid}
              request={request}
              codeUuid={tab.codeUuid}
              onContact={tab.contact}
              onHandOver={() => tab.generateHandoverQR(request)}
              onPostpone={() => tab.openUnavailable(request)}
            />
          ))}
        </Section>
      )}
      {sentRequests.length > 0 && (
        <Section title={`En attente de remise (${sentRequests.length})`}>
          {sentRequests.map((request) => (
            <SentRequestCard
              key={request.uuid}
              request={request}
              cancellingUuid={tab.cancellingUuid}
              onScan={() => tab.scanHandover(request)}
              onCancel={() => tab.handleCancelRequest(request)}
              onContact={tab.contact}
            />
          ))}
        </Section>
      )}
      {hasReservations && (
        <Section title={`${t('borrows.subsection_reservations')} (${runningReservations.length})`}>
          {runningReservations.map((reservation) => (
            <ReservationCard
              key={reservation.uuid}
              reservation={reservation}
              cancellingUuid={tab.cancellingUuid}
              confirmingUuid={tab.confirmingUuid}
              onConfirm={() => tab.handleConfirmReservation(reservation)}
              onCancel={() => tab.handleCancelReservation(reservation)}
            />
          ))}
        </Section>
      )}
      <HeldBooksHeading tab={tab} />
    </View>
  );
}

function HeldBooksHeading({ tab }: { tab: BorrowsTab }) {
  const { searchActive, initialLoading, heldBooksSorted, heldTotal } = tab;
  if (searchActive && heldBooksSorted.length === 0) return null;
  const all = [tab.heldBooks, tab.toReturn, tab.handoverRequests, tab.sentRequests];
  const count = searchActive ? heldBooksSorted.length : heldTotal || heldBooksSorted.length;
  return (
    <>
      {!initialLoading && all.every((list) => list.length === 0) && (
        <Nothing icon="book-open" text="Aucun livre en votre possession pour le moment." />
      )}
      <Section title={`Livres que je detiens (${count})`} />
    </>
  );
}

const Nothing = ({ icon, text }: { icon: IconName; text: string }) => (
  <View style={styles.nothing}>
    <Icon name={icon} size={36} color={Colors.textFaint} />
    <Text style={styles.text}>{text}</Text>
  </View>
);

const styles = themedStyles(() => ({
  lists: { gap: Spacing.lg },
  nothing: { alignItems: 'center', gap: 12, paddingVertical: Spacing.lg },
  text: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
  },
}));
