import { type RouteProp, useRoute } from '@react-navigation/native';
import { FlatList, Text, View } from 'react-native';
import { SafeAreaView, useSafeAreaInsets } from 'react-native-safe-area-context';

import { type Book, books } from '../../../api/books';
import type { ApiResponse } from '../../../api/client';
import type { MainStackParams } from '../../../app/navigation/params';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { BookRow } from '../../../components/book/BookRow';
import { Badge } from '../../../components/notices/Badge';
import { BackButton } from '../../../components/pages/BackButton';
import { useLoad } from '../../../hooks/useLoad';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { a11yHdr } from '../../../utils/a11y';
import { NothingThere } from '../shared/NothingThere';

/** What a relay point or a relay member keeps. */
export function DepotBooksScreen() {
  const { params } = useRoute<RouteProp<MainStackParams, 'DepotBooks'>>();
  const { depotId, depotName, memberUuid, memberName } = params ?? {};
  // A new key: the books of one place must not stand under the name of another.
  if (memberUuid) {
    return (
      <HeldBooks
        key={`member-${memberUuid}`}
        title={`Livres — ${memberName || 'Membre relais'}`}
        place="chez ce membre relais"
        ask={() => books.ofMember(memberUuid)}
      />
    );
  }
  if (depotId !== undefined && depotId !== '') {
    return (
      <HeldBooks
        key={`depot-${depotId}`}
        title={`Livres — ${depotName || 'Dépôt'}`}
        place="dans ce point relais"
        ask={() => books.atDepot(depotId)}
      />
    );
  }
  return (
    <View style={styles.nowhere}>
      <Text style={styles.count}>Point relais introuvable.</Text>
    </View>
  );
}

interface Props {
  title: string;
  place: string;
  ask: () => Promise<ApiResponse<Book[]>>;
}

function HeldBooks({ title, place, ask }: Props) {
  const navigation = useAppNavigation();
  const { bottom } = useSafeAreaInsets();
  const { data: held = [], ...load } = useLoad(ask);
  return (
    <SafeAreaView edges={['top']} style={styles.page}>
      <View style={styles.header}>
        <BackButton onPress={() => navigation.goBack()} />
        <Text {...a11yHdr()} style={styles.title}>
          {title}
        </Text>
        <View style={styles.side} />
      </View>
      <Text style={styles.count}>{`${held.length} livre${held.length > 1 ? 's' : ''} ${place}`}</Text>
      <FlatList
        data={held}
        keyExtractor={(book) => book.copy_uuid || book.uuid}
        renderItem={({ item }) => (
          <HeldBookRow
            book={item}
            onOpen={() => navigation.navigate('BookDetail', { bookUuid: item.uuid })}
          />
        )}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.list, { paddingBottom: Spacing.lg + bottom }]}
        ListEmptyComponent={
          load.isLoading ? null : <NothingThere icon="book-open" text={`Aucun livre ${place}`} />
        }
        refreshControl={
          <RefreshControl
            refreshing={load.isRefreshing}
            onRefresh={load.refresh}
            tintColor={Colors.gold}
            colors={[Colors.gold]}
          />
        }
      />
    </SafeAreaView>
  );
}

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
  page: { flex: 1, backgroundColor: Colors.bg },
  nowhere: { flex: 1, justifyContent: 'center', backgroundColor: Colors.bg },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Spacing.xs,
    minHeight: 56,
    paddingHorizontal: Spacing.sm,
    paddingTop: Spacing.sm,
  },
  side: { width: 44 },
  title: {
    flex: 1,
    color: Colors.text,
    fontFamily: Typography.serif,
    fontSize: 20,
    textAlign: 'center',
  },
  count: {
    paddingHorizontal: Spacing.md,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
  list: { gap: 10, padding: Spacing.md },
  row: { marginBottom: 0 },
  cover: { width: 40, height: 56, borderRadius: 4 },
  state: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8, marginTop: 2 },
  genre: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
