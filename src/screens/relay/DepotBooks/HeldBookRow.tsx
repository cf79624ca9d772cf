import { Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import { Badge } from '../../../components/notices/Badge';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import { BookRow } from '../../../components/book/BookRow';

/** A copy kept at a relay point or by a relay member. */
export function HeldBookRow({ book, onOpen }: { book: Book; onOpen: () => void }) {
  const { title, author, genre } = book;
  const isAvailable = !!book.is_available;
  return (
    <BookRow
      title={title}
      author={author}
      coverExternal={book.cover_external}
      coverUrl={book.cover_url}
      coverStyle={styles.cover}
      accessibilityLabel={`Voir ${title}`}
      onPress={onOpen}
      style={styles.row}
    >
      <View style={styles.state}>
        <Badge label={isAvailable ? 'Disponible' : 'Emprunté'} available={isAvailable} />
        {genre ? <Text style={styles.genre}>{genre}</Text> : null}
      </View>
    </BookRow>
  );
}

const styles = themedStyles(() => ({
  row: { marginBottom: 0 },
  cover: { width: 40, height: 56, borderRadius: 4 },
  state: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginTop: 2 },
  genre: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
