import {
  memo,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  type ReactElement,
  type Ref,
} from 'react';
import {
  FlatList,
  Keyboard,
  Platform,
  Text,
  View,
  type FlatListProps,
  type ListRenderItem,
  type ListRenderItemInfo,
} from 'react-native';

import { a11yLive } from '../../platform/a11y';
import { listPace } from '../../platform/views/listPace';
import { RefreshControl } from '../../platform/views/RefreshControl';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../theme/tokens';
import { OutlineButton } from '../buttons/OutlineButton';
import { Icon } from '../icons/Icon';
import { keepListFieldInSight } from '../pages/fieldInSight';
import { DefaultSkeletonCard } from './DefaultSkeletonCard';
import { ListFooter } from './ListFooter';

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
  skeletonLabel?: string;
  ListErrorComponent?: ReactElement;
  isSought?: (item: Item) => boolean;
  keepsPlace?: boolean;
  arrangement?: string;
  ref?: Ref<FlatList<Item>>;
}

interface RowProps extends ListRenderItemInfo<unknown> {
  render: ListRenderItem<unknown>;
  extraData: unknown;
}

/**
 * In browsers FlatList draws every row again at each step of a scroll, which leaves blanks when
 * scrolling fast. Memoised, only new and changed rows are drawn.
 */
const Row = memo(function Row({ render, item, index, separators }: RowProps) {
  return render({ item, index, separators });
});

/**
 * The header stays mounted through loading, failing and empty lists: a search field in it keeps the
 * focus.
 */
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
  skeletonRenderer = DefaultSkeletonCard,
  skeletonCount = 6,
  skeletonLabel,
  ListEmptyComponent,
  ListErrorComponent,
  isSought,
  keepsPlace = false,
  arrangement,
  ref,
  ...list
}: Props<Item>) {
  const rows = useRef<FlatList<Item>>(null);
  useImperativeHandle(ref, () => rows.current!);
  useLayoutEffect(() => {
    if (loading && !keepsPlace) rows.current?.scrollToOffset({ offset: 0, animated: false });
  }, [loading, keepsPlace]);
  useLayoutEffect(() => {
    rows.current?.scrollToOffset({ offset: 0, animated: false });
  }, [arrangement]);

  const sought = isSought && !loading ? data.findIndex(isSought) : -1;
  // `scrollToIndex` fails for a row not measured yet: try again once the list has grown.
  const isMissed = useRef(false);
  const showSought = () => {
    isMissed.current = false;
    if (sought < 0) return;
    rows.current?.scrollToIndex({ index: sought, viewPosition: 0.3, animated: true });
  };
  const onFound = useEffectEvent(showSought);
  const found = sought < 0 ? null : String(list.keyExtractor?.(data[sought]!, sought) ?? sought);
  // Once: the member may have scrolled on when the rows load again.
  useEffect(() => onFound(), [found]);

  const isEmpty = loading || data.length === 0;
  const hasFailed = !loading && !!error && isEmpty;
  const instead = loading ? (
    <Skeletons renderer={skeletonRenderer} count={skeletonCount} label={skeletonLabel} />
  ) : hasFailed ? (
    (ListErrorComponent ?? <Failure error={error} onRetry={onRetry} />)
  ) : (
    ListEmptyComponent
  );
  return (
    <FlatList
      ref={rows}
      data={loading ? [] : data}
      renderItem={(row) => (
        <Row {...row} render={renderItem as ListRenderItem<unknown>} extraData={list.extraData} />
      )}
      contentContainerStyle={[
        isEmpty && styles.empty,
        loading && styles.loading,
        contentContainerStyle,
      ]}
      ItemSeparatorComponent={
        separatorHeight > 0 ? <View style={{ height: separatorHeight }} /> : undefined
      }
      ListEmptyComponent={instead}
      ListFooterComponent={
        <ListFooter loadingMore={loadingMore} hasMore={hasMore} isEmpty={isEmpty} />
      }
      refreshControl={
        <RefreshControl
          refreshing={refreshing}
          // After a failed first load, start over: there are no rows to keep.
          onRefresh={(hasFailed && onRetry) || onRefresh}
          enabled={!loading}
        />
      }
      // A failed list also reports its end, and would load again without pause.
      onEndReached={loading || hasFailed ? undefined : onEndReached && (() => onEndReached())}
      onEndReachedThreshold={0.3}
      initialNumToRender={Math.max(8, sought + 1)}
      onScrollToIndexFailed={() => {
        isMissed.current = true;
      }}
      onContentSizeChange={() => {
        if (isMissed.current) requestAnimationFrame(showSought);
      }}
      onLayout={() => keepListFieldInSight(rows.current)}
      windowSize={10}
      {...listPace}
      removeClippedSubviews
      // A row opens at the first tap, even while the keyboard is up.
      keyboardShouldPersistTaps="handled"
      {...list}
      // Browsers would dismiss the keyboard at any scroll, even one that the list makes by itself.
      {...(Platform.OS === 'web' &&
        list.keyboardDismissMode && {
          keyboardDismissMode: 'none',
          onTouchMove: list.ListHeaderComponent ? undefined : Keyboard.dismiss,
        })}
    />
  );
}

interface SkeletonsProps {
  renderer: () => ReactElement;
  count: number;
  label?: string;
}

export function Skeletons({
  renderer: Skeleton,
  count,
  label = 'Chargement en cours',
}: SkeletonsProps) {
  return (
    <View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      style={styles.skeletons}
    >
      {Array.from({ length: count }, (_, place) => (
        <Skeleton key={`sk-${place}`} />
      ))}
    </View>
  );
}

function Failure({ error, onRetry }: { error?: string | null; onRetry?: () => void }) {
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

const styles = themedStyles(() => ({
  loading: { padding: Spacing.lg },
  skeletons: { gap: 12 },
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
