import { Text, View } from 'react-native';

import type { Book } from '../../../api/books';
import { Badge } from '../../../components/Badge';
import { Card } from '../../../components/Card';
import { CoverImage } from '../../../components/CoverImage';
import { Icon } from '../../../feedback/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';

/** A copy kept at a relay point or by a relay member. */
export function HeldBookRow({ book, onOpen }: { book: Book; onOpen: () => void }) {
  const { title, author, genre } = book;
  const isAvailable = !!book.is_available;
  return (
    <Card onPress={onOpen} accessibilityLabel={`Voir ${title}`} style={styles.row}>
      <CoverImage
        coverExternal={book.cover_external}
        coverUrl={book.cover_url}
        iconSize={24}
        accessibilityLabel={`Couverture de ${title}`}
        style={styles.cover}
      />
      <View style={styles.texts}>
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {author ? (
          <Text numberOfLines={1} style={styles.muted}>
            {author}
          </Text>
        ) : null}
        <View style={styles.state}>
          <Badge label={isAvailable ? 'Disponible' : 'Emprunté'} available={isAvailable} />
          {genre ? <Text style={styles.muted}>{genre}</Text> : null}
        </View>
      </View>
      <Icon name="chevron-right" size={18} color={Colors.textFaint} />
    </Card>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 0 },
  cover: { width: 40, height: 56, borderRadius: 4 },
  texts: { flex: 1, gap: 3 },
  title: { color: Colors.text, fontFamily: Typography.sansBold, fontSize: 15, lineHeight: 20 },
  muted: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
  state: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginTop: 2 },
}));
