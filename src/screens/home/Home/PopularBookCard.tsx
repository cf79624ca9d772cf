import { Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import { BookCard } from '../../../components/book/BookCard';
import { Icon } from '../../../components/icons/Icon';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { RankBadge } from './RankBadge';

interface Props {
  book?: Book | null;
  /** From 1. */
  rank: number;
  onPress: () => void;
}

export function PopularBookCard({ book, rank, onPress }: Props) {
  if (!book) return null;
  const waiting = Number(book.queue_count) || 0;
  const wishing = Number(book.wishlist_count) || 0;
  return (
    <View style={styles.card}>
      <BookCard book={book} onPress={onPress} />
      <RankBadge rank={rank} />
      <View style={styles.strip}>
        <Counter icon="users" text={`${waiting} en file${waiting > 1 ? 's' : ''}`} color={waiting > 0 ? Colors.gold : null} />
        <Counter icon="heart" text={`${wishing} like${wishing > 1 ? 's' : ''}`} color={wishing > 0 ? Colors.danger : null} />
      </View>
    </View>
  );
}

interface CounterProps {
  icon: string;
  text: string;
  /** Null for a count of 0, which is drawn faintly. */
  color: string | null;
}

const Counter = ({ icon, text, color }: CounterProps) => (
  <View style={styles.counter}>
    <Icon name={icon} size={12} color={color ?? Colors.textFaint} />
    <Text numberOfLines={1} style={[texts.fine, { color: color ?? Colors.textFaint }]}>
      {text}
    </Text>
  </View>
);

const styles = themedStyles(() => ({
  card: { width: 180 },
  strip: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    padding: Spacing.sm,
    borderBottomLeftRadius: Radius.md,
    borderBottomRightRadius: Radius.md,
    backgroundColor: Colors.bgInput,
  },
  counter: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
}));
