import { borrows, type Borrow } from '../../../api/borrows';
import type { ApiResponse } from '../../../api/client';
import { apiErrorMessage } from '../../../api/errors';
import { qr } from '../../../api/qr';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusyKey } from '../../../hooks/useBusyKey';
import { useSend } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';
import { loanTitle } from '../shared/bookNames';
import type { Lists } from './useLists';
import type { OverlayState } from './useOverlay';
import { useQrScreen } from '../shared/useQrScreen';

interface Options extends Pick<Lists, 'loadAll'>, Pick<OverlayState, 'closeOverlay'> {}

/** An answer without a code is a refusal. */
async function withCode<Data>(answer: Promise<ApiResponse<Data>>): Promise<ApiResponse<Data>> {
  const { success, ...rest } = await answer;
  return { ...rest, success: success && !!rest.data };
}

/** The codes that the member shows: to a requester, to the next in line, again to a receiver. */
export function useCodes({ loadAll, closeOverlay }: Options) {
  const { showToast } = useToast();
  const { send } = useSend(loadAll);
  const openQr = useQrScreen();
  const [codeUuid, ask] = useBusyKey();

  const askForHandover = async (request: Borrow) => {
    const answer = await send(() => withCode(qr.handover(request.uuid)), {
      refusal: 'Impossible de générer le QR.',
      failure: apiErrorMessage,
    });
    if (!answer) return;
    const name = request.borrower_name || request.member_name || "l'emprunteur";
    closeOverlay();
    openQr({
      mode: 'borrow_handover',
      borrowUuid: request.uuid,
      qrData: answer.data,
      instruction: `Montrez ce QR à ${name} pour confirmer la remise.`,
      bookTitle: loanTitle(request),
    });
  };

  const askForTransfer = async (loan: Borrow) => {
    const answer = await send(() => withCode(borrows.passOn(loan.uuid)), {
      refusal: 'Erreur lors du transfert.',
      failure: apiErrorMessage,
    });
    if (!answer?.data) return;
    const { borrowUuid, nextBorrowUuid, nextBorrowerName } = answer.data;
    void haptic('success');
    openQr({
      mode: 'borrow_handover',
      borrowUuid: borrowUuid ?? nextBorrowUuid ?? undefined,
      qrData: answer.data,
      instruction: `Montrez ce QR à ${nextBorrowerName || "l'emprunteur suivant"} pour confirmer le transfert du livre.`,
      bookTitle: loanTitle(loan),
    });
  };

  const askAgain = async (loan: Borrow) => {
    const { success, data } = await borrows.returnCode(loan.uuid);
    if (!success || !data?.qr) return;
    closeOverlay();
    openQr({
      mode: 'return_handover',
      borrowUuid: loan.uuid,
      qrData: data.qr,
      instruction: 'Montrez ce QR au récepteur.',
      bookTitle: loanTitle(loan),
    });
  };

  return {
    /** The request or loan for which a code is on its way. */
    codeUuid,
    generateHandoverQR: (request: Borrow) => {
      void haptic('light');
      void ask(request.uuid, () => askForHandover(request));
    },
    transferToNext: (loan: Borrow) => {
      void haptic('light');
      void ask(loan.uuid, () => askForTransfer(loan));
    },
    showReturnQR: (loan: Borrow) => {
      void ask(loan.uuid, () =>
        askAgain(loan).catch((error: unknown) => showToast(apiErrorMessage(error), 'error')),
      );
    },
  };
}
