import type { ComponentProps, ReactElement } from 'react';

import { PaginatedFlatList } from '../../../../components/lists/PaginatedFlatList';
import { SkeletonBlock } from '../../../../components/lists/SkeletonBlock';
import { EmptyState } from '../../../../components/pages/EmptyState';
import type { useRecord } from '../../../../hooks/useRecord';
import { useToldRefresh } from '../../../../hooks/useToldRefresh';
import { Radius, Spacing } from '../../../../theme/tokens';

type Shown = 'data' | 'isLoading' | 'isRefreshing' | 'failure' | 'retry' | 'refresh';

interface Props<Row> {
  list: Pick<ReturnType<typeof useRecord<Row[]>>, Shown>;
  header: ReactElement;
  renderRow: (row: Row) => ReactElement;
  empty: ComponentProps<typeof EmptyState>;
}

const keyOf = ({ uuid }: { uuid: string }) => uuid;

/** A tab of the room. Its heading scrolls away with the rows, since there is little height. */
export const PanelList = <Row extends { uuid: string }>({
  list,
  header,
  renderRow,
  empty,
}: Props<Row>) => {
  const { data, error, onRefresh } = useToldRefresh({
    data: list.data ?? [],
    error: list.failure,
    onRefresh: async () => !(await list.refresh()),
  });
  return (
    <PaginatedFlatList
      data={data}
      loading={list.isLoading}
      refreshing={list.isRefreshing}
      error={error}
      onRefresh={() => void onRefresh()}
      onRetry={list.retry}
      renderItem={({ item }) => renderRow(item)}
      keyExtractor={keyOf}
      skeletonRenderer={RowPlaceholder}
      skeletonCount={3}
      ListHeaderComponent={header}
      ListEmptyComponent={<EmptyState {...empty} />}
      ListFooterComponent={null}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={rows}
    />
  );
};

const RowPlaceholder = () => <SkeletonBlock width="100%" height={120} borderRadius={Radius.lg} />;

const rows = { padding: Spacing.md, paddingTop: Spacing.sm };
