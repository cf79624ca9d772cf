import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { books } from '../../../api/books';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { haptic } from '../../../utils/haptic';

const PAGE_SIZE = 50;
const SHOWN_AT_A_TIME = 20;

export function useHeldBooks(isSearching: boolean) {
  const list = usePaginatedList({
    key: ['borrows', 'held'],
    fetcher: (page) => books.mine(page),
    // Only an empty page is the last one: the service may give fewer rows than were asked for.
    pageSize: 1,
    shows: ['loans', 'copies'],
    freshFor: 30_000,
    storeAs: { name: 'books_mine', ttl: 300_000 },
  });
  const { data: rows, stored, loadingMore, error, onEndReached } = list;
  const [shownCount, setShownCount] = useState(SHOWN_AT_A_TIME);

  // The phone stores the first page only. When that is full, there may be more.
  const isKnown = stored ? rows.length < PAGE_SIZE : !list.loading && !(error && rows.length === 0);
  const total = isKnown ? Math.max((list.hasMore && list.total) || 0, rows.length) : null;
  const isIncomplete = !stored && list.hasMore && (list.total ?? 0) > rows.length;

  // A search loads all pages. It asks again for a page that had failed before, but only once.
  const hasSearchAsked = useRef(false);
  const loadRest = useEffectEvent(() => {
    if (error && hasSearchAsked.current) return;
    hasSearchAsked.current = true;
    onEndReached();
  });
  // `onEndReached` does nothing while the list is being pulled.
  const isBusy = loadingMore || list.refreshing;
  useEffect(() => {
    if (!isSearching) hasSearchAsked.current = false;
    else if (isIncomplete && !isBusy) loadRest();
  }, [isSearching, isIncomplete, isBusy]);

  return {
    heldBooks: rows,
    total,
    shownCount,
    isLoading: list.loading,
    isFetching: list.isFetching,
    error: list.cause,
    isIncomplete,
    isLoadingMore: loadingMore,
    isRefreshing: list.refreshing,
    refresh: list.onRefresh,
    showFirst: () => setShownCount(SHOWN_AT_A_TIME),
    showMore: () => {
      void haptic('light');
      const nextCount = shownCount + SHOWN_AT_A_TIME;
      setShownCount(nextCount);
      if (nextCount > rows.length && isIncomplete) onEndReached();
    },
  };
}

export type HeldBooks = ReturnType<typeof useHeldBooks>;
