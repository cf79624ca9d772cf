import type { ReactNode } from 'react';
import { Pressable, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import type { Book } from '../../api/books';
import { a11yBtn, minHitSlop } from '../../utils/a11y';
import { Icon } from '../icons/Icon';
import { OneLineText } from '../../platform/OneLineText';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { CoverImage } from './CoverImage';
import { CardFigures } from './CardFigures';
import { CardStatus } from './CardStatus';
import type { BookFacts } from './bookFacts';

export const CARD_WIDTH = 180;

interface Props {
  book: Book;
  author?: string | null;
  facts: Pick<BookFacts, 'withdrawal' | 'isAvailable' | 'badge' | 'rating' | 'reviews' | 'wishes'>;
  distance?: string | number | null;
  /** What the card is called as a whole. */
  spoken: string;
  apiBase?: string;
  onPress?: () => void;
  /** Where the button at the foot leads: to the summary, or else to the details. */
  onShowSummary?: (() => void) | false;
  onShowDetails?: () => void;
  /** Over the cover. */
  ribbon?: ReactNode;
  /** A button in the cover's corner. */
  heart?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/**
 * What every card of a book looks like. Its buttons stand beside the large one, not in it: browsers
 * forbid that, and screen readers skip what is inside a button.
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
      <Pressable
        {...a11yBtn(spoken)}
        onPress={onPress}
        style={({ pressed }) => [styles.main, pressed && styles.pressed]}
      >
        <CoverImage
          coverExternal={cover_external}
          coverUrl={cover_url}
          apiBase={apiBase}
          iconSize={28}
          accessibilityLabel={`Couverture du livre ${title}`}
          style={styles.cover}
        />
        {ribbon}
        <View style={styles.texts}>
          <OneLineText minimumFontScale={0.8} style={styles.title}>
            {title}
          </OneLineText>
          <Text numberOfLines={1} style={styles.author}>
            {author}
          </Text>
          <CardStatus {...facts} />
          {distance !== null && distance !== undefined && (
            <View style={styles.distance}>
              <Icon name="map-pin" size={11} color={Colors.gold} />
              <Text style={styles.distanceText}>{distance}</Text>
            </View>
          )}
          <CardFigures {...facts} />
        </View>
      </Pressable>
      {heart}
      <Pressable
        {...a11yBtn(onShowSummary ? `Voir le résumé de ${title}` : `Voir les détails de ${title}`)}
        hitSlop={minHitSlop}
        onPress={onShowSummary || onShowDetails}
        style={({ pressed }) => [styles.foot, pressed && styles.pressed]}
      >
        <Icon name={onShowSummary ? 'align-left' : 'info'} size={12} color={Colors.gold} />
        <Text style={styles.footText}>{onShowSummary ? 'Résumé' : 'Détails'}</Text>
        <Icon name={onShowSummary ? 'chevron-up' : 'chevron-right'} size={12} color={Colors.gold} />
      </Pressable>
    </View>
  );
}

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
  // So close that a distance, which comes later, finds room without moving the others.
  texts: {
    flexGrow: 1,
    gap: 1,
    paddingVertical: 6,
    paddingHorizontal: Spacing.sm,
  },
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
