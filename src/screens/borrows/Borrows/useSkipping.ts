import { isSet } from '../../../api/auth';
import type { Book, QueueRow } from '../../../api/books';
import { reservations } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/errors';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusyKey } from '../../../hooks/useBusyKey';
import { useSend } from '../../../hooks/useSend';
import { alert } from '../../../platform/alert';
import { haptic } from '../../../utils/haptic';
import { shortMoment } from '../shared/shortDates';

/** Passing over a member who does not come for the copy that is kept for them. */
export function useSkipping(book: Book, reload: () => void) {
  const { showToast } = useToast();
  const { send } = useSend(reload);
  const [skippingUuid, skip] = useBusyKey();

  const passOver = async (uuid: string) => {
    const answer = await send(() => reservations.skip(uuid), {
      refusal: 'Impossible de passer cette réservation.',
      failure: apiErrorMessage,
    });
    void haptic(answer ? 'success' : 'error');
    if (!answer) return;
    const outcome = isSet(answer.data?.nextNotified)
      ? 'le membre suivant a été notifié.'
      : "plus personne en file d'attente.";
    showToast(`Réservation passée — ${outcome}`);
    reload();
  };

  const skipQueueMember = ({ borrow_uuid: uuid, borrower_name, queue_expires_at }: QueueRow) => {
    if (!uuid || skippingUuid) return;
    void haptic('medium');
    const name = borrower_name || 'ce membre';
    const expiry = shortMoment(queue_expires_at);
    const window = expiry && ` Sa fenêtre de confirmation expire le ${expiry}.`;
    alert(
      'Passer au suivant ?',
      `${name} perdra sa réservation de « ${book.title || 'ce livre'} » : il sera notifié et pourra rejoindre la file si le livre reste disponible. Le membre suivant sera prévenu immédiatement et recevra sa propre fenêtre de confirmation pour venir récupérer le livre.${window}`,
      [
        { text: 'Annuler', style: 'cancel' },
        {
          text: 'Passer au suivant',
          style: 'destructive',
          onPress: () => void skip(uuid, () => passOver(uuid)),
        },
      ],
      { cancelable: true },
    );
  };
  return { skippingUuid, skipQueueMember };
}
