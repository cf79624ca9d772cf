import {
  borrows,
  reservations as reservationsApi,
  type Borrow,
  type Reservation,
} from '../../../api/borrows';
import type { ApiResponse } from '../../../api/client/api';
import { ask } from '../../../feedback/ask';
import { useSend, type FailureTexts } from '../../../hooks/useSend';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { haptic } from '../../../utils/haptic';
import { rowTitle } from '../shared/loanTexts';
import { BorrowsSection } from './BorrowsSection';
import { ReservationCard } from './ReservationCard';
import { SentRequestCard } from './SentRequestCard';

interface Props {
  requests: Borrow[];
  reservations: Reservation[];
  isSearching: boolean;
  onSettled: (uuid: string) => void;
}

export function AwaitedBooks({ requests, reservations, isSearching, onSettled }: Props) {
  const { t } = useLanguage();
  const { confirming, confirm, cancelling, cancelRequest, cancelReservation } =
    useSettling(onSettled);
  const running = [
    ...reservations.filter(({ status }) => status === 'confirmed'),
    ...reservations.filter(({ status }) => status === 'waiting'),
  ];
  const hasReservations = (isSearching ? running : reservations).length > 0;
  return (
    <>
      {requests.length > 0 && (
        <BorrowsSection title={`En attente de remise (${requests.length})`}>
          {requests.map((request) => (
            <SentRequestCard
              key={request.uuid}
              request={request}
              cancelling={cancelling(request)}
              onCancel={() => cancelRequest(request)}
            />
          ))}
        </BorrowsSection>
      )}
      {hasReservations && (
        <BorrowsSection title={`${t('borrows.subsection_reservations')} (${running.length})`}>
          {running.map((reservation) => (
            <ReservationCard
              key={reservation.uuid}
              reservation={reservation}
              confirming={confirming(reservation)}
              cancelling={cancelling(reservation)}
              onConfirm={() => confirm(reservation)}
              onCancel={() => cancelReservation(reservation)}
            />
          ))}
        </BorrowsSection>
      )}
    </>
  );
}

/** The row that is being sent. Meanwhile the same button is disabled in all rows. */
export type Sending = 'this' | 'other' | null;

const REFUSAL = "Impossible d'annuler cette demande.";

function useSettling(onSettled: Props['onSettled']) {
  const cancels = useSend();
  const confirms = useSend();

  const sendingIn =
    ({ isBusy }: typeof cancels) =>
    ({ uuid }: { uuid: string }): Sending =>
      isBusy(uuid) ? 'this' : isBusy() ? 'other' : null;
  const settle = async (
    { send }: typeof cancels,
    uuid: string,
    change: () => Promise<ApiResponse>,
    texts: FailureTexts & { done: string },
  ) => {
    if (await send(change, { key: uuid, feel: 'success', ...texts })) onSettled(uuid);
  };
  const question = (title: string, text: string, action: string, onPress: () => void) => {
    void haptic('heavy');
    ask(title, text, {
      no: 'Garder',
      yes: action,
      onYes: onPress,
      isDestructive: true,
      by: 'phone',
    });
  };

  return {
    cancelling: sendingIn(cancels),
    confirming: sendingIn(confirms),
    cancelRequest: (request: Borrow) => {
      const { uuid } = request;
      const texts = {
        done: 'Demande annulée.',
        refusal: REFUSAL,
        failure: (error: unknown) => (error instanceof Error && error.message) || REFUSAL,
      };
      question(
        'Annuler la demande ?',
        `Voulez-vous annuler votre demande d'emprunt pour « ${rowTitle(request)} » ?\n\nLe détenteur sera informé et, si vous étiez en tête de file, le membre suivant sera notifié automatiquement.`,
        'Annuler la demande',
        () => void settle(cancels, uuid, () => borrows.cancel(uuid), texts),
      );
    },
    cancelReservation: (reservation: Reservation) => {
      const { uuid } = reservation;
      const texts = { done: 'Réservation annulée' };
      question(
        'Annuler la réservation ?',
        `Voulez-vous vraiment annuler votre réservation pour « ${rowTitle(reservation)} » ?\n\nSi vous êtes premier en file et qu'une réservation est possible, le membre suivant sera notifié automatiquement.`,
        'Annuler la réservation',
        () => void settle(cancels, uuid, () => reservationsApi.cancel(uuid), texts),
      );
    },
    confirm: ({ uuid }: Reservation) => {
      void haptic('medium');
      const texts = { done: '🎉 Réservation confirmée — emprunt créé !' };
      void settle(confirms, uuid, () => reservationsApi.confirm(uuid), texts);
    },
  };
}
