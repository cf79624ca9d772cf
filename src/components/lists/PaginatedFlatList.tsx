import { memo, type ReactElement, type Ref } from 'react';
import {
  FlatList,
  Text,
  View,
  type FlatListProps,
  type ListRenderItem,
  type ListRenderItemInfo,
} from 'react-native';

import { a11yLive } from '../../utils/a11y';
import { Icon } from '../icons/Icon';
import { listPace } from '../../platform/listPace';
import { RefreshControl } from '../../platform/RefreshControl';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { DefaultSkeletonCard } from './DefaultSkeletonCard';
import { ListFooter } from './ListFooter';
import { OutlineButton } from '../buttons/OutlineButton';

interface Props<Item> extends Omit<FlatListProps<Item>, 'data' | 'onEndReached' | 'onRefresh'> {
  data: Item[];
  renderItem: ListRenderItem<Item>;
  loading?: boolean;
  loadingMore?: boolean;
  refreshing?: boolean;
  hasMore?: boolean;
  error?: string | null;
  onEndReached?: () => void;
  onRefresh?: () => void;
  onRetry?: () => void;
  separatorHeight?: number;
  skeletonRenderer?: () => ReactElement;
  skeletonCount?: number;
  ref?: Ref<FlatList<Item>>;
}

interface RowProps extends ListRenderItemInfo<unknown> {
  render: ListRenderItem<unknown>;
  extraData: unknown;
}

/**
 * At each step of a scroll the browser's list draws every row anew, fifty of them: fast scrolling
 * then runs into blank stretches. This way only new and changed rows are drawn.
 */
const Row = memo(function Row({ render, item, index, separators }: RowProps) {
  return render({ item, index, separators });
});

/** Draws the state of `usePaginatedList`: placeholders, an error, rows, or what stands for none. */
export function PaginatedFlatList<Item>({
  data,
  renderItem,
  loading = false,
  loadingMore = false,
  refreshing = false,
  hasMore = false,
  error,
  onEndReached,
  onRefresh,
  onRetry,
  contentContainerStyle,
  separatorHeight = 0,
  skeletonRenderer: Skeleton = DefaultSkeletonCard,
  skeletonCount = 6,
  ...list
}: Props<Item>) {
  if (loading) {
    return (
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel="Chargement en cours"
        style={[styles.skeletons, contentContainerStyle]}
      >
        {Array.from({ length: skeletonCount }, (_, place) => (
          <Skeleton key={`sk-${place}`} />
        ))}
      </View>
    );
  }

  const isEmpty = data.length === 0;
  if (error && isEmpty) {
    return (
      <View style={styles.failure}>
        <View {...a11yLive('assertive')} accessibilityRole="alert" style={styles.notice}>
          <Icon name="alert-triangle" size={36} color={Colors.danger} />
          <Text style={styles.error}>{error}</Text>
        </View>
        {onRetry ? <OutlineButton label="Réessayer" onPress={() => onRetry()} /> : null}
      </View>
    );
  }

  return (
    <FlatList
      data={data}
      renderItem={(row) => (
        <Row {...row} render={renderItem as ListRenderItem<unknown>} extraData={list.extraData} />
      )}
      contentContainerStyle={[isEmpty && styles.empty, contentContainerStyle]}
      ItemSeparatorComponent={
        separatorHeight > 0 ? <View style={{ height: separatorHeight }} /> : undefined
      }
      ListFooterComponent={
        <ListFooter loadingMore={loadingMore} hasMore={hasMore} isEmpty={isEmpty} />
      }
      refreshControl={
        <RefreshControl
          refreshing={refreshing}
          onRefresh={onRefresh}
          tintColor={Colors.gold}
          colors={[Colors.gold]}
        />
      }
      onEndReached={onEndReached && (() => onEndReached())}
      onEndReachedThreshold={0.3}
      initialNumToRender={8}
      windowSize={10}
      {...listPace}
      removeClippedSubviews
      {...list}
    />
  );
}

const styles = themedStyles(() => ({
  skeletons: { gap: 12, padding: Spacing.lg },
  failure: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.md,
    padding: Spacing.lg,
    backgroundColor: Colors.bg,
  },
  notice: { alignItems: 'center', gap: Spacing.md },
  error: {
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 13,
    textAlign: 'center',
  },
  empty: { flexGrow: 1 },
}));
