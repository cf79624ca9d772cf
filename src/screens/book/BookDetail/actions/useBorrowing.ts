import { useState } from 'react';

import { borrows, reservations } from '../../../../api/borrows';
import { apiErrorMessage, failureOf } from '../../../../api/errors';
import { useToast } from '../../../../feedback/ToastProvider';
import { useBusy, type Run } from '../../../../hooks/useBusy';
import { useSend } from '../../../../hooks/useSend';
import { useLanguage } from '../../../../i18n/LanguageProvider';
import { formatDate } from '../../../../utils/dates';
import { haptic } from '../../../../utils/haptic';
import { loansMayChange } from '../../../../utils/loansMayChange';
import type { Borrowing, BorrowRules, CopyList } from '../BookDetail';
import { copyPlace, isFree } from '../data/copyPlace';
import { borrowError } from './borrowError';

interface Options {
  bookUuid: string;
  /** The copy that the page was opened for. */
  targetCopyUuid: string | null;
  copies: CopyList | null;
  rules: BorrowRules;
  /** Of the page's other changes, which run one at a time. */
  submit: Run;
  onRequested: () => void;
}

const LONG_TOAST = 6000;

/** Asking for a loan, now or in the queue. */
export function useBorrowing(options: Options): Borrowing {
  const { bookUuid, targetCopyUuid, copies, rules, submit, onRequested } = options;
  const { showToast } = useToast();
  const { t } = useLanguage();
  const { send } = useSend();
  const [isOpen, setOpen] = useState(false);
  const [typedDays, setTypedDays] = useState<string | null>(null);
  const [chosenCopy, setChosenCopy] = useState<string | null>(null);
  const [isSending, run] = useBusy();

  const free = copies?.data.filter(isFree) ?? [];
  const dueDays = typedDays ?? String(rules.borrowDurationDefault);

  const request = async (days: number) => {
    // A copy that is lent meanwhile would have the request refused.
    const canAsk = (uuid: string | null) => !copies || free.some((copy) => copy.uuid === uuid);
    const copyUuid = [chosenCopy, targetCopyUuid].find((uuid) => uuid && canAsk(uuid));
    const answer = await borrows.request({
      bookUuid,
      dueDays: days,
      ...(copyUuid && { copyUuid }),
    });
    if (!answer.success) {
      showToast(
        borrowError(answer, t) ?? (answer.message || t('borrows.err_generic')),
        'error',
      );
      return;
    }
    const rank = answer.data?.queuePosition ?? answer.queuePosition ?? 0;
    const date = formatDate(answer.data?.estimatedDate ?? answer.estimatedDate, {
      weekday: undefined,
    });
    showToast(
      rank > 0
        ? `Vous êtes en file d'attente (rang ${rank}). Date estimée : ${date || 'à venir'}.`
        : "Demande d'emprunt envoyée — disponible immédiatement.",
      'success',
      LONG_TOAST,
    );
    setChosenCopy(null);
    void haptic('success');
    loansMayChange();
    onRequested();
  };

  const tellFailure = (error: unknown) => {
    if (failureOf(error) !== 'kept') {
      showToast(apiErrorMessage(error), 'error');
      return;
    }
    showToast('Demande enregistrée hors-ligne. Elle sera envoyée à la reconnexion.', 'info');
    void haptic('light');
  };

  return {
    ...rules,
    availableCopiesForBorrow: free,
    hasMultipleBorrowLocations: free.length > 1,
    showModal: isOpen,
    setShowModal: setOpen,
    dueDays,
    setDueDays: setTypedDays,
    selectedBorrowCopyUuid: chosenCopy,
    setSelectedBorrowCopyUuid: setChosenCopy,
    loading: isSending,
    openBorrowModal: () => {
      setChosenCopy(null);
      setOpen(true);
    },
    handleBorrow: async () => {
      const { borrowDurationMin: min, borrowDurationMax: max } = rules;
      const days = parseInt(dueDays, 10);
      if (days >= min && days <= max) await run(() => request(days).catch(tellFailure));
      else showToast(`Durée entre ${min} et ${max} jours`, 'error');
      setOpen(false);
    },
    handleReserve: () =>
      submit(async () => {
        const answer = await send(() => reservations.create(bookUuid));
        if (!answer) return;
        loansMayChange();
        showToast("Ajouté à la file d'attente !");
      }),
    borrowLocationLabel: copyPlace,
  };
}
