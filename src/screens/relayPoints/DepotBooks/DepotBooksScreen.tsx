import { type RouteProp, useNavigation, useRoute } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { books, type Book } from '../../../api/books';
import type { MainStackParams } from '../../../app/navigation/params';
import { BookRow } from '../../../components/book/BookRow';
import { Badge } from '../../../components/notices/Badge';
import { ListPage } from '../../../components/pages/ListPage';
import { Page } from '../../../components/pages/Page';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';

const keyOf = ({ copy_uuid, uuid }: Book) => copy_uuid || uuid;

export function DepotBooksScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'DepotBooks'>>();
  const { depotId = '', depotName, memberUuid, memberName } = params ?? {};
  const navigation = useNavigation();
  const title = `Livres — ${memberUuid ? memberName || 'Membre relais' : depotName || 'Dépôt'}`;
  const place = memberUuid ? 'chez ce membre relais' : 'dans ce point relais';
  const isNowhere = !memberUuid && depotId === '';

  const held = usePaginatedList({
    key: ['books kept', memberUuid || depotId],
    fetcher: () => (memberUuid ? books.ofMember(memberUuid) : books.atDepot(depotId)),
    pageSize: Infinity,
    autoFetch: !isNowhere,
    keyOf,
    shows: ['copies'],
  });
  const count = held.data.length;

  if (isNowhere) {
    return (
      <Page title={title} right={false}>
        <View style={styles.nowhere}>
          <Text style={[texts.small, styles.centred]}>Point relais introuvable.</Text>
        </View>
      </Page>
    );
  }
  return (
    <ListPage
      title={title}
      right={false}
      list={held}
      keyOf={keyOf}
      renderItem={({ item }) => (
        <KeptBook
          book={item}
          onPress={() => navigation.navigate('BookDetail', { bookUuid: item.uuid })}
        />
      )}
      empty={{ icon: 'book-open', title: `Aucun livre ${place}` }}
      end={null}
    >
      {/* The blank keeps the line's height, so that the rows do not move when the number comes. */}
      <Text style={[texts.small, styles.centred]}>
        {held.isKnown ? `${counted(count, 'livre')} ${place}` : ' '}
      </Text>
    </ListPage>
  );
}

function KeptBook({ book, onPress }: { book: Book; onPress: () => void }) {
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
      onPress={onPress}
    >
      <View style={styles.state}>
        <Badge label={isAvailable ? 'Disponible' : 'Emprunté'} available={isAvailable} />
        {genre ? <Text style={texts.small}>{genre}</Text> : null}
      </View>
    </BookRow>
  );
}

const styles = themedStyles(() => ({
  nowhere: { flex: 1, justifyContent: 'center' },
  centred: { paddingHorizontal: Spacing.md, textAlign: 'center' },
  cover: { width: 40, height: 56, borderRadius: 4 },
  state: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginTop: 2 },
}));
