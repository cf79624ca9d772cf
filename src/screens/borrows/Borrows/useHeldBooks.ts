import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { books } from '../../../api/books';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { haptic } from '../../../utils/haptic';

const PAGE = 50;
const STEP = 20;

/** The titles that the member holds: asked for by pages, and shown some at a time. */
export function useHeldBooks(
  isSearching: boolean,
  told: <Answer>(ask: () => Promise<Answer>) => () => Promise<Answer>,
) {
  const list = usePaginatedList({
    key: ['borrows', 'held'],
    fetcher: (page) => (page === 1 ? told(() => books.mine(1))() : books.mine(page)),
    // Until an empty page comes: the service may give fewer at a time than it was asked for.
    pageSize: 1,
    shows: ['loans', 'copies'],
    freshFor: 30_000,
    keep: { name: 'books_mine', ttl: 300_000 },
  });
  const { data: rows, copy, loadingMore, error, onEndReached } = list;
  const [visible, setVisible] = useState(STEP);

  // A copy as long as a page may be the first of several.
  const isKnown = copy ? rows.length < PAGE : !list.loading && !(error && rows.length === 0);
  const total = isKnown ? Math.max((list.hasMore && list.total) || 0, rows.length) : null;
  const isIncomplete = !copy && list.hasMore && (list.total ?? 0) > rows.length;

  // A search looks through all of them. A page that failed before it began is asked for again.
  const isOwnPage = useRef(false);
  const loadRest = useEffectEvent(() => {
    if (error && isOwnPage.current) return;
    isOwnPage.current = true;
    onEndReached();
  });
  useEffect(() => {
    if (!isSearching) isOwnPage.current = false;
    else if (isIncomplete && !loadingMore) loadRest();
  }, [isSearching, isIncomplete, loadingMore]);

  return {
    heldBooks: rows,
    /** How many there are; nothing as long as it is not known. */
    total,
    /** How many of them are shown, when no search runs. */
    visible,
    isLoading: list.loading,
    isLoadingMore: loadingMore,
    isRefreshing: list.refreshing,
    refresh: list.onRefresh,
    showFirst: () => setVisible(STEP),
    showMore: () => {
      void haptic('light');
      setVisible(visible + STEP);
      if (visible + STEP > rows.length && isIncomplete) onEndReached();
    },
  };
}

export type HeldBooks = ReturnType<typeof useHeldBooks>;
