import { useEffect } from 'react';
import { FlatList } from 'react-native';

import { animateTabBar, useTabBarScroll } from '../../../components/pages/tabBar';
import { RefreshControl } from '../../../platform/RefreshControl';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { ListEnd } from './BookListEnd';
import { bookKey, type BookListProps } from './BookListEnd';

/** Two columns that scroll down, and take the tab bar away meanwhile. */
export function BookGrid({
  books,
  renderBook,
  isLoadingMore,
  hasMore,
  hasNextFailed,
  onEndReached,
  isRefreshing,
  onRefresh,
}: BookListProps) {
  const tabBarScroll = useTabBarScroll();
  // Nothing else here would bring the bar back.
  useEffect(() => () => animateTabBar(0), []);

  return (
    <FlatList
      data={books}
      keyExtractor={bookKey}
      renderItem={renderBook}
      numColumns={2}
      columnWrapperStyle={styles.pair}
      contentContainerStyle={styles.content}
      ListFooterComponent={
        <ListEnd
          isLoading={isLoadingMore}
          hasMore={hasMore}
          onRetry={hasNextFailed && onEndReached}
        />
      }
      onEndReached={onEndReached}
      onEndReachedThreshold={0.5}
      refreshControl={
        <RefreshControl
          refreshing={isRefreshing}
          onRefresh={onRefresh}
          tintColor={Colors.gold}
          colors={[Colors.gold]}
        />
      }
      // Counted in pairs.
      initialNumToRender={4}
      maxToRenderPerBatch={3}
      windowSize={7}
      removeClippedSubviews
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      {...tabBarScroll}
    />
  );
}

const styles = themedStyles(() => ({
  // The gap between rows belongs to each row: the list measures rows to know where it is.
  pair: { gap: 12, marginBottom: 12 },
  content: { paddingTop: Spacing.sm, paddingHorizontal: Spacing.md, paddingBottom: 88 },
}));
