import type { Borrow } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/errors';
import { qr } from '../../../api/qr';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusyKey } from '../../../hooks/useBusyKey';
import { useSend } from '../../../hooks/useSend';
import { haptic } from '../../../utils/haptic';
import { useQrScreen } from '../shared/useQrScreen';
import { requestFacts } from '../shared/requestFacts';

const LONG_TOAST = 5000;

/** Asks for the code with which a book is handed over, and shows it. */
export function usePickupCode(isRelay: boolean) {
  const { showToast } = useToast();
  const { send } = useSend();
  const openQr = useQrScreen();
  const [codeUuid, run] = useBusyKey();

  const askForCode = async (request: Borrow) => {
    const ask = isRelay ? qr.relayHandover : qr.handover;
    const answer = await send(() => ask(request.uuid), {
      refusal: 'Impossible de générer le QR de remise.',
      failure: apiErrorMessage,
    });
    void haptic(answer ? 'success' : 'error');
    if (!answer) return;
    const { name, title } = requestFacts(request);
    const { instruction, bookTitle } = answer.data ?? {};
    openQr({
      mode: 'peer-handover',
      borrowUuid: request.uuid,
      qrData: answer.data ?? {},
      instruction:
        instruction ||
        (isRelay
          ? "Montrez ce QR à l'emprunteur pour confirmer la récupération au point relais."
          : `Montrez ce QR à ${name || "l'emprunteur"} lors de la remise physique.`),
      bookTitle: bookTitle || title,
    });
    showToast("QR de remise généré — présentez-le à l'emprunteur.", 'success', LONG_TOAST);
  };

  return {
    /** The request for which a code is on its way: one at a time. */
    codeUuid,
    askForCode: (request: Borrow) => void run(request.uuid, () => askForCode(request)),
  };
}
