import { isValidElement, type ComponentProps, type ReactElement, type ReactNode, type Ref } from 'react';
import { View, type FlatList, type FlatListProps, type ListRenderItem } from 'react-native';

import type { usePaginatedList } from '../../hooks/usePaginatedList';
import { themedStyles } from '../../theme/themedStyles';
import { Spacing } from '../../theme/tokens';
import { PaginatedFlatList } from '../lists/PaginatedFlatList';
import { EmptyState } from './EmptyState';
import { Page, type PageProps } from './Page';
import { useTabBarScroll } from './tabBar';
import { useIsTab, useRoomBelow } from './useIsTab';

type Notice = ComponentProps<typeof EmptyState>;

type List<Item> = ReturnType<typeof usePaginatedList<Item>>;
type Shown = 'data' | 'loading' | 'loadingMore' | 'refreshing' | 'hasMore' | 'error';
type Asked = 'reset' | 'onEndReached';

interface Props<Item> extends PageProps {
  /** What `usePaginatedList` gives, or any list of the same shape. */
  list: Pick<List<Item>, Shown | Asked> & { onRefresh: () => unknown };
  renderItem: ListRenderItem<Item>;
  /** For rows known by something else than their `uuid` or `id`. */
  keyOf?: (item: Item, index: number) => string;
  /** What there is to say and to do when nothing was found. */
  empty: Notice | ReactElement;
  /** Replaces the wording of a list that could not be loaded, or all of its notice. */
  failure?: Partial<Notice> | ReactElement;
  /** A placeholder in the shape of a row. */
  skeleton?: () => ReactElement;
  skeletonCount?: number;
  /** Stands after the last row in the place of "fin de la liste"; null for nothing. */
  end?: ReactElement | null;
  /** Scrolls away with the rows. */
  header?: ReactElement;
  /** The header holds what starts the list anew, such as its search field: that stays in sight. */
  keepsPlace?: boolean;
  /** For pages that scroll by themselves. */
  listRef?: Ref<FlatList<Item>>;
  /** Stays above the rows: a search field, filters, a notice. */
  children?: ReactNode;
  /** The row that a link or a notification leads to: it comes into view. */
  isSought?: (item: Item) => boolean;
  contentContainerStyle?: FlatListProps<Item>['contentContainerStyle'];
}

function uuidOrId(item: unknown): string {
  const { uuid, id } = item as { uuid?: string; id?: number | string };
  return String(uuid ?? id);
}

/** A page that is a list, from its first placeholders to its end. */
export function ListPage<Item>({
  list,
  renderItem,
  keyOf = uuidOrId,
  empty,
  failure,
  skeleton,
  skeletonCount,
  end,
  header,
  keepsPlace,
  listRef,
  children,
  isSought,
  contentContainerStyle,
  ...page
}: Props<Item>) {
  const isTab = useIsTab();
  const room = useRoomBelow(!!page.footer);
  const tabBarScroll = useTabBarScroll(list.loading);
  const isWhole = !list.hasMore && !list.loadingMore;
  return (
    <Page {...page}>
      {children}
      <PaginatedFlatList
        ref={listRef}
        data={list.data}
        loading={list.loading}
        loadingMore={list.loadingMore}
        refreshing={list.refreshing}
        hasMore={list.hasMore}
        error={list.error}
        onEndReached={list.onEndReached}
        onRefresh={() => void list.onRefresh()}
        onRetry={list.reset}
        renderItem={renderItem}
        keyExtractor={keyOf}
        skeletonRenderer={skeleton}
        skeletonCount={skeletonCount}
        isSought={isSought}
        keepsPlace={keepsPlace}
        ListHeaderComponent={header}
        ListEmptyComponent={
          <View style={styles.middle}>
            {isValidElement(empty) ? empty : <EmptyState {...(empty as Notice)} />}
          </View>
        }
        ListErrorComponent={
          failure && (
            <View style={styles.middle}>
              {isValidElement(failure) ? (
                failure
              ) : (
                <EmptyState
                  icon="cloud-off"
                  title="Erreur de chargement"
                  subtitle={list.error ?? undefined}
                  action={list.reset}
                  actionLabel="Réessayer"
                  {...(failure as Partial<Notice>)}
                />
              )}
            </View>
          )
        }
        contentContainerStyle={[styles.rows, { paddingBottom: room }, contentContainerStyle]}
        // A search field above stays usable, and a row opens at the first tap.
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        {...(isTab && tabBarScroll)}
        {...(isWhole && end !== undefined && { ListFooterComponent: list.data.length > 0 ? end : null })}
      />
    </Page>
  );
}

const styles = themedStyles(() => ({
  rows: { gap: 12, padding: Spacing.md, paddingTop: Spacing.sm },
  middle: { flex: 1, justifyContent: 'center' },
}));
