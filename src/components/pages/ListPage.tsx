import { isValidElement, type ComponentProps, type ReactElement, type ReactNode } from 'react';
import { View, type FlatListProps, type ListRenderItem } from 'react-native';

import type { usePaginatedList } from '../../hooks/usePaginatedList';
import { uuidOrId } from '../../hooks/usePaginatedList';
import { useToldRefresh } from '../../hooks/useToldRefresh';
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
  /** From `usePaginatedList` or `listOfRecord`. */
  list: Pick<List<Item>, Shown | Asked> & { onRefresh: () => unknown };
  renderItem: ListRenderItem<Item>;
  /** For rows without a `uuid` or `id`. */
  keyOf?: (item: Item, index: number) => string;
  empty: Notice | ReactElement;
  /** Replaces parts of the usual notice, or all of it. */
  failure?: Partial<Notice> | ReactElement;
  skeleton?: () => ReactElement;
  skeletonCount?: number;
  /** In place of "fin de la liste"; null for nothing. */
  end?: ReactElement | null;
  /** Scrolls away with the rows. */
  header?: ReactElement;
  /** Does not scroll to the top when loading anew: for a header with the search field in use. */
  keepsPlace?: boolean;
  /** Names the filter and order of rows that are arranged on the phone. A new name scrolls to the top. */
  arrangement?: string;
  /** Stays above the rows: a search field, filters, a notice. */
  children?: ReactNode;
  /** Scrolls to this row, to which a link or a notification led. */
  isSought?: (item: Item) => boolean;
  contentContainerStyle?: FlatListProps<Item>['contentContainerStyle'];
}

const textKey = (item: unknown) => String(uuidOrId(item));

/**
 * A page of rows. Placeholders, failures, pulling to refresh and the way back come with it.
 *
 *     const list = usePaginatedList({ … });
 *     <ListPage
 *       list={list}
 *       renderItem={({ item }) => <ChallengeCard challenge={item} />}
 *       empty={{ icon: 'target', title: 'Aucun défi' }}
 *     />
 */
export function ListPage<Item>({
  list: loaded,
  renderItem,
  keyOf = textKey,
  empty,
  failure,
  skeleton,
  skeletonCount,
  end,
  header,
  keepsPlace,
  arrangement,
  children,
  isSought,
  contentContainerStyle,
  ...page
}: Props<Item>) {
  const list = useToldRefresh(loaded);
  const isTab = useIsTab();
  const room = useRoomBelow(!!page.footer);
  const tabBarScroll = useTabBarScroll(list.loading);
  const isWhole = !list.hasMore && !list.loadingMore;
  return (
    <Page {...page}>
      {children}
      <PaginatedFlatList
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
        arrangement={arrangement}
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
        keyboardDismissMode="on-drag"
        {...(isTab && tabBarScroll)}
        {...(isWhole &&
          end !== undefined && { ListFooterComponent: list.data.length > 0 ? end : null })}
      />
    </Page>
  );
}

const styles = themedStyles(() => ({
  rows: { gap: 12, padding: Spacing.md, paddingTop: Spacing.sm },
  middle: { flex: 1, justifyContent: 'center' },
}));
