import { useEffect, useEffectEvent, useState } from 'react';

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
 * For lists that are searched on the phone: while no loaded row matches, loads the next pages and returns true.
 *
 *     const found = list.data.filter(…);
 *     const isSearching = usePagesUntilFound(list, found.length);
 */
export function usePagesUntilFound(list: List, found: number): boolean {
  const { refreshing, answer, hasMore, error } = list;
  const loaded = list.data.length;
  const mayLoad = loaded > 0 && loaded < MOST_SEARCHED && hasMore && !error;
  const isSearching = found === 0 && mayLoad;
  // FlatList reports its end once for each length: after a page without a match, it would never ask for the next one.
  const [last, setLast] = useState({ loaded, found, isWithoutMatch: false });
  if (last.loaded !== loaded || last.found !== found) {
    const isWithoutMatch = loaded > last.loaded && found === last.found;
    setLast({ loaded, found, isWithoutMatch });
  }
  const loadsNext = isSearching || (last.isWithoutMatch && mayLoad);
  const loadMore = useEffectEvent(() => list.onEndReached());
  // A reload drops the page that was being loaded: it is asked for again afterwards.
  useEffect(() => {
    if (loadsNext && !refreshing) loadMore();
  }, [loadsNext, loaded, refreshing, answer]);
  return isSearching;
}
