import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Book } from '../../../api/books';
import { apiErrorMessage } from '../../../api/client/errors';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { QuotaBar } from '../../../components/figures/QuotaBar';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { SearchField } from '../../../components/inputs/SearchField';
import { PaginatedFlatList } from '../../../components/lists/PaginatedFlatList';
import { InfoBanner } from '../../../components/notices/InfoBanner';
import { NotificationBell } from '../../../components/pages/NotificationBell';
import { Page } from '../../../components/pages/Page';
import { useTabBarScroll } from '../../../components/pages/tabBar';
import { useAfter } from '../../../hooks/useAfter';
import type { IconName } from '../../../theme/iconName';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { AwaitedBooks } from './AwaitedBooks';
import { BorrowsSection } from './BorrowsSection';
import { BorrowSkeletonCard, HeldBookRow } from './HeldBookRow';
import { HeldBookSheet } from './HeldBookSheet';
import { IncomingRequests } from './IncomingRequests';
import { useLoansToReturn } from './LoansToReturn';
import { latestOf, shownLists } from './shownLists';
import { useBorrowsLists } from './useBorrowsLists';
import type { HeldBooks } from './useHeldBooks';

const ROOM_FOR_QUICK_ACTIONS = 170;

/** The lists below the loans show together once they have loaded, or after this time at the latest. */
const LONGEST_WAIT_MS = 5000;

const isEmpty = (rows: unknown[]) => rows.length === 0;

export function BorrowsScreen() {
  const navigation = useNavigation();
  const { bottom } = useSafeAreaInsets();
  const tabBarScroll = useTabBarScroll();
  // Null while the search field is closed.
  const [search, setSearch] = useState<string | null>(null);
  const [opened, setOpened] = useState<Book | null>(null);
  const query = search?.trim() ?? '';
  const isSearching = query !== '';
  const { held, loadError, clearLoadError, refresh, isRefreshing, ...lists } =
    useBorrowsLists(isSearching);
  const { requestsByBook, ...shown } = shownLists(lists, query);

  const toggleSearch = () => {
    void haptic('light');
    if (search === null) held.showFirst();
    setSearch(search === null ? '' : null);
  };
  const openBook = (book: Book) => {
    void haptic('light');
    setOpened(book);
  };
  const { renderLoan, sheets } = useLoansToReturn(lists.toReturn, lists.drop);
  const hasWaitedLong = useAfter(LONGEST_WAIT_MS);
  const isWaiting = lists.isLoading && !isSearching && !hasWaitedLong;
  const shownCount = isSearching ? Infinity : held.shownCount;
  const books = isWaiting ? [] : shown.heldBooks.slice(0, shownCount);
  const heldCount = isSearching ? shown.heldBooks.length : held.total;
  const placeholders = {
    // A new key once the loans show above: new placeholders appear, instead of the old ones moving down.
    key: lists.areLoansLoading ? 'all awaited' : 'rest awaited',
    draw: () => <Placeholders />,
  };
  const between = (
    <View style={styles.between}>
      <IncomingRequests requests={shown.incomingRequests} />
      <AwaitedBooks
        requests={shown.sentRequests}
        reservations={shown.reservations}
        isSearching={isSearching}
        onSettled={lists.drop}
      />
      {lists.hasNothing && !isSearching && (
        <Nothing icon="book-open" text="Aucun livre en votre possession pour le moment." />
      )}
      {!(isSearching && heldCount === 0) && (
        <BorrowsSection
          title={`Livres que je detiens${heldCount === null ? '' : ` (${heldCount})`}`}
        />
      )}
    </View>
  );
  const rows = [
    ...shown.toReturn.map((loan) => ({ key: loan.uuid, draw: () => renderLoan(loan) })),
    isWaiting ? placeholders : { key: 'between', draw: () => between },
    ...books.map((book) => ({
      key: book.uuid,
      draw: () => (
        <HeldBookRow
          book={book}
          requestCount={requestsByBook.get(book.uuid)?.length ?? 0}
          onOpen={() => openBook(book)}
        />
      ),
    })),
  ];
  return (
    <Page
      right={
        <View style={styles.controls}>
          <IconTouchable
            name={search === null ? 'search' : 'x'}
            size={22}
            color={search === null ? Colors.textMuted : Colors.gold}
            accessibilityLabel={
              search === null ? 'Rechercher dans mes livres' : 'Fermer la recherche'
            }
            onPress={toggleSearch}
          />
          <NotificationBell />
        </View>
      }
    >
      {search !== null && (
        <SearchField
          autoFocus
          value={search}
          onChangeText={setSearch}
          placeholder="Rechercher un livre, un auteur, un membre…"
          style={styles.below}
        />
      )}
      {!!loadError && (
        <InfoBanner
          variant="danger"
          message={`Impossible de charger vos emprunts. ${apiErrorMessage(loadError)}`}
          onClose={() => {
            clearLoadError();
            refresh();
          }}
          style={styles.below}
        />
      )}
      <PaginatedFlatList
        data={rows}
        renderItem={({ item }) => item.draw()}
        refreshing={isRefreshing}
        onRefresh={refresh}
        arrangement={query}
        ListHeaderComponent={
          <View style={styles.lists}>
            {!isSearching && (
              <ChoiceRow
                icon="package"
                title="Valider"
                detail="Saisir le code d'un colis reçu"
                onPress={() => navigation.navigate('QRScan', { mode: 'transfer_parcel' })}
              />
            )}
            {isSearching &&
              Object.values(shown).every(isEmpty) &&
              (lists.isLoading || (held.isIncomplete && !held.error) ? (
                <Placeholders />
              ) : (
                !loadError && <Nothing icon="search" text={`Aucun résultat pour « ${query} »`} />
              ))}
            {shown.toReturn.length > 0 && (
              <BorrowsSection title={`A rendre (${shown.toReturn.length})`} />
            )}
          </View>
        }
        ListFooterComponent={
          isWaiting ? null : (
            <View style={styles.end}>
              {!isSearching && isEmpty(books) && <NoHeldBooks {...held} />}
              {!isSearching && <MoreHeldBooks {...held} />}
              <QuotaBar {...lists.quota} />
            </View>
          )
        }
        contentContainerStyle={[styles.page, { paddingBottom: ROOM_FOR_QUICK_ACTIONS + bottom }]}
        {...tabBarScroll}
      />
      {sheets}
      <HeldBookSheet
        book={latestOf(lists.heldBooks, opened)}
        requests={(opened && requestsByBook.get(opened.uuid)) ?? []}
        onClose={() => setOpened(null)}
      />
    </Page>
  );
}

const Nothing = ({ icon, text }: { icon: IconName; text: string }) => (
  <View style={styles.nothing}>
    <Icon name={icon} size={36} color={Colors.textFaint} />
    <Text style={[texts.muted, texts.centred]}>{text}</Text>
  </View>
);

const Placeholders = () => (
  <View style={layout.stack}>
    <BorrowSkeletonCard />
    <BorrowSkeletonCard />
    <BorrowSkeletonCard />
  </View>
);

function NoHeldBooks({ isLoading, total }: HeldBooks) {
  if (!isLoading) return total === 0 ? <Text style={texts.muted}>Aucun livre detenu.</Text> : null;
  return <Placeholders />;
}

function MoreHeldBooks({ heldBooks, shownCount, total, isLoadingMore, showMore }: HeldBooks) {
  // After a reload fewer books may be loaded than were in view before.
  const remaining = (total ?? 0) - Math.min(shownCount, heldBooks.length);
  if (remaining <= 0) return null;
  return (
    <OutlineButton
      icon="chevron-down"
      label={isLoadingMore ? 'Chargement…' : `Afficher plus (${remaining} restants)`}
      accessibilityLabel={`Afficher plus de livres — ${remaining} restants`}
      disabled={isLoadingMore}
      onPress={showMore}
    />
  );
}

const styles = themedStyles(() => ({
  controls: { flexDirection: 'row' },
  below: { marginHorizontal: Spacing.md, marginBottom: Spacing.sm },
  page: { gap: Spacing.sm, paddingTop: Spacing.sm, paddingHorizontal: Spacing.md },
  lists: { gap: Spacing.lg },
  between: { gap: Spacing.lg, marginTop: Spacing.md },
  nothing: { alignItems: 'center', gap: 12, paddingVertical: Spacing.lg },
  end: { gap: Spacing.lg, marginTop: Spacing.sm },
}));
