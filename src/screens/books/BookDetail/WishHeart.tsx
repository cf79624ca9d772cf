import { books, type Book } from '../../../api/books';
import { apiErrorMessage } from '../../../api/client/errors';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { useOfflineDisabled } from '../../../hooks/useOfflineDisabled';
import { useToggle } from '../../../hooks/useToggle';
import { minHitSlop } from '../../../platform/a11y';
import { layout } from '../../../theme/texts';
import { Colors } from '../../../theme/tokens';

export function useWish(book: Book, bookAnswer: unknown) {
  const { uuid } = book;
  const wishes = useToggle({
    said: () => !!book.in_wishlist,
    saidAt: bookAnswer,
    send: (_, wanted) => books.toggleWishlist(uuid, wanted === true),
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
  isWished: boolean;
  isSending: boolean;
  onToggle: () => void;
}

export function WishHeart({ title, isWished, isSending, onToggle }: Props) {
  const { isOffline, disabledProps } = useOfflineDisabled();
  const label = isWished ? `Retirer "${title}" des favoris` : `Ajouter "${title}" aux favoris`;
  return (
    <Touch
      label={isOffline ? `${label} (indisponible hors connexion)` : label}
      role="checkbox"
      isChosen={isWished}
      hitSlop={minHitSlop}
      disabled={isSending || isOffline}
      onPress={onToggle}
      style={[layout.tap, { opacity: disabledProps.opacity }]}
    >
      {isWished ? (
        <Icon name="heart" color={Colors.gold} fill={Colors.gold} />
      ) : (
        <Icon name="mci:heart-outline" color={Colors.textMuted} />
      )}
    </Touch>
  );
}
