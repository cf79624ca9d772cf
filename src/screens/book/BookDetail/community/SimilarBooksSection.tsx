import { ScrollView, Text, View } from 'react-native';

import { books, type Book } from '../../../../api/books';
import { useAppNavigation } from '../../../../app/navigation/useAppNavigation';
import { BookCard } from '../../../../components/book/BookCard';
import { useLoad } from '../../../../hooks/useLoad';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import { SectionTitle } from '../SectionTitle';

const MOST = 6;

/** Other books of the same genre; nothing where there are none. */
export function SimilarBooksSection({ book: { uuid, genre } }: { book: Book }) {
  return uuid && genre ? <SameGenre uuid={uuid} genre={genre} /> : null;
}

function SameGenre({ uuid, genre }: { uuid: string; genre: string }) {
  const navigation = useAppNavigation();
  const { data, isLoading, failure } = useLoad(() => books.ofGenre(genre), {
    key: `${uuid} ${genre}`,
  });
  const found = Array.isArray(data) ? data : [];
  const others = found.filter((other) => other.uuid !== uuid).slice(0, MOST);
  const s = others.length > 1 ? 's' : '';

  if (isLoading || failure !== null || others.length === 0) return null;
  return (
    <View style={styles.section}>
      <View>
        <SectionTitle>Dans le même genre</SectionTitle>
        <Text style={styles.subtitle}>{`${others.length} autre${s} livre${s} · ${genre}`}</Text>
      </View>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.scroller}
        contentContainerStyle={styles.row}
      >
        {others.map((other) => (
          <BookCard
            key={other.uuid}
            book={other}
            onPress={() => navigation.navigate('BookDetail', { bookUuid: other.uuid })}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = themedStyles(() => ({
  section: { gap: Spacing.sm },
  subtitle: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    fontStyle: 'italic',
    lineHeight: 19,
  },
  // Over the page's margins, up to the edges of the screen.
  scroller: { marginHorizontal: -Spacing.lg },
  row: { gap: 12, paddingHorizontal: Spacing.lg },
}));
