import { useState } from 'react';
import { Text, View } from 'react-native';

import { adminBorrows, type AdminBorrowRow } from '../../../api/adminBorrows';
import { BottomSheet } from '../../../components/sheets/BottomSheet';
import { ask } from '../../../feedback/ask';
import { useToast } from '../../../feedback/useToast';
import { useBusy } from '../../../hooks/useBusy';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useTimed } from '../../../hooks/useTimed';
import { texts } from '../../../theme/texts';
import { dueAfter, titleOf } from './loanFacts';

const DAYS = 7;

interface Failed {
  loan: AdminBorrowRow;
  reason: string;
}

interface Selection {
  picked: readonly AdminBorrowRow[];
  stop: () => void;
}

export function useBulkExtension({ picked, stop }: Selection) {
  const { showToast } = useToast();
  const [isRunning, run] = useBusy();
  const [progress, setProgress] = useState('');
  const [failed, setFailed] = useState<Failed[]>([]);

  const late = useTimed((now) => picked.filter((loan) => dueAfter(loan, DAYS) < now).length);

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

  const askToExtend = () => {
    if (picked.length === 0) return showToast('Aucun emprunt sélectionné', 'error');
    ask(
      'Prolonger la sélection',
      `Prolonger ${picked.length} emprunt(s) de ${DAYS} jours ?${late > 0 ? `\n\n${late} ${late > 1 ? 'resteront' : 'restera'} en retard.` : ''}`,
      { yes: 'Prolonger', onYes: extendAll, by: 'phone' },
    );
  };
  return {
    ask: askToExtend,
    isRunning,
    progress: progress || 'Traitement…',
    failed,
    forget: () => setFailed([]),
  };
}

export function FailedSheet({ failed, onClose }: { failed: Failed[]; onClose: () => void }) {
  const isOpen = failed.length > 0;
  const shown = useLastKnown(isOpen ? failed : undefined) ?? [];
  return (
    <BottomSheet
      visible={isOpen}
      title="Non prolongés"
      maxHeight="70%"
      closeLabel="Fermer"
      onClose={onClose}
    >
      {shown.map(({ loan, reason }) => (
        <View key={loan.borrow_uuid}>
          <Text style={texts.strong}>{titleOf(loan)}</Text>
          <Text style={texts.small}>{loan.member_name}</Text>
          <Text style={texts.error}>{reason}</Text>
        </View>
      ))}
    </BottomSheet>
  );
}
