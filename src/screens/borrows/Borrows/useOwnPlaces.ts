import { borrows, reservations, type Borrow, type Reservation } from '../../../api/borrows';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusyKey } from '../../../hooks/useBusyKey';
import { useSend } from '../../../hooks/useSend';
import { alert } from '../../../platform/alert';
import { haptic } from '../../../utils/haptic';
import { rowTitle } from '../shared/bookNames';
import type { Lists } from './useLists';

const REFUSAL = "Impossible d'annuler cette demande.";

/** What the member asked for: taking back a request or a place in a queue, and taking one's turn. */
export function useOwnPlaces({ dropRow, loadAll }: Pick<Lists, 'dropRow' | 'loadAll'>) {
  const { showToast } = useToast();
  const { send } = useSend(loadAll);
  const [cancellingUuid, cancel] = useBusyKey();
  const [confirmingUuid, confirm] = useBusyKey();

  const finish = async (uuid: string, sent: ReturnType<typeof send>, done: string) => {
    const answer = await sent;
    void haptic(answer ? 'success' : 'error');
    if (!answer) return;
    dropRow(uuid);
    showToast(done);
    void loadAll();
  };
  const question = (title: string, text: string, action: string, onPress: () => void) => {
    void haptic('heavy');
    alert(title, text, [
      { text: 'Garder', style: 'cancel' },
      { text: action, style: 'destructive', onPress },
    ]);
  };

  const cancelRequest = (uuid: string) => {
    const failure = (error: unknown) => (error instanceof Error && error.message) || REFUSAL;
    const sent = send(() => borrows.cancel(uuid), { key: uuid, refusal: REFUSAL, failure });
    return finish(uuid, sent, 'Demande annulée.');
  };
  const cancelReservation = (uuid: string) =>
    finish(uuid, send(() => reservations.cancel(uuid), { key: uuid }), 'Réservation annulée');
  const confirmReservation = (uuid: string) =>
    finish(
      uuid,
      send(() => reservations.confirm(uuid), { key: uuid }),
      '🎉 Réservation confirmée — emprunt créé !',
    );

  return {
    cancellingUuid,
    confirmingUuid,
    handleCancelRequest: (request: Borrow) =>
      question(
        'Annuler la demande ?',
        `Voulez-vous annuler votre demande d'emprunt pour « ${rowTitle(request)} » ?\n\nLe détenteur sera informé et, si vous étiez en tête de file, le membre suivant sera notifié automatiquement.`,
        'Annuler la demande',
        () => void cancel(request.uuid, () => cancelRequest(request.uuid)),
      ),
    handleCancelReservation: (reservation: Reservation) =>
      question(
        'Annuler la réservation ?',
        `Voulez-vous vraiment annuler votre réservation pour « ${rowTitle(reservation)} » ?\n\nSi vous êtes premier en file et qu'une réservation est possible, le membre suivant sera notifié automatiquement.`,
        'Annuler la réservation',
        () => void cancel(reservation.uuid, () => cancelReservation(reservation.uuid)),
      ),
    handleConfirmReservation: ({ uuid }: Reservation) => {
      if (confirmingUuid) return;
      void haptic('medium');
      void confirm(uuid, () => confirmReservation(uuid));
    },
  };
}
