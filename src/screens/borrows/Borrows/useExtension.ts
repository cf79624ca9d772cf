import { borrows, type Borrow } from '../../../api/borrows';
import { apiErrorMessage, NetworkError } from '../../../api/errors';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusyKey } from '../../../hooks/useBusyKey';
import { alert } from '../../../platform/alert';
import { haptic } from '../../../utils/haptic';
import { loanTitle } from '../shared/bookNames';

const CHOICES = [3, 7, 14];
const LONG_TOAST = 5000;

/** Asking to keep a book longer. Without a connection the request waits on the phone. */
export function useExtension() {
  const { showToast } = useToast();
  const [extendingUuid, extend] = useBusyKey();

  const ask = async (uuid: string, days: number) => {
    const { success, message } = await borrows.extend(uuid, days);
    void haptic(success ? 'success' : 'error');
    if (success) {
      showToast("Demande d'extension envoyée (validation admin).", 'success', LONG_TOAST);
    } else {
      showToast(message || 'Impossible de demander une extension.', 'error');
    }
  };
  const tellFailure = (error: unknown) => {
    void haptic('error');
    if (error instanceof NetworkError) {
      showToast("Erreur réseau : action mise en file d'attente.", 'warning');
    } else {
      showToast(apiErrorMessage(error), 'error');
    }
  };

  const handleRequestExtension = (loan: Borrow) => {
    const days = CHOICES.map((extraDays) => ({
      text: `+${extraDays} jours`,
      onPress: () => {
        void haptic('medium');
        void extend(loan.uuid, () => ask(loan.uuid, extraDays).catch(tellFailure));
      },
    }));
    alert(
      'Demander une extension',
      `Combien de jours supplémentaires souhaitez-vous pour « ${loanTitle(loan)} » ?\n\nL'admin validera votre demande.`,
      [{ text: 'Annuler', style: 'cancel' }, ...days],
      { cancelable: true },
    );
  };
  return { extendingUuid, handleRequestExtension };
}
