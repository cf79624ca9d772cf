import { retroactive } from '../../../../api/retroactive';
import { useToast } from '../../../../feedback/ToastProvider';
import { useBusy } from '../../../../hooks/useBusy';
import { alert } from '../../../../platform/alert';
import type { Claim } from '../BookDetail';

const REFUSAL = 'Réclamation impossible';

/** Asking for a book that was declared in somebody's hands. */
export function useClaim(bookUuid: string, claimable: boolean, leave: () => void): Claim {
  const { showToast } = useToast();
  const [claiming, run] = useBusy();

  const claim = async () => {
    const { success, message } = await retroactive
      .claim(bookUuid)
      .catch((error: unknown) => ({
        success: false,
        message: error instanceof Error ? error.message : '',
      }));
    if (!success) {
      showToast(message || REFUSAL, 'error');
      return;
    }
    showToast('Réclamation enregistrée');
    leave();
  };

  return {
    claimable,
    claiming,
    handleClaimBook: () => {
      if (claiming) return;
      alert(
        '📖 Réclamer ce livre',
        'En réclamant ce livre, vous vous engagez à le recevoir dans les 14 jours. Le détenteur actuel sera notifié.',
        [
          { text: 'Annuler', style: 'cancel' },
          { text: 'Confirmer', onPress: () => void run(claim) },
        ],
      );
    },
  };
}
