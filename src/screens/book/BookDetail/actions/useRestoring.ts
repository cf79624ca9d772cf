import { books, type Book } from '../../../../api/books';
import { useToast } from '../../../../feedback/ToastProvider';
import type { Run } from '../../../../hooks/useBusy';
import { useSend } from '../../../../hooks/useSend';
import type { Restoring } from '../BookDetail';

interface Options {
  bookUuid: string;
  changeBook: (changes: Partial<Book>) => void;
  refreshCopies: () => Promise<void>;
  submit: Run;
  leave: () => void;
}

/** Time to read that the title is back. */
const BEFORE_LEAVING = 1500;

/** Bringing a withdrawn title back. */
export function useRestoring({
  bookUuid,
  changeBook,
  refreshCopies,
  submit,
  leave,
}: Options): Restoring {
  const { showToast } = useToast();
  const { send } = useSend();

  const restore = async (onRestored: () => unknown) => {
    const answer = await send(() => books.restore(bookUuid));
    if (!answer) return;
    showToast(answer.message || 'Livre réintégré');
    await onRestored();
  };
  return {
    handleRestore: () =>
      submit(() =>
        restore(() => {
          changeBook({ withdrawal_status: null, withdrawal_reason: null });
          void refreshCopies();
        }),
      ),
    handleReintegrateAndExit: () =>
      submit(() =>
        restore(async () => {
          await new Promise((resolve) => setTimeout(resolve, BEFORE_LEAVING));
          leave();
        }),
      ),
  };
}
