import type { Borrow } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/client/errors';
import { handovers } from '../../../api/handovers';
import { useSend } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';
import { loanTitle, requestFacts } from '../shared/loanTexts';
import { useCodePage, withCode } from '../shared/useCodePage';

/**
 * Shows the code that a requester scans to receive a book. `bookUuid` is that of the open sheet, if
 * the request stands in one: a code that comes after the sheet was closed is not shown.
 */
export function useHandoverCode(bookUuid?: string) {
  const { send, isBusy } = useSend();
  const openCode = useCodePage(bookUuid);

  const handOver = async (request: Borrow) => {
    void haptic('light');
    const answer = await send(() => withCode(handovers.handover(request.uuid)), {
      key: request.uuid,
      refusal: 'Impossible de générer le QR.',
      failure: apiErrorMessage,
    });
    if (!answer) return;
    const name = requestFacts(request).name || "l'emprunteur";
    openCode({
      mode: 'borrow_handover',
      borrowUuid: request.uuid,
      qrData: answer.data,
      instruction: `Montrez ce QR à ${name} pour confirmer la remise.`,
      bookTitle: loanTitle(request),
    });
  };
  return { isAsking: isBusy, handOver };
}
