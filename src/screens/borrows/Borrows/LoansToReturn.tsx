import { useState } from 'react';

import { borrows, type Borrow } from '../../../api/borrows';
import { apiErrorMessage } from '../../../api/client/errors';
import { LONG_TOAST_MS } from '../../../feedback/toastKinds';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import { alert } from '../../../platform/device/alert';
import { haptic } from '../../../utils/haptic';
import { ReturnSheet } from '../returning/ReturnSheet';
import { loanTitle } from '../shared/loanTexts';
import { useCodePage, withCode } from '../shared/useCodePage';
import { LoanActionSheet } from './LoanActionSheet';
import { LoanToReturnCard } from './LoanToReturnCard';
import { latestOf } from './shownLists';

export function useLoansToReturn(loans: Borrow[], onReturned: (uuid: string) => void) {
  const [acted, setActed] = useState<Borrow | null>(null);
  const [returned, setReturned] = useState<Borrow | null>(null);
  const { isPassingOn, passOn } = usePassingOn();
  const { isExtending, askForExtension } = useExtension();
  return {
    renderLoan: (loan: Borrow) => (
      <LoanToReturnCard
        loan={loan}
        isBusy={isPassingOn(loan.uuid) || isExtending(loan.uuid)}
        onShowActions={() => setActed(loan)}
        onReturn={() => setReturned(loan)}
      />
    ),
    sheets: (
      <>
        <LoanActionSheet
          loan={latestOf(loans, acted)}
          onClose={() => setActed(null)}
          onPassOn={passOn}
          onReturn={setReturned}
          onExtend={askForExtension}
        />
        <ReturnSheet
          loan={latestOf(loans, returned)}
          onClose={() => setReturned(null)}
          onReturned={onReturned}
        />
      </>
    ),
  };
}

function usePassingOn() {
  const { send, isBusy } = useSend();
  const openCode = useCodePage();

  const passOn = async (loan: Borrow) => {
    void haptic('light');
    const answer = await send(() => withCode(borrows.passOn(loan.uuid)), {
      key: loan.uuid,
      refusal: 'Erreur lors du transfert.',
      failure: apiErrorMessage,
    });
    if (!answer?.data) return;
    const { borrowUuid, nextBorrowUuid, nextBorrowerName } = answer.data;
    void haptic('success');
    openCode({
      mode: 'borrow_handover',
      borrowUuid: borrowUuid ?? nextBorrowUuid ?? undefined,
      qrData: answer.data,
      instruction: `Montrez ce QR à ${nextBorrowerName || "l'emprunteur suivant"} pour confirmer le transfert du livre.`,
      bookTitle: loanTitle(loan),
    });
  };
  return { isPassingOn: isBusy, passOn };
}

const EXTENSIONS = [3, 7, 14];

function useExtension() {
  const { send, isBusy } = useSend();
  const { showToast } = useToast();

  const ask = async (loan: Borrow, days: number) => {
    const answer = await send(() => borrows.extend(loan.uuid, days, loanTitle(loan)), {
      key: loan.uuid,
      feel: 'success',
      refusal: 'Impossible de demander une extension.',
      failure: { unsent: "Erreur réseau : action mise en file d'attente." },
    });
    if (answer)
      showToast("Demande d'extension envoyée (validation admin).", 'success', LONG_TOAST_MS);
  };

  const askForExtension = (loan: Borrow) => {
    const choices = EXTENSIONS.map((days) => ({
      text: `+${days} jours`,
      onPress: () => {
        void haptic('medium');
        void ask(loan, days);
      },
    }));
    alert(
      'Demander une extension',
      `Combien de jours supplémentaires souhaitez-vous pour « ${loanTitle(loan)} » ?\n\nL'admin validera votre demande.`,
      [{ text: 'Annuler', style: 'cancel' }, ...choices],
      { cancelable: true },
    );
  };
  return { isExtending: isBusy, askForExtension };
}
