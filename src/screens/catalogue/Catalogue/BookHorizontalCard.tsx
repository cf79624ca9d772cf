import { useNavigation } from '@react-navigation/native';
import { memo } from 'react';
import { type StyleProp, Text, View, type ViewStyle } from 'react-native';

import type { Book } from '../../../api/books';
import { bookFacts, isAvailable } from '../../../components/book/bookFacts';
import { CardFrame } from '../../../components/book/CardFrame';
import { HeartButton } from '../../../components/book/HeartButton';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { useTimed } from '../../../hooks/useTimed';
import type { Translate } from '../../../i18n/createTranslate';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { DAY } from '../../../utils/durations';
import type { ViewMode } from './FilterRow';

interface Props {
  book: Book;
  isReview: boolean;
  isAdmin: boolean;
  isWished: boolean;
  onToggleWishlist: (uuid: string) => void;
  onShowSummary: (book: Book) => void;
  cardStyle?: StyleProp<ViewStyle>;
}

/** Memoised by hand: the page has dozens of cards, and is drawn again with each letter typed. */
export const BookHorizontalCard = memo(function BookHorizontalCard({
  book,
  isReview,
  isAdmin,
  isWished,
  onToggleWishlist,
  onShowSummary,
  cardStyle,
}: Props) {
  const navigation = useNavigation();
  const { t } = useLanguage();
  const { uuid, title, author } = book;
  const facts = catalogueFacts(book, t);
  const hasRibbon = useTimed((now) => isNew(book, now));
  const state = facts.withdrawal?.text ?? facts.status;
  const spoken = `${title}${author ? ` par ${author}` : ''}. ${state}.`;
  const openDetails = () =>
    navigation.navigate('BookDetail', { bookUuid: uuid, book, adminMode: isAdmin });

  return (
    <CardFrame
      book={book}
      author={author}
      facts={facts}
      distance={facts.distance}
      spoken={hasRibbon ? `${spoken} Ajouté récemment au catalogue.` : spoken}
      onPress={isReview ? () => navigation.navigate('BookReview', { book }) : openDetails}
      onShowSummary={facts.hasSummary && (() => onShowSummary(book))}
      onShowDetails={openDetails}
      ribbon={
        hasRibbon && (
          <View style={styles.ribbon}>
            <Text maxFontSizeMultiplier={1} style={styles.ribbonText}>
              NEW
            </Text>
          </View>
        )
      }
      heart={
        <HeartButton title={title} isWished={isWished} onPress={() => onToggleWishlist(uuid)} />
      }
      style={cardStyle}
    />
  );
});

const NEW_FOR_MS = 4 * DAY;

function isNew({ created_at: createdAt }: Book, now: number): boolean {
  const age = now - Date.parse(createdAt ?? '');
  return age > 0 && age < NEW_FOR_MS;
}

function withdrawalText(status: string, t: Translate): string {
  if (status === 'lost') return t('catalogue.withdraw_lost');
  if (status === 'damaged') return t('catalogue.withdraw_damaged');
  return t('catalogue.withdrawn');
}

function distanceOf({ distance, distance_label: label }: Book): string | null {
  if (distance === null || distance === undefined) return null;
  return label ? `${label} · ${distance}` : String(distance);
}

export function catalogueFacts(book: Book, t: Translate) {
  const facts = bookFacts(book);
  const isFree = isAvailable(book);
  const status = t(isFree ? 'catalogue.available' : 'catalogue.borrowed');
  return {
    ...facts,
    isAvailable: isFree,
    badge: status,
    status,
    withdrawal: facts.withdrawal && {
      icon: facts.withdrawal.icon,
      text: withdrawalText(book.withdrawal_status ?? '', t),
    },
    distance: distanceOf(book),
  };
}

export function BookSkeletons({ viewMode }: { viewMode: ViewMode }) {
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel="Chargement du catalogue"
      style={styles.page}
    >
      {viewMode === 'grid' ? (
        [1, 2, 3].map((row) => (
          <View key={row} style={styles.row}>
            <BookSkeletonCardGrid />
            <BookSkeletonCardGrid />
          </View>
        ))
      ) : (
        <View style={styles.row}>
          {[1, 2, 3, 4].map((card) => (
            <BookSkeletonCardHorizontal key={card} />
          ))}
        </View>
      )}
    </View>
  );
}

function BookSkeletonCardHorizontal() {
  return (
    <View style={[styles.card, styles.narrow]}>
      <SkeletonBlock height={130} borderRadius={Radius.sm} />
      <View style={styles.texts}>
        <SkeletonBlock width="85%" height={12} />
        <SkeletonBlock width="60%" height={10} />
        <View style={styles.pills}>
          <SkeletonBlock width={48} height={14} borderRadius={6} />
          <SkeletonBlock width={36} height={14} borderRadius={6} />
        </View>
      </View>
    </View>
  );
}

function BookSkeletonCardGrid() {
  return (
    <View style={[styles.card, styles.column]}>
      <SkeletonBlock height="auto" borderRadius={Radius.sm} style={styles.upright} />
      <View style={styles.texts}>
        <SkeletonBlock width="90%" height={12} />
        <SkeletonBlock width="60%" height={10} />
        <View style={styles.pills}>
          <SkeletonBlock width={48} height={12} />
          <SkeletonBlock width={32} height={12} />
        </View>
      </View>
    </View>
  );
}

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
  page: {
    flex: 1,
    gap: 12,
    overflow: 'hidden',
    paddingVertical: Spacing.sm,
    paddingHorizontal: Spacing.md,
  },
  row: { flexDirection: 'row', gap: 12 },
  card: {
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: Colors.border,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  narrow: { width: 160, height: 220 },
  column: { flex: 1, minHeight: 240 },
  upright: { aspectRatio: 0.75 },
  texts: { gap: 6, padding: Spacing.sm },
  pills: { flexDirection: 'row', gap: 6, marginTop: 6 },
}));
