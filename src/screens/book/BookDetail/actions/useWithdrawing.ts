import { useState } from 'react';

import type { WithdrawalStatus } from '../../../../api/books';
import { copies as copiesApi } from '../../../../api/copies';
import { useToast } from '../../../../feedback/ToastProvider';
import { useBusy } from '../../../../hooks/useBusy';
import { useSend } from '../../../../hooks/useSend';
import { buildCopyLabel } from '../../BookWithdraw/buildCopyLabel';
import type { CopyList, Withdrawing } from '../BookDetail';

/** Taking one copy out of the catalogue. */
export function useWithdrawing(
  bookUuid: string,
  copies: CopyList | null,
  onWithdrawn: () => void,
): Withdrawing {
  const { showToast } = useToast();
  const { send } = useSend();
  const [isOpen, setOpen] = useState(false);
  const [type, setType] = useState<WithdrawalStatus>('lost');
  const [reason, setReason] = useState('');
  const [chosen, setChosen] = useState<string | null>(null);
  const [isSending, run] = useBusy();

  const withdrawable = copies?.data.filter((copy) => copy.uuid && !copy.withdrawal_status) ?? [];
  const startOver = () => {
    setType('lost');
    setReason('');
    setChosen(null);
  };

  const withdraw = async (copy: string) => {
    const answer = await send(() =>
      copiesApi.withdraw(bookUuid, copy, type, reason.trim() || undefined),
    );
    if (!answer) return;
    showToast(answer.message || 'Exemplaire retiré du catalogue');
    setOpen(false);
    startOver();
    onWithdrawn();
  };

  return {
    withdrawableCopies: withdrawable,
    withdrawModal: isOpen,
    setWithdrawModal: setOpen,
    withdrawType: type,
    setWithdrawType: setType,
    withdrawReason: reason,
    setWithdrawReason: setReason,
    selectedWithdrawCopyUuid: chosen,
    setSelectedWithdrawCopyUuid: setChosen,
    withdrawLoading: isSending,
    openWithdrawModal: () => {
      startOver();
      if (withdrawable.length === 1) setChosen(withdrawable[0]?.uuid ?? null);
      setOpen(true);
    },
    withdrawCopyLabel: (copy, index) => buildCopyLabel(copy, index),
    handleWithdraw: async () => {
      if (!type) showToast('Sélectionnez un motif', 'error');
      else if (!chosen) showToast('Choisissez un exemplaire à retirer', 'error');
      else await run(() => withdraw(chosen));
    },
  };
}
