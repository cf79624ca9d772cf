import { books } from '../../../api/books';
import { useRecord } from '../../../hooks/useRecord';
import { useToggle } from '../../../hooks/useToggle';
import { haptic } from '../../../utils/haptic';

const isAmong = (wished: { uuid: string }[] | undefined, uuid: string) =>
  wished?.some((book) => book.uuid === uuid) ?? false;

/** The books that the member wishes for. They also change on the books' own pages. */
export function useHearts() {
  const { data, answer } = useRecord(['wishes'], books.wishlist, { shows: ['wishes'], freshFor: 0 });
  const { isOn, toggle } = useToggle({
    said: (uuid) => isAmong(data, uuid),
    saidAt: answer,
    send: books.toggleWishlist,
    ask: async (uuid) => {
      const { success, data: wished } = await books.wishlist();
      return success ? isAmong(wished, uuid) : undefined;
    },
    lastWishWins: true,
    isSilent: true,
  });
  return {
    isOn,
    toggle: (uuid: string) => {
      void haptic('light');
      toggle(uuid);
    },
  };
}
