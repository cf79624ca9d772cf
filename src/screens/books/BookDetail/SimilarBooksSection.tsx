import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { books, type Book } from '../../../api/books';
import { BookCard } from '../../../components/book/BookCard';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useRecord } from '../../../hooks/useRecord';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';

const MOST_SHOWN = 6;

export function SimilarBooksSection({ book: { uuid, genre } }: { book: Book }) {
  return uuid && genre ? <SameGenre uuid={uuid} genre={genre} /> : null;
}

function SameGenre({ uuid, genre }: { uuid: string; genre: string }) {
  const navigation = useNavigation();
  const { data: found = [] } = useRecord(['books of genre', genre], () => books.ofGenre(genre));
  const others = found.filter((other) => other.uuid !== uuid).slice(0, MOST_SHOWN);

  if (others.length === 0) return null;
  return (
    <View style={layout.stack}>
      <View>
        <SectionTitle look="capitals">Dans le même genre</SectionTitle>
        <Text
          style={[texts.small, texts.italic]}
        >{`${counted(others.length, 'autre livre')} · ${genre}`}</Text>
      </View>
      <SidewaysRow margin={Spacing.lg} style={styles.row}>
        {others.map((other) => (
          <BookCard
            key={other.uuid}
            book={other}
            onPress={() => navigation.navigate('BookDetail', { bookUuid: other.uuid })}
          />
        ))}
      </SidewaysRow>
    </View>
  );
}

const styles = themedStyles(() => ({
  // Room for a card's focus ring.
  row: { paddingVertical: 4 },
}));
