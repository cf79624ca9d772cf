import type { User } from '../../../api/auth';
import type { Book, BookCopy } from '../../../api/books';
import { borrows } from '../../../api/borrows';
import type { ApiResponse } from '../../../api/client/api';
import { apiErrorMessage, failureOf } from '../../../api/client/errors';
import { useToast } from '../../../feedback/useToast';
import { useSend } from '../../../hooks/useSend';
import type { Translate } from '../../../i18n/createTranslate';
import { fr, type TranslationKey } from '../../../i18n/fr';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { formatDate } from '../../../utils/dates';
import { haptic } from '../../../utils/haptic';
import { isFree } from '../shared/copyPlace';

export interface BorrowRules {
  loans: number;
  mostLoans: number;
  leastDays: number;
  mostDays: number;
  usualDays: number;
}

export const borrowRules = (member: User | null): BorrowRules => ({
  loans: member?.active_borrows ?? 0,
  mostLoans: member?.borrow_limit ?? 3,
  leastDays: member?.borrow_duration_min ?? 3,
  mostDays: member?.borrow_duration_max ?? 30,
  usualDays: member?.borrow_duration_default ?? 14,
});

export function useBorrowRequest(book: Book, copies: BookCopy[] | undefined, rules: BorrowRules) {
  const { showToast } = useToast();
  const { t } = useLanguage();
  const { send, isBusy } = useSend();

  /** Without a chosen copy, asks for the one that the page was opened for. If that is lent, the service chooses. */
  const request = async (typedDays: string, chosen: string | null, shown?: string) => {
    const { leastDays, mostDays } = rules;
    const dueDays = parseInt(typedDays, 10);
    if (!(dueDays >= leastDays && dueDays <= mostDays)) {
      showToast(`Durée entre ${leastDays} et ${mostDays} jours`, 'error');
      return;
    }
    const isShownFree = !copies || copies.some((copy) => copy.uuid === shown && isFree(copy));
    const copyUuid = chosen ?? (isShownFree ? shown : undefined);
    const answer = await send(
      async () => {
        const wish = { bookUuid: book.uuid, dueDays, ...(copyUuid && { copyUuid }) };
        const outcome = await borrows.request(wish, book.title);
        return { ...outcome, message: borrowError(outcome, t) ?? outcome.message };
      },
      { refusal: t('borrows.err_generic'), failure: failureText },
    );
    if (!answer) return;
    const rank = answer.data?.queuePosition ?? answer.queuePosition ?? 0;
    const date = formatDate(answer.data?.estimatedDate ?? answer.estimatedDate, {
      weekday: undefined,
    });
    showToast(
      rank > 0
        ? `Vous êtes en file d'attente (rang ${rank}). Date estimée : ${date || 'à venir'}.`
        : "Demande d'emprunt envoyée — disponible immédiatement.",
      'success',
      6000,
    );
    void haptic('success');
  };
  return { isSending: isBusy(), request };
}

function failureText(error: unknown): string {
  if (failureOf(error) !== 'unsent') return apiErrorMessage(error);
  void haptic('light');
  return 'Demande enregistrée hors-ligne. Elle sera envoyée à la reconnexion.';
}

const TEXTS = new Map<string | undefined, TranslationKey>([
  ['QUOTA_REACHED', 'borrows.err_quota_reached'],
  ['ALREADY_REQUESTED', 'borrows.err_already_requested'],
  ['COPY_NOT_FOUND', 'borrows.err_copy_not_found'],
  ['COPY_BOOK_MISMATCH', 'borrows.err_copy_not_found'],
  ['COPY_UNAVAILABLE', 'borrows.err_copy_unavailable'],
  ['COPY_WITHDRAWN', 'borrows.err_copy_withdrawn'],
  ['NO_HOLDER', 'borrows.err_no_holder'],
  ['BOOK_UNAVAILABLE', 'borrows.err_book_unavailable'],
]);

/** Null when the app has no text of its own for the reason. */
export function borrowError(
  { code, message }: Pick<ApiResponse, 'code' | 'message'>,
  t: Translate,
): string | null {
  if (code === 'BORROWS_PAUSED') {
    const reason = message?.trim();
    return reason && reason !== fr['borrows.err_paused']
      ? t('borrows.err_paused_with_reason', { reason })
      : t('borrows.err_paused');
  }
  const key = TEXTS.get(code);
  return key ? t(key) : null;
}
