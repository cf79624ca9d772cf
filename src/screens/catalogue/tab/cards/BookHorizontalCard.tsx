import { memo } from 'react';
import { Pressable, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import type { Book } from '../../../../api/books';
import type { useAppNavigation } from '../../../../app/navigation/useAppNavigation';
import { CoverImage } from '../../../../components/CoverImage';
import { a11yBtn, minHitSlop } from '../../../../feedback/a11y';
import { Icon } from '../../../../feedback/Icon';
import type { Translate } from '../../../../i18n/createTranslate';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';
import { CardBadge } from './CardBadge';
import { CardFigures } from './CardFigures';
import { HeartButton } from './HeartButton';
import { bookFacts } from './bookFacts';

export const CARD_WIDTH = 180;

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
 * A book of the catalogue. Its buttons stand beside the large one, not in it: browsers forbid that,
 * and screen readers skip what is inside a button. Dozens stand on a page that draws at each key
 * typed, so a card draws again only when its own props change.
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
  const { isAvailable, isNew, distance, hasSummary } = bookFacts(b);
  const status = t(isAvailable ? 'catalogue.available' : 'catalogue.borrowed');
  const spoken = `${b.title} par ${b.author}. ${status}.`;

  const openDetails = () =>
    nav.navigate('BookDetail', { bookUuid: b.uuid, book: b, adminMode: isAdmin });
  const open = () => (reviewMode ? nav.navigate('BookReview', { book: b }) : openDetails());

  return (
    <View style={[styles.card, cardStyle]}>
      <Pressable
        {...a11yBtn(isNew ? `${spoken} Ajouté récemment au catalogue.` : spoken)}
        onPress={open}
        style={({ pressed }) => [styles.main, pressed && styles.pressed]}
      >
        <CoverImage
          coverExternal={b.cover_external}
          coverUrl={b.cover_url}
          iconSize={28}
          accessibilityLabel={`Couverture du livre ${b.title}`}
          style={styles.cover}
        />
        {isNew && (
          <View style={styles.ribbon}>
            <Text maxFontSizeMultiplier={1} style={styles.ribbonText}>
              NEW
            </Text>
          </View>
        )}
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.title}>
            {b.title}
          </Text>
          <Text numberOfLines={1} style={styles.author}>
            {b.author}
          </Text>
          <CardBadge book={b} t={t} />
          {distance !== null && (
            <View style={styles.distance}>
              <Icon name="map-pin" size={11} color={Colors.gold} />
              <Text numberOfLines={1} style={styles.distanceText}>
                {distance}
              </Text>
            </View>
          )}
          <CardFigures book={b} />
        </View>
      </Pressable>
      <HeartButton
        title={b.title}
        isWished={wishlistHas}
        onPress={() => onToggleWishlist(b.uuid)}
      />
      <Pressable
        {...a11yBtn(
          hasSummary ? `Voir le résumé de ${b.title}` : `Voir les détails de ${b.title}`,
        )}
        hitSlop={minHitSlop}
        onPress={hasSummary ? () => onShowSummary(b) : openDetails}
        style={({ pressed }) => [styles.foot, pressed && styles.pressed]}
      >
        <Icon name={hasSummary ? 'align-left' : 'info'} size={12} color={Colors.gold} />
        <Text style={styles.footText}>{hasSummary ? 'Résumé' : 'Détails'}</Text>
        <Icon name={hasSummary ? 'chevron-up' : 'chevron-right'} size={12} color={Colors.gold} />
      </Pressable>
    </View>
  );
});

const styles = themedStyles(() => ({
  card: {
    width: CARD_WIDTH,
    minHeight: 272,
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  main: { flexGrow: 1 },
  pressed: { opacity: 0.92 },
  cover: { width: '100%', height: 130 },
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
  texts: { flexGrow: 1, justifyContent: 'space-between', gap: 2, padding: Spacing.sm },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 13, lineHeight: 17 },
  author: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 12, lineHeight: 16 },
  distance: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  distanceText: {
    flexShrink: 1,
    color: Colors.gold,
    fontFamily: Typography.sans,
    fontSize: 11,
    lineHeight: 15,
  },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 32,
    margin: Spacing.sm,
    marginTop: 0,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.sm,
    backgroundColor: Colors.goldBg,
  },
  footText: { color: Colors.gold, fontFamily: Typography.sansMedium, fontSize: 11 },
}));
