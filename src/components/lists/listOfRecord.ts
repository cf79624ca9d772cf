interface Loaded {
  data?: unknown;
  isLoading: boolean;
  isRefreshing: boolean;
  failure: string | null;
  retry: () => void;
  refresh: () => unknown;
}

/**
 * Rows that all come in one answer, in the shape that `ListPage` draws. Once there are data, a failure
 * is the page's to tell: what was there still shows.
 */
export const listOfRecord = <Item>(record: Loaded, rows: Item[]) => ({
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
