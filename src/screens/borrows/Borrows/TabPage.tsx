import { FlatList, Text, View, type ListRenderItem } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Book } from '../../../api/books';
import { OutlineButton } from '../../../components/buttons/OutlineButton';
import { QuotaBar } from '../../../components/figures/QuotaBar';
import { useTabBarScroll } from '../../../components/pages/tabBar';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { listPace } from '../../../platform/listPace';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { BorrowSkeletonCard } from './BorrowSkeletonCard';
import { MyBookRow } from './MyBookRow';
import { CirculatingLists } from './CirculatingLists';
import type { BorrowsTab } from './useBorrowsTab';

/** The round button of the quick actions lies over the page: the last line must come clear of it. */
const UNDER_BUTTON = 170;

/** One long page: what is under way, then the books that the member holds. */
export function TabPage({ tab }: { tab: BorrowsTab }) {
  const { t } = useLanguage();
  const { bottom } = useSafeAreaInsets();
  const tabBarScroll = useTabBarScroll();
  const { searchActive, heldBooksSorted, heldVisible, incomingByBook, openBookDetail } = tab;

  const renderBook: ListRenderItem<Book> = ({ item }) => (
    <MyBookRow
      b={item}
      incomingCount={incomingByBook.get(item.uuid)?.length ?? 0}
      t={t}
      onOpen={openBookDetail}
    />
  );
  return (
    <FlatList
      data={searchActive ? heldBooksSorted : heldBooksSorted.slice(0, heldVisible)}
      keyExtractor={({ uuid }) => uuid}
      renderItem={renderBook}
      ListHeaderComponent={<CirculatingLists tab={tab} />}
      ListEmptyComponent={searchActive ? null : <NoBooks isLoading={tab.initialLoading} />}
      ListFooterComponent={<PageEnd tab={tab} />}
      keyboardShouldPersistTaps="handled"
      refreshControl={
        <RefreshControl
          refreshing={tab.refreshing}
          onRefresh={() => void tab.onRefresh()}
          tintColor={Colors.gold}
          colors={[Colors.gold]}
        />
      }
      initialNumToRender={20}
      {...listPace}
      {...tabBarScroll}
      contentContainerStyle={[styles.page, { paddingBottom: UNDER_BUTTON + bottom }]}
    />
  );
}

function NoBooks({ isLoading }: { isLoading: boolean }) {
  if (!isLoading) return <Text style={styles.none}>Aucun livre detenu.</Text>;
  return (
    <View style={styles.skeletons}>
      <BorrowSkeletonCard />
      <BorrowSkeletonCard />
      <BorrowSkeletonCard />
    </View>
  );
}

function PageEnd({ tab }: { tab: BorrowsTab }) {
  const { searchActive, heldBooks, heldTotal, heldVisible, heldLoadingMore } = tab;
  // After a reload fewer may be there than the member had asked to see.
  const remaining = heldTotal - Math.min(heldVisible, heldBooks.length);
  return (
    <View style={styles.end}>
      {!searchActive && remaining > 0 && (
        <OutlineButton
          label={heldLoadingMore ? 'Chargement…' : `Afficher plus (${remaining} restants)`}
          accessibilityLabel={`Afficher plus de livres — ${remaining} restants`}
          disabled={heldLoadingMore}
          onPress={tab.showMoreHeldBooks}
        />
      )}
      <QuotaBar count={tab.quotaCount} limit={tab.quotaLimit} />
    </View>
  );
}

const styles = themedStyles(() => ({
  page: { gap: Spacing.sm, paddingTop: Spacing.sm, paddingHorizontal: Spacing.md },
  none: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 14, lineHeight: 20 },
  skeletons: { gap: Spacing.sm },
  end: { gap: Spacing.lg, marginTop: Spacing.sm },
}));
