import { adminBorrows, type AdminBorrowRow, type AdminQueueMember } from '../../../api/adminBorrows';
import { apiErrorMessage } from '../../../api/errors';
import { alert } from '../../../platform/alert';
import { queueOf } from './loanFacts';
import { useDecision } from './useDecision';

/** Takes members out of a waiting line, one at a time. */
export function useEjection(loan: AdminBorrowRow, onChange: (loan: AdminBorrowRow) => void) {
  const { decide, busyKey } = useDecision();

  const eject = async (entryUuid: string) => {
    const answer = await decide(entryUuid, () => adminBorrows.eject(loan, entryUuid), apiErrorMessage);
    if (!answer) return;
    onChange({
      ...loan,
      queue_count: Number(answer.data?.queue_count) || 0,
      queue_members: queueOf(loan)
        .filter(({ borrow_uuid: uuid }) => uuid !== entryUuid)
        .map((member, index) => ({ ...member, queue_position: index + 1 })),
    });
    alert('Succès', answer.message || "Membre retiré de la file d'attente.");
  };

  const askToEject = ({ borrow_uuid: uuid, borrower_name: name }: AdminQueueMember) => {
    if (!uuid || busyKey !== null) return;
    alert(
      'Éjecter de la file d\'attente',
      `Retirer ${name || 'ce membre'} de la file d'attente ?\n\nLe membre sera notifié, l'exemplaire éventuellement verrouillé sera libéré et le suivant sera promu si un exemplaire est disponible.`,
      [
        { text: 'Annuler', style: 'cancel' },
        { text: 'Éjecter', style: 'destructive', onPress: () => void eject(uuid) },
      ],
      { cancelable: true },
    );
  };
  return { ejected: busyKey, askToEject };
}
