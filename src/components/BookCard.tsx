import { Pressable, Text, View } from 'react-native';

import type { Book } from '../api/books';
import { a11yBtn, minHitSlop } from '../feedback/a11y';
import { Icon } from '../feedback/Icon';
import { themedStyles } from '../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../theme/tokens';
import { bookFacts, type BookFacts } from './bookCard/bookFacts';
import { CardFigures } from './bookCard/CardFigures';
import { CardStatus } from './bookCard/CardStatus';
import { HeartButton } from './bookCard/HeartButton';
import { CoverImage } from './CoverImage';

interface Props {
  book?: Book | null;
  onPress?: () => void;
  onShowSummary?: (book: Book) => void;
  apiBase?: string;
  showWishlist?: boolean;
  wishlistHas?: boolean;
  onToggleWishlist?: (uuid: string) => void;
}

function spokenLabel(title: string, author: string, { status, distance, rating }: BookFacts) {
  const where = distance === null ? '' : ` À ${distance} km.`;
  const rated = rating > 0 ? ` Noté ${rating.toFixed(1)} sur 5.` : '';
  return `${title} par ${author}. ${status}.${where}${rated}`;
}

/**
 * A book of the catalogue. Its buttons stand beside the large one, not in it: browsers forbid that,
 * and screen readers skip what is inside a button.
 */
export function BookCard({
  book,
  onPress,
  onShowSummary,
  apiBase = '',
  showWishlist = false,
  wishlistHas = false,
  onToggleWishlist,
}: Props) {
  if (!book) return null;
  const { uuid, title } = book;
  const author = book.author || 'Auteur inconnu';
  const facts = bookFacts(book);
  const { distance, place } = facts;
  const showSummary = facts.hasSummary && onShowSummary;

  return (
    <View style={styles.card}>
      <Pressable
        {...a11yBtn(spokenLabel(title, author, facts))}
        onPress={onPress}
        style={({ pressed }) => [styles.main, pressed && styles.pressed]}
      >
        <CoverImage
          coverExternal={book.cover_external}
          coverUrl={book.cover_url}
          apiBase={apiBase}
          iconSize={28}
          accessibilityLabel={`Couverture du livre ${title}`}
          style={styles.cover}
        />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <Text numberOfLines={1} style={styles.author}>
            {author}
          </Text>
          <CardStatus {...facts} />
          {distance !== null && (
            <View style={styles.distance}>
              <Icon name="map-pin" size={11} color={Colors.gold} />
              <Text style={styles.distanceText}>
                {place ? `${place} · ${distance}` : distance}
              </Text>
            </View>
          )}
          <CardFigures {...facts} />
        </View>
      </Pressable>
      {showWishlist && onToggleWishlist && (
        <HeartButton title={title} isWished={wishlistHas} onPress={() => onToggleWishlist(uuid)} />
      )}
      <Pressable
        {...a11yBtn(showSummary ? `Voir le résumé de ${title}` : `Voir les détails de ${title}`)}
        hitSlop={minHitSlop}
        onPress={showSummary ? () => showSummary(book) : onPress}
        style={({ pressed }) => [styles.foot, pressed && styles.pressed]}
      >
        <Icon name={showSummary ? 'align-left' : 'info'} size={12} color={Colors.gold} />
        <Text style={styles.footText}>{showSummary ? 'Résumé' : 'Détails'}</Text>
        <Icon name={showSummary ? 'chevron-up' : 'chevron-right'} size={12} color={Colors.gold} />
      </Pressable>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    width: 180,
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
