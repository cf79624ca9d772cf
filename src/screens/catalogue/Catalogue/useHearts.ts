import { books } from '../../../api/books';
import { useRecord } from '../../../hooks/useRecord';
import { useToggle } from '../../../hooks/useToggle';
import { haptic } from '../../../utils/haptic';

const isAmong = (wished: { uuid: string }[] | undefined, uuid: string) =>
  wished?.some((book) => book.uuid === uuid) ?? false;

async function ask(uuid: string) {
  const { success, data } = await books.wishlist();
  return success ? isAmong(data, uuid) : undefined;
}

export function useHearts() {
  const { data, answer } = useRecord(['wishes'], books.wishlist, {
    shows: ['wishes'],
    freshFor: 0,
  });
  const { isOn, toggle } = useToggle({
    said: (uuid) => isAmong(data, uuid),
    saidAt: answer,
    send: async (uuid, wanted) => {
      // The service can only turn a wish round. Before the wishes are loaded, that could remove one.
      if (!answer && (await ask(uuid)) === wanted) return { success: true };
      return books.toggleWishlist(uuid, wanted === true);
    },
    ask,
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
