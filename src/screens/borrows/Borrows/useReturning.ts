import { isSet, type User } from '../../../api/auth';
import { borrows, type Borrow, type ReceiverType } from '../../../api/borrows';
import type { ApiResponse } from '../../../api/client';
import { apiErrorMessage } from '../../../api/errors';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusy } from '../../../hooks/useBusy';
import { useSend } from '../../../hooks/useSend';
import { alert } from '../../../platform/alert';
import { haptic } from '../../../utils/haptic';
import { loanTitle } from '../shared/bookNames';
import type { Lists } from './useLists';
import type { OverlayState } from './useOverlay';
import { selfKeepInfo } from './selfKeepInfo';
import { useQrScreen } from '../shared/useQrScreen';

interface Options
  extends Pick<Lists, 'dropRow' | 'loadAll'>, Pick<OverlayState, 'closeOverlay'> {
  user: User | null;
}

/** A way to close a loan at once, without a code. */
interface Closing {
  title: string;
  question: string;
  close: (uuid: string) => Promise<ApiResponse>;
  refusal: string;
  success: string;
}

const LONG_TOAST = 5000;
const LONGER_TOAST = 6000;

/** Giving a book back: to a receiver by a code, or at once for those who run a relay. */
export function useReturning({ user, dropRow, loadAll, closeOverlay }: Options) {
  const { showToast } = useToast();
  const { send } = useSend(loadAll);
  const openQr = useQrScreen();
  const [returnSubmitting, submit] = useBusy();

  const refuse = (text: string) => {
    void haptic('error');
    showToast(text, 'error');
  };

  const askForCode = async (loan: Borrow, type: ReceiverType, id: number | string | null) => {
    const answer = await send(() => borrows.returnTo(loan.uuid, type, type === 'org' ? null : id), {
      refusal: 'Impossible de générer le QR de retour.',
      failure: apiErrorMessage,
    });
    void haptic(answer ? 'success' : 'error');
    if (!answer) return;
    const { instruction, bookTitle, redirectedFromOrg, receiverName } = answer.data ?? {};
    closeOverlay();
    openQr({
      mode: 'return_handover',
      borrowUuid: loan.uuid,
      qrData: answer.data ?? {},
      instruction: instruction || 'Montrez ce QR au récepteur pour confirmer le retour.',
      bookTitle: bookTitle || loanTitle(loan),
    });
    showToast('QR de retour généré — présentez-le au récepteur.', 'success', LONG_TOAST);
    if (!isSet(redirectedFromOrg)) return;
    showToast(
      `Retour redirigé vers ${receiverName || 'un relais'} — les retours s'effectuent désormais via les relais.`,
      'warning',
      LONGER_TOAST,
    );
  };

  const closeAtOnce = (loan: Borrow, { title, question, ...closing }: Closing) => {
    const close = async () => {
      const answer = await send(() => closing.close(loan.uuid), {
        refusal: closing.refusal,
        failure: apiErrorMessage,
      });
      void haptic(answer ? 'success' : 'error');
      if (!answer) return;
      closeOverlay();
      showToast(answer.message || closing.success, 'success', LONG_TOAST);
      dropRow(loan.uuid);
      void loadAll();
    };
    const buttons = [
      { text: 'Annuler', style: 'cancel' as const },
      { text: 'Confirmer', onPress: () => void submit(close) },
    ];
    alert(title, question, buttons, { cancelable: true });
  };

  return {
    returnSubmitting,
    generateReturnQR: (loan: Borrow, type: ReceiverType, id: number | string | null) => {
      if (returnSubmitting) return;
      if (type !== 'org' && !id) refuse('Veuillez sélectionner un récepteur.');
      else void submit(() => askForCode(loan, type, id));
    },
    doSelfReturnFlow: (loan: Borrow) => {
      if (returnSubmitting) return;
      closeAtOnce(loan, {
        title: 'Auto-retour',
        question: `Clôturer l'emprunt de « ${loanTitle(loan)} » et remettre l'exemplaire en stock dans votre point relais ?\n\nAction immédiate, sans QR — annulable pendant 5 minutes.`,
        close: borrows.selfReturn,
        refusal: 'Auto-retour impossible.',
        success: 'Livre remis en stock chez vous.',
      });
    },
    doSelfKeepFlow: (loan: Borrow) => {
      if (returnSubmitting) return;
      const { blocked, queueCount } = selfKeepInfo(loan, user);
      if (blocked) {
        refuse(
          `Ce livre a une file d'attente (${queueCount} membre(s)) — remettez l'exemplaire au suivant via « Transférer au suivant » ou « Rendre au relais ».`,
        );
        return;
      }
      closeAtOnce(loan, {
        title: 'Devenir détenteur',
        question: `Clôturer l'emprunt de « ${loanTitle(loan)} » et devenir le DÉTENEUR de l'exemplaire ?\n\nL'exemplaire restera empruntable depuis vous. Action immédiate, sans QR.`,
        close: borrows.selfClose,
        refusal: 'Clôture impossible.',
        success: "Emprunt clôturé — vous êtes détenteur de l'exemplaire.",
      });
    },
  };
}
