import { useState } from 'react';

import type { Book, BookCopy, WithdrawalStatus } from '../../../api/books';
import { isDone, outcomeOf } from '../../../api/client/attempt';
import { copies } from '../../../api/copies';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useClosePageIn } from '../../../hooks/useClosePage';
import { useFailureToast } from '../../../hooks/useSend';
import { useLeaveGuard } from '../../../hooks/useUnsavedChanges';
import { copyRefusal } from '../../../utils/copyRefusal';
import { haptic } from '../../../utils/haptic';

const REFUSALS = {
  in_movement:
    "Cet exemplaire est actuellement emprunté. Il ne peut pas être retiré tant qu'il n'est pas retourné.",
  withdrawn: 'Cet exemplaire a déjà été retiré par un autre administrateur. Retour à la fiche.',
};

const TIME_TO_READ_SUCCESS_MS = 1800;
const TIME_TO_READ_REFUSAL_MS = 1500;

function warningFor(book: Book, isLost: boolean): string {
  const paragraphs = [
    `"${book.title}" sera marqué indisponible à l'emprunt.`,
    "Si des membres sont en file d'attente sur cet exemplaire, ils seront notifiés et leurs demandes annulées.",
  ];
  if (isLost) {
    paragraphs.push(
      "Un livre déclaré perdu ne peut pas être réintégré. Si un emprunt est en cours, il sera clôturé et l'emprunteur notifié.",
    );
  }
  return paragraphs.join('\n\n');
}

export function useCopyWithdrawal(book: Book, active: BookCopy[], copyUuid?: string) {
  const { showToast } = useToast();
  const [chosen, setChosen] = useState(
    () => copyUuid || (active.length === 1 ? active[0]?.uuid : undefined),
  );
  const [reason, setReason] = useState<WithdrawalStatus | null>(null);
  const [details, setDetails] = useState('');
  const [isSending, run] = useBusy();
  const tellFailure = useFailureToast();
  const [leavesIn, setLeavesIn] = useState<number | null>(null);
  const leave = useLeaveGuard({ isDirty: details !== '' && leavesIn === null, isSending });
  useClosePageIn(leavesIn, leave);

  const refuse = (text: string) => {
    void haptic('warning');
    showToast(text, 'error');
  };

  const send = async (copy: string, status: WithdrawalStatus) => {
    const outcome = await outcomeOf(
      copies.withdraw(book.uuid, copy, status, details.trim() || undefined),
    );
    if (isDone(outcome)) {
      void haptic('success');
      showToast(outcome.message || 'Exemplaire retiré du catalogue');
      setLeavesIn(TIME_TO_READ_SUCCESS_MS);
      return;
    }
    const kind = outcome instanceof Error ? null : copyRefusal(outcome);
    void haptic(kind ? 'warning' : 'error');
    if (kind) showToast(REFUSALS[kind], 'warning');
    else tellFailure(outcome);
    if (kind === 'withdrawn') setLeavesIn(TIME_TO_READ_REFUSAL_MS);
  };

  return {
    chosen,
    choose: (copy: string) => {
      void haptic('light');
      setChosen(copy);
    },
    reason,
    setReason,
    details,
    setDetails,
    isSending,
    leave,
    isReady: !!chosen && !!reason && leavesIn === null,
    withdraw: () => {
      if (!reason) {
        refuse('Choisissez une raison');
      } else if (!chosen) {
        refuse('Aucun exemplaire sélectionné');
      } else {
        void haptic('heavy');
        const isLost = reason === 'lost';
        ask('Confirmer le retrait', warningFor(book, isLost), {
          yes: 'Confirmer',
          onYes: () => run(() => send(chosen, reason)),
          isDestructive: isLost,
          by: 'phone',
        });
      }
    },
  };
}
