import { useState } from 'react';

import { adminBorrows, type AdminBorrowRow } from '../../../api/adminBorrows';
import { useToast } from '../../../feedback/ToastProvider';
import { useBusy } from '../../../hooks/useBusy';
import { alert } from '../../../platform/alert';

const DAYS = 7;

/** A loan that got no more time, and why. */
export interface Failed {
  loan: AdminBorrowRow;
  reason: string;
}

interface Selection {
  picked: readonly AdminBorrowRow[];
  stop: () => void;
}

/** Gives all picked loans a week more. */
export function useBulkExtension({ picked, stop }: Selection) {
  const { showToast } = useToast();
  const [isRunning, run] = useBusy();
  const [progress, setProgress] = useState('');
  const [failed, setFailed] = useState<Failed[]>([]);

  const extendAll = () =>
    run(async () => {
      const tell = (place: number) => setProgress(`${place}/${picked.length} traités`);
      const reasons = await adminBorrows.extendAll(picked, DAYS, tell);
      const left = picked.flatMap((loan, index) => {
        const reason = reasons[index];
        return reason ? { loan, reason } : [];
      });
      setProgress('');
      setFailed(left);
      stop();
      const outcome = `${picked.length - left.length} prolongé(s)`;
      if (left.length > 0) showToast(`${outcome}, ${left.length} échec(s)`, 'error');
      else showToast(outcome);
    });

  const ask = () => {
    if (picked.length === 0) return showToast('Aucun emprunt sélectionné', 'error');
    alert('Prolonger la sélection', `Prolonger ${picked.length} emprunt(s) de ${DAYS} jours ?`, [
      { text: 'Annuler', style: 'cancel' },
      { text: 'Prolonger', onPress: () => void extendAll() },
    ]);
  };
  return { ask, isRunning, progress: progress || 'Traitement…', failed, forget: () => setFailed([]) };
}
