interface LoadedRecord {
  data?: unknown;
  isLoading: boolean;
  isRefreshing: boolean;
  failure: string | null;
  retry: () => void;
  refresh: () => unknown;
}

/**
 * Rows that come in one answer, in the shape that `ListPage` takes. Once there are data, the page
 * must report failures itself: the old rows stay.
 */
export const listOfRecord = <Item>(record: LoadedRecord, rows: Item[]) => ({
  data: rows,
  loading: record.isLoading,
  loadingMore: false,
  refreshing: record.isRefreshing,
  hasMore: false,
  error: record.data ? null : record.failure,
  reset: record.retry,
  onEndReached: () => undefined,
  onRefresh: record.refresh,
});
