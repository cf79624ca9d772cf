import { Pressable } from 'react-native';

import { isSet } from '../../../api/auth';
import { books, type Book } from '../../../api/books';
import { apiErrorMessage } from '../../../api/errors';
import { Icon } from '../../../components/icons/Icon';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useToggle } from '../../../hooks/useToggle';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { a11yToggle, minHitSlop, minTapStyle } from '../../../utils/a11y';

/** Whether the member wishes for the title, and how many members do. */
export function useWish(book: Book, bookAnswer: unknown) {
  const { uuid } = book;
  const wishes = useToggle({
    said: () => isSet(book.in_wishlist),
    saidAt: bookAnswer,
    send: () => books.toggleWishlist(uuid),
    ask: async () => {
      const { success, data } = await books.get(uuid);
      return success ? isSet(data?.in_wishlist) : undefined;
    },
    failure: apiErrorMessage,
  });
  return {
    isWished: wishes.isOn(uuid),
    count: Math.max(0, (Number(book.wishlist_count) || 0) + wishes.added(uuid)),
    isSending: wishes.isSending(uuid),
    toggle: () => wishes.toggle(uuid),
  };
}

interface Props {
  title: string;
  wish: ReturnType<typeof useWish>;
}

export function WishHeart({ title, wish: { isWished, isSending, toggle } }: Props) {
  const { isOffline } = useOfflineDisabled();
  const label = isWished ? `Retirer "${title}" des favoris` : `Ajouter "${title}" aux favoris`;
  return (
    <Pressable
      {...a11yToggle(isOffline ? `${label} (indisponible hors connexion)` : label, isWished)}
      disabled={isSending || isOffline}
      hitSlop={minHitSlop}
      onPress={toggle}
      style={({ pressed }) => [
        minTapStyle(),
        pressed && styles.pressed,
        isOffline && styles.cutOff,
      ]}
    >
      {isWished ? (
        <Icon name="heart" color={Colors.gold} fill={Colors.gold} />
      ) : (
        <Icon name="mci:heart-outline" color={Colors.textMuted} />
      )}
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  pressed: { opacity: 0.7 },
  cutOff: { opacity: 0.4 },
}));
