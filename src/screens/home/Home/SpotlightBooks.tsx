import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { Book, ExternalBook } from '../../../api/books';
import { CoverImage } from '../../../components/book/CoverImage';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { SidewaysRow } from '../../../components/lists/SidewaysRow';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { ShortText } from '../../../components/texts/ShortText';
import { a11yHdr } from '../../../platform/a11y';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';

const SHOWN = 12;
/** Books from outside the catalogue have no id, or a shorter one. */
const SHORTEST_UUID = 12;

type SpotlightBook = Pick<ExternalBook, 'title' | 'coverUrl' | 'publishedDate'> &
  Partial<Pick<Book, 'uuid' | 'cover_url' | 'cover_external'>>;

interface Props {
  author: string;
  own: Book[];
  outside: ExternalBook[];
}

function rowOf({ own, outside }: Props): SpotlightBook[] {
  const titles = new Set(own.map(({ title }) => title.toLowerCase()));
  const others = outside.filter(({ title }) => !titles.has(title.toLowerCase()));
  return [...own, ...others].slice(0, SHOWN);
}

export function SpotlightBooks(props: Props) {
  const row = rowOf(props);
  const count = props.own.length;
  if (row.length === 0) return null;
  return (
    <View style={styles.section}>
      <View style={styles.head}>
        <Icon name="book" size={14} color={Colors.textMuted} />
        <Text {...a11yHdr(3)} style={texts.label}>
          SES LIVRES
        </Text>
        {count > 0 && <StatusBadge label={`${count} au catalogue`} variant="success" />}
      </View>
      <SidewaysRow style={styles.books}>
        {row.map((book, place) => (
          <BookTile key={book.uuid ?? place} book={book} author={props.author} />
        ))}
      </SidewaysRow>
    </View>
  );
}

function BookTile({ book, author }: { book: SpotlightBook; author: string }) {
  const navigation = useNavigation();
  const { uuid = '', title, coverUrl, cover_external, cover_url, publishedDate } = book;
  const isOwn = uuid.length >= SHORTEST_UUID;
  const open = () => {
    void haptic('light');
    if (isOwn) navigation.navigate('BookDetail', { bookUuid: uuid });
    else navigation.navigate('Catalogue', { initialSearch: title });
  };
  return (
    <Touch
      label={`${title} de ${author}${isOwn ? ' — disponible au catalogue' : ''}`}
      onPress={open}
      style={styles.book}
    >
      <View style={styles.place}>
        <CoverImage
          cover={{ cover_external: coverUrl || cover_external, cover_url }}
          iconSize={20}
          accessibilityLabel={`Couverture de ${title}`}
          style={[styles.cover, isOwn && styles.ownCover]}
        />
        {isOwn && (
          <View style={styles.check}>
            <Icon name="check" size={11} color={Colors.textInverse} />
          </View>
        )}
      </View>
      <ShortText lines={2} maxFontSizeMultiplier={1.3} style={[texts.fine, styles.title]}>
        {title}
      </ShortText>
      {publishedDate ? <Text style={texts.fine}>{publishedDate.slice(0, 4)}</Text> : null}
    </Touch>
  );
}

const styles = themedStyles(() => ({
  section: { gap: 6 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  // Room for the marks at the covers' corners.
  books: { gap: 6, paddingTop: 6 },
  book: { width: 92 },
  place: { alignSelf: 'flex-start', marginBottom: 4 },
  cover: {
    width: 72,
    height: 104,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: 6,
  },
  ownCover: { borderWidth: 2, borderColor: Colors.green },
  check: {
    position: 'absolute',
    top: -6,
    right: -6,
    padding: 3,
    borderRadius: Radius.full,
    backgroundColor: Colors.green,
  },
  title: { color: Colors.text },
}));
