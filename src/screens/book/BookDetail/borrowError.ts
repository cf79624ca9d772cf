import type { ApiResponse } from '../../../api/client';
import type { Translate } from '../../../i18n/createTranslate';
import { fr, type TranslationKey } from '../../../i18n/fr';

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

/** Why a loan was refused, or null for a reason without a text of ours. */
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
