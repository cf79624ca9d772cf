import { isSet } from '../../../../api/auth';
import { books, type Book } from '../../../../api/books';
import { apiErrorMessage } from '../../../../api/errors';
import { useToast } from '../../../../feedback/ToastProvider';
import type { Run } from '../../../../hooks/useBusy';
import type { Wish } from '../BookDetail';

interface Options {
  bookUuid: string;
  book: Book | null;
  changeBook: (changes: Partial<Book>) => void;
  /** Once the service has the change. */
  onSent: () => void;
  submit: Run;
}

/** The heart: it turns at once, and back when the service does not follow. */
export function useWish({ bookUuid, book, changeBook, onSent, submit }: Options): Wish {
  const { showToast } = useToast();
  const inWishlist = isSet(book?.in_wishlist);
  const count = Number(book?.wishlist_count) || 0;

  const toggle = async () => {
    changeBook({
      in_wishlist: !inWishlist,
      wishlist_count: Math.max(0, inWishlist ? count - 1 : count + 1),
    });
    // A refusal and a failure are told alike.
    const failure = await books.toggleWishlist(bookUuid).then(
      (answer) => (answer.success ? null : answer),
      (error: unknown) => error ?? {},
    );
    if (failure) {
      changeBook({ in_wishlist: inWishlist, wishlist_count: count });
      showToast(apiErrorMessage(failure), 'error');
    }
    onSent();
  };
  return { inWishlist, toggleWishlist: () => submit(toggle) };
}
