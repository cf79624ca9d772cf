import { useEffect, useEffectEvent } from 'react';

interface List {
  data: unknown[];
  hasMore: boolean;
  error: string | null;
  refreshing: boolean;
  answer?: unknown;
  onEndReached: () => void;
}

/** Mobile data cost members money. */
const MOST_SEARCHED = 200;

/**
 * For lists that are searched on the phone. While the rows that have come hold no match, loads the next pages, and
 * returns true.
 *
 *     const found = list.data.filter(…);
 *     const isSearching = usePagesUntilFound(list, found.length);
 */
export function usePagesUntilFound(list: List, found: number): boolean {
  const { refreshing, answer, hasMore, error } = list;
  const loaded = list.data.length;
  const isSearching = found === 0 && loaded > 0 && loaded < MOST_SEARCHED && hasMore && !error;
  // FlatList reports no end for an empty list.
  const loadMore = useEffectEvent(() => list.onEndReached());
  // A reload gives up the page that was being loaded.
  useEffect(() => {
    if (isSearching && !refreshing) loadMore();
  }, [isSearching, loaded, refreshing, answer]);
  return isSearching;
}
