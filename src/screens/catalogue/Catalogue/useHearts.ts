import { books, type Book } from '../../../api/books';
import { useRecord } from '../../../hooks/useRecord';
import { useToggle } from '../../../hooks/useToggle';
import { haptic } from '../../../utils/haptic';

export function useHearts(shown: Book[]) {
  const { data, answer } = useRecord(['wishes'], books.wishlist, {
    shows: ['wishes'],
    freshFor: 0,
  });
  const wished = data ?? shown.filter((book) => book.in_wishlist);
  const { isOn, toggle } = useToggle({
    said: (uuid) => wished.some((book) => book.uuid === uuid),
    saidAt: answer,
    send: (uuid, wanted) => books.toggleWishlist(uuid, wanted === true),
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
