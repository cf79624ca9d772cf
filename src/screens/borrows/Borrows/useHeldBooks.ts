import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { books, type Book } from '../../../api/books';
import { saveCache } from '../../../api/cache';
import type { ApiResponse } from '../../../api/client';
import { useBusy } from '../../../hooks/useBusy';
import { CACHE_LIFETIME } from './cacheLifetime';

interface Held {
  heldBooks: Book[];
  heldTotal: number;
  /** The last page that is there. */
  page: number;
  /** Which of the loadings gave the first page. */
  loading: number;
}

const NONE: Held = { heldBooks: [], heldTotal: 0, page: 1, loading: 0 };
const STEP = 20;

const totalIn = ({ pagination }: ApiResponse<Book[]>, otherwise: number) =>
  Number.isFinite(pagination?.total) ? Number(pagination?.total) : otherwise;

/** What is there keeps its place. */
function mergeHeldBooks(loaded: Book[], found: Book[]): Book[] {
  const known = new Set(loaded.map(({ uuid }) => uuid));
  return [...loaded, ...found.filter(({ uuid }) => uuid && !known.has(uuid))];
}

/** The titles that the member holds: asked for by pages, and shown some at a time. */
export function useHeldBooks(isSearching: boolean) {
  const [held, setHeld] = useState(NONE);
  // For the requests under way: each continues the list as it has become.
  const latest = useRef(NONE);
  const loadings = useRef(0);
  const [heldVisible, setHeldVisible] = useState(STEP);
  const [heldLoadingMore, loadMore] = useBusy();

  const show = (next: Held) => {
    latest.current = next;
    setHeld(next);
  };

  const loadHeldBooks = async () => {
    loadings.current += 1;
    const loading = loadings.current;
    const answer = await books.mine(1);
    if (!answer.success || loading < latest.current.loading) return;
    const heldBooks = answer.data ?? [];
    show({ heldBooks, heldTotal: totalIn(answer, heldBooks.length), page: 1, loading });
    await saveCache('books_mine', heldBooks, { ttl: CACHE_LIFETIME });
  };

  /** Tells whether there is more to come. */
  const loadNextPage = async (): Promise<boolean> => {
    const page = latest.current.page + 1;
    const answer = await books.mine(page).catch(() => null);
    if (!answer?.success) return false;
    const now = latest.current;
    // The list has started over meanwhile: this page would leave a gap in it.
    if (page !== now.page + 1) return true;
    const found = answer.data ?? [];
    const heldBooks = mergeHeldBooks(now.heldBooks, found);
    // After an empty page nothing follows, whatever was announced.
    const heldTotal = found.length > 0 ? totalIn(answer, now.heldTotal) : heldBooks.length;
    show({ ...now, heldBooks, heldTotal, page });
    return heldTotal > heldBooks.length;
  };

  const { heldBooks, heldTotal } = held;
  const isIncomplete = heldTotal > heldBooks.length;

  // A search looks through all of them.
  const loadRest = useEffectEvent(() =>
    loadMore(async () => {
      let hasMore = true;
      while (hasMore) hasMore = await loadNextPage();
    }),
  );
  useEffect(() => {
    if (isSearching && isIncomplete) void loadRest();
  }, [isSearching, isIncomplete, heldBooks.length]);

  return {
    heldBooks,
    heldTotal,
    heldVisible,
    heldLoadingMore,
    loadHeldBooks,
    /** Shown until the service has answered. */
    suggestHeldBooks: (kept: Book[]) => {
      if (latest.current.loading === 0) show({ ...NONE, heldBooks: kept, heldTotal: kept.length });
    },
    showFirstHeldBooks: () => setHeldVisible(STEP),
    showMoreHeldBooks: () => {
      const wanted = heldVisible + STEP;
      setHeldVisible(wanted);
      if (wanted > heldBooks.length && isIncomplete) void loadMore(loadNextPage);
    },
  };
}
