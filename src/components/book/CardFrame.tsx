import type { ReactNode } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';

import type { Book } from '../../api/books';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { ShortText } from '../texts/ShortText';
import type { BookFacts } from './bookFacts';
import { CoverImage } from './CoverImage';

export const CARD_WIDTH = 180;

interface Props {
  book: Book;
  author?: string | null;
  facts: Pick<BookFacts, 'withdrawal' | 'isAvailable' | 'badge' | 'rating' | 'reviews' | 'wishes'>;
  distance?: string | number | null;
  spoken: string;
  apiBase?: string;
  onPress?: () => void;
  onShowSummary?: (() => void) | false;
  onShowDetails?: () => void;
  ribbon?: ReactNode;
  heart?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/**
 * The small buttons stand beside the card's large one, not inside: browsers forbid nested buttons,
 * and screen readers skip them.
 */
export function CardFrame({
  book: { title, cover_external, cover_url },
  author,
  facts,
  distance,
  spoken,
  apiBase,
  onPress,
  onShowSummary,
  onShowDetails,
  ribbon,
  heart,
  style,
}: Props) {
  return (
    <View style={[styles.card, style]}>
      <Touch label={spoken} onPress={onPress} pressedStyle={styles.pressed} style={styles.main}>
        {/* Clips only the cover: the keyboard's focus ring lies outside the card. */}
        <View style={styles.upper}>
          <CoverImage
            cover={{ cover_external, cover_url }}
            apiBase={apiBase}
            iconSize={28}
            accessibilityLabel={`Couverture du livre ${title}`}
            style={styles.cover}
          />
          {ribbon}
        </View>
        <View style={styles.texts}>
          <ShortText lines={1} style={styles.title}>
            {title}
          </ShortText>
          <ShortText lines={1} style={texts.fine}>
            {author}
          </ShortText>
          <CardStatus {...facts} />
          {distance !== null && distance !== undefined && (
            <View style={styles.distance}>
              <Icon name="map-pin" size={11} color={Colors.gold} />
              <Text style={styles.distanceText}>{distance}</Text>
            </View>
          )}
          <CardFigures {...facts} />
        </View>
      </Touch>
      {heart}
      <Touch
        label={onShowSummary ? `Voir le résumé de ${title}` : `Voir les détails de ${title}`}
        onPress={onShowSummary || onShowDetails}
        pressedStyle={styles.pressed}
        style={styles.foot}
      >
        <Icon name={onShowSummary ? 'align-left' : 'info'} size={12} color={Colors.gold} />
        <Text style={styles.footText}>{onShowSummary ? 'Résumé' : 'Détails'}</Text>
        <Icon name={onShowSummary ? 'chevron-up' : 'chevron-right'} size={12} color={Colors.gold} />
      </Touch>
    </View>
  );
}

function CardStatus({
  withdrawal,
  isAvailable,
  badge,
}: Pick<BookFacts, 'withdrawal' | 'isAvailable' | 'badge'>) {
  if (withdrawal) {
    return (
      <View style={[styles.badge, styles.withdrawn]}>
        <Icon name={withdrawal.icon} size={10} color={Colors.red} />
        <Text style={[styles.text, { color: Colors.red }]}>{withdrawal.text}</Text>
      </View>
    );
  }
  const color = isAvailable ? Colors.green : Colors.gold;
  return (
    <View style={[styles.badge, isAvailable ? styles.available : styles.borrowed]}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <Text style={[styles.text, { color }]}>{badge}</Text>
    </View>
  );
}

interface CardFiguresProps {
  rating: number;
  reviews: number;
  wishes: number;
}

function CardFigures({ rating, reviews, wishes }: CardFiguresProps) {
  return (
    <View style={styles.row}>
      {rating > 0 && (
        <View style={styles.figure}>
          <Icon name="star" size={11} color={Colors.gold} />
          <Text style={[styles.figuresText, { color: Colors.gold }]}>{rating.toFixed(1)}</Text>
        </View>
      )}
      <View style={[styles.figure, reviews === 0 && styles.none]}>
        <Icon name="edit-3" size={11} color={Colors.textMuted} />
        <Text style={styles.figuresText}>{`${reviews} ${reviews > 1 ? 'revues' : 'revue'}`}</Text>
      </View>
      <View style={styles.figure}>
        <Icon name="heart" size={11} color={Colors.danger} />
        <Text style={[styles.figuresText, wishes === 0 && styles.none]}>{wishes}</Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: {
    width: CARD_WIDTH,
    minHeight: 272,
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  main: { flexGrow: 1, borderTopLeftRadius: Radius.md, borderTopRightRadius: Radius.md },
  upper: {
    overflow: 'hidden',
    borderTopLeftRadius: Radius.md - 1,
    borderTopRightRadius: Radius.md - 1,
  },
  pressed: { opacity: 0.92 },
  cover: { width: '100%', height: 130 },
  // Tight, so that a distance that arrives later fits without moving the rest.
  texts: {
    flexGrow: 1,
    gap: 1,
    paddingVertical: 6,
    paddingHorizontal: Spacing.sm,
  },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 13, lineHeight: 17 },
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
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 4,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderWidth: 1,
    borderRadius: Radius.sm,
  },
  withdrawn: { borderColor: Colors.dangerBorder, backgroundColor: Colors.dangerCard },
  available: { borderColor: Colors.successBorder, backgroundColor: Colors.successCard },
  borrowed: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
  dot: { width: 6, height: 6, borderRadius: 3 },
  text: { fontFamily: Typography.sansBold, fontSize: 11, lineHeight: 14 },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 8,
    marginTop: 'auto',
  },
  figure: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  none: { opacity: 0.8 },
  figuresText: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 11,
    lineHeight: 15,
  },
}));
