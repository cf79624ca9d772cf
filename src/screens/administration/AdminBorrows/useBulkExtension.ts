import { useState } from 'react';

import { adminBorrows, type AdminBorrowRow } from '../../../api/adminBorrows';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';

const DAYS = 7;

interface Selection {
  picked: readonly AdminBorrowRow[];
  stop: () => void;
}

export function useBulkExtension({ picked, stop }: Selection) {
  const { showToast } = useToast();
  const [isRunning, run] = useBusy();
  const [progress, setProgress] = useState('');

  const extendAll = () =>
    run(async () => {
      const tell = (place: number) => setProgress(`${place}/${picked.length} traités`);
      const extended = await adminBorrows.extendAll(picked, DAYS, tell);
      const failed = picked.length - extended;
      setProgress('');
      stop();
      const outcome = `${extended} prolongé(s)`;
      if (failed > 0) showToast(`${outcome}, ${failed} échec(s)`, 'error');
      else showToast(outcome);
    });

  const askToExtend = () => {
    if (picked.length === 0) return showToast('Aucun emprunt sélectionné', 'error');
    ask('Prolonger la sélection', `Prolonger ${picked.length} emprunt(s) de ${DAYS} jours ?`, {
      yes: 'Prolonger',
      onYes: extendAll,
      by: 'phone',
    });
  };
  return { ask: askToExtend, isRunning, progress: progress || 'Traitement…' };
}
