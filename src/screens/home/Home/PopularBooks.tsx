import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import type { Book } from '../../../api/books';
import { BookCard } from '../../../components/book/BookCard';
import { Icon } from '../../../components/icons/Icon';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { EmptyState } from '../../../components/pages/EmptyState';
import { ShortText } from '../../../components/texts/ShortText';
import { useToday } from '../../../hooks/useTimed';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { pickDaily } from '../../../utils/pickDaily';
import { SECTION_INTROS } from '../greeting/dailyTexts';
import { RankBadge } from './RankBadge';
import { SectionHead } from './SectionHead';

const PLACEHOLDER_HEIGHT = 312;

interface Props {
  books: Book[];
  isLoading: boolean;
  hasFailed: boolean;
  onRetry: () => void;
}

export function PopularBooks({ books, isLoading, hasFailed, onRetry }: Props) {
  const navigation = useNavigation();
  const today = useToday();
  return (
    <View style={layout.stack}>
      <SectionHead title={pickDaily(SECTION_INTROS.popular, today)} />
      {isLoading ? (
        <SkeletonBlock height={PLACEHOLDER_HEIGHT} borderRadius={Radius.md} />
      ) : books.length > 0 ? (
        <SidewaysRow style={styles.books}>
          {books.map((book, index) => (
            <PopularBookCard
              key={book.uuid}
              book={book}
              rank={index + 1}
              onPress={() => navigation.navigate('BookDetail', { bookUuid: book.uuid })}
            />
          ))}
        </SidewaysRow>
      ) : hasFailed ? (
        <EmptyState
          icon="cloud-off"
          title="Erreur de chargement"
          action={onRetry}
          actionLabel="Réessayer"
        />
      ) : (
        <EmptyState icon="help-circle" title="Aucun livre disponible" subtitle="Revenez bientôt." />
      )}
    </View>
  );
}

interface CardProps {
  book: Book;
  rank: number;
  onPress: () => void;
}

function PopularBookCard({ book, rank, onPress }: CardProps) {
  const waiting = Number(book.queue_count) || 0;
  const wishing = Number(book.wishlist_count) || 0;
  return (
    <View style={styles.card}>
      <BookCard book={book} onPress={onPress} />
      <RankBadge rank={rank} />
      <View style={styles.strip}>
        <Counter
          icon="users"
          text={`${waiting} en file${waiting > 1 ? 's' : ''}`}
          color={waiting > 0 ? Colors.gold : null}
        />
        <Counter
          icon="heart"
          text={`${wishing} like${wishing > 1 ? 's' : ''}`}
          color={wishing > 0 ? Colors.danger : null}
        />
      </View>
    </View>
  );
}

interface CounterProps {
  icon: string;
  text: string;
  color: string | null;
}

const Counter = ({ icon, text, color }: CounterProps) => (
  <View style={styles.counter}>
    <Icon name={icon} size={12} color={color ?? Colors.textFaint} />
    <ShortText lines={1} style={[texts.fine, { color: color ?? Colors.textFaint }]}>
      {text}
    </ShortText>
  </View>
);

const styles = themedStyles(() => ({
  books: { gap: Spacing.sm, paddingTop: Spacing.sm },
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
