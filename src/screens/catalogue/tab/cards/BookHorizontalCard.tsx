import { memo } from 'react';
import { Text, View, type StyleProp, type ViewStyle } from 'react-native';

import type { Book } from '../../../../api/books';
import type { useAppNavigation } from '../../../../app/navigation/useAppNavigation';
import { CardFrame } from '../../../../components/book/CardFrame';
import { HeartButton } from '../../../../components/book/HeartButton';
import type { Translate } from '../../../../i18n/createTranslate';
import { themedStyles } from '../../../../theme/themedStyles';
import { Typography } from '../../../../theme/tokens';
import { catalogueFacts } from './catalogueFacts';

interface Props {
  b: Book;
  t: Translate;
  reviewMode: boolean;
  isAdmin: boolean;
  nav: ReturnType<typeof useAppNavigation>;
  wishlistHas: boolean;
  onToggleWishlist: (uuid: string) => void;
  onShowSummary: (book: Book) => void;
  cardStyle?: StyleProp<ViewStyle>;
}

/**
 * A book in the catalogue's list. Dozens stand on a page that draws at each key typed, so a card
 * draws again only when its own props change.
 */
export const BookHorizontalCard = memo(function BookHorizontalCard({
  b,
  t,
  reviewMode,
  isAdmin,
  nav,
  wishlistHas,
  onToggleWishlist,
  onShowSummary,
  cardStyle,
}: Props) {
  const facts = catalogueFacts(b, t);
  const spoken = `${b.title} par ${b.author}. ${facts.status}.`;
  const openDetails = () =>
    nav.navigate('BookDetail', { bookUuid: b.uuid, book: b, adminMode: isAdmin });

  return (
    <CardFrame
      book={b}
      author={b.author}
      facts={facts}
      distance={facts.distance}
      spoken={facts.isNew ? `${spoken} Ajouté récemment au catalogue.` : spoken}
      onPress={reviewMode ? () => nav.navigate('BookReview', { book: b }) : openDetails}
      onShowSummary={facts.hasSummary && (() => onShowSummary(b))}
      onShowDetails={openDetails}
      ribbon={
        facts.isNew && (
          <View style={styles.ribbon}>
            <Text maxFontSizeMultiplier={1} style={styles.ribbonText}>
              NEW
            </Text>
          </View>
        )
      }
      heart={
        <HeartButton
          title={b.title}
          isWished={wishlistHas}
          onPress={() => onToggleWishlist(b.uuid)}
        />
      }
      style={cardStyle}
    />
  );
});

const styles = themedStyles(() => ({
  ribbon: {
    position: 'absolute',
    top: 12,
    left: -28,
    width: 100,
    alignItems: 'center',
    paddingVertical: 2,
    backgroundColor: '#dc2626',
    pointerEvents: 'none',
    transform: [{ rotate: '-35deg' }],
  },
  ribbonText: { color: '#FFFFFF', fontFamily: Typography.sansBold, fontSize: 9, lineHeight: 12 },
}));
