import type { User } from '../../../api/auth';
import { borrows, type Borrow, type ReceiverType } from '../../../api/borrows';
import type { ApiResponse } from '../../../api/client/api';
import { apiErrorMessage } from '../../../api/client/errors';
import { ask } from '../../../feedback/ask';
import { LONG_TOAST_MS } from '../../../feedback/toastKinds';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { useStillHere } from '../../../hooks/useStillHere';
import { useAuth } from '../../../session/AuthProvider';
import { haptic } from '../../../utils/haptic';
import { loanTitle } from '../shared/loanTexts';
import { useCodePage } from '../shared/useCodePage';

/** The head office has no id. */
export interface Receiver {
  type: ReceiverType;
  id: number | string | null;
  name: string;
}

/** Whether a relay member may close the loan and keep the copy. */
export interface SelfKeep {
  blocked: boolean;
  queueCount: number;
}

const count = (value: unknown) => Number(value) || 0;

/** The service decides. Without its verdict, relay members may keep a book that nobody waits for. */
function selfKeepInfo(loan: Borrow | null, user: User | null): SelfKeep {
  if (!loan) return { blocked: false, queueCount: 0 };
  const { can_self_keep: verdict, self_keep_queue_count: verdictCount } = loan;
  const hasVerdict = verdict !== undefined || verdictCount !== undefined;
  const queueCount = count(hasVerdict ? verdictCount : loan.queue_count);
  const isAllowed = hasVerdict
    ? Number(verdict) === 1
    : !!user?.is_relay_member && queueCount === 0;
  return { blocked: !isAllowed, queueCount };
}

interface Closing {
  title: string;
  question: string;
  close: (uuid: string) => Promise<ApiResponse>;
  refusal: string;
  success: string;
}

const LONGER_TOAST_MS = 6000;

interface Options {
  loan: Borrow | null;
  onClose: () => void;
  onReturned: (uuid: string) => void;
}

export function useReturning({ loan, onClose, onReturned }: Options) {
  const { user } = useAuth();
  const { showToast } = useToast();
  const { send, isBusy } = useSend();
  const loanUuid = loan?.uuid ?? null;
  const openCode = useCodePage(loanUuid);
  const isStillHere = useStillHere(loanUuid);
  const isRelayMember = !!user?.is_relay_member;
  const isSubmitting = !!loan && isBusy(loan.uuid);
  const selfKeep = selfKeepInfo(loan, user);

  const refuse = (text: string) => {
    void haptic('error');
    showToast(text, 'error');
  };

  const askForCode = async ({ uuid, ...about }: Borrow, { type, id }: Receiver) => {
    const answer = await send(() => borrows.returnTo(uuid, type, type === 'org' ? null : id), {
      key: uuid,
      feel: 'success',
      refusal: 'Impossible de générer le QR de retour.',
      failure: apiErrorMessage,
    });
    if (!answer) return;
    const { instruction, bookTitle, redirectedFromOrg, receiverName } = answer.data ?? {};
    const isShown = openCode({
      mode: 'return_handover',
      borrowUuid: uuid,
      qrData: answer.data ?? {},
      instruction: instruction || 'Montrez ce QR au récepteur pour confirmer le retour.',
      bookTitle: bookTitle || loanTitle(about),
    });
    if (!isShown) return;
    showToast('QR de retour généré — présentez-le au récepteur.', 'success', LONG_TOAST_MS);
    if (!redirectedFromOrg) return;
    showToast(
      `Retour redirigé vers ${receiverName || 'un relais'} — les retours s'effectuent désormais via les relais.`,
      'warning',
      LONGER_TOAST_MS,
    );
  };

  const closeAtOnce = ({ uuid }: Borrow, { title, question, ...closing }: Closing) => {
    const close = async () => {
      const answer = await send(() => closing.close(uuid), {
        key: uuid,
        feel: 'success',
        refusal: closing.refusal,
        failure: apiErrorMessage,
      });
      if (!answer) return;
      if (isStillHere()) onClose();
      showToast(answer.message || closing.success, 'success', LONG_TOAST_MS);
      onReturned(uuid);
    };
    ask(title, question, { yes: 'Confirmer', onYes: close, by: 'phone', cancelable: true });
  };

  return {
    isRelayMember,
    canSelfReturn: isRelayMember && !!user?.relay_depot_id,
    selfKeep,
    isSubmitting,
    returnTo: (receiver: Receiver) => {
      if (!loan || isSubmitting) return;
      if (receiver.type !== 'org' && !receiver.id) refuse('Veuillez sélectionner un récepteur.');
      else void askForCode(loan, receiver);
    },
    selfReturn: () => {
      if (!loan || isSubmitting) return;
      closeAtOnce(loan, {
        title: 'Auto-retour',
        question: `Clôturer l'emprunt de « ${loanTitle(loan)} » et remettre l'exemplaire en stock dans votre point relais ?\n\nAction immédiate, sans QR — annulable pendant 5 minutes.`,
        close: borrows.selfReturn,
        refusal: 'Auto-retour impossible.',
        success: 'Livre remis en stock chez vous.',
      });
    },
    keep: () => {
      if (!loan || isSubmitting) return;
      if (selfKeep.blocked) {
        refuse(
          `Ce livre a une file d'attente (${selfKeep.queueCount} membre(s)) — remettez l'exemplaire au suivant via « Transférer au suivant » ou « Rendre au relais ».`,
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

export type Returning = ReturnType<typeof useReturning>;
