import { useEffect, useEffectEvent, useState } from 'react';

import type { Book } from '../../../api/books';
import { RefusedError } from '../../../api/bookQueries';
import { loadCache, saveCache } from '../../../api/cache';
import { useAuth } from '../../../app/AuthProvider';
import { useToast } from '../../../feedback/ToastProvider';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { ALL, type Filters, type Shelf } from './controls';
import { devicePosition, type Position } from './devicePosition';
import { shelfFilter } from './shelfFilter';
import { PAGE_SIZE, useBookPages } from './useBookPages';

const DAY = 86400000;
const PAUSE = 5;
/** All that a member holds, in one request. */
const OWN_SIZE = 200;

interface Wanted extends Filters {
  shelf: Shelf;
  wishlistOnly: boolean;
}

interface OfflineCopy {
  books: Book[];
  stale: boolean;
}

const isRateLimit = (error: Error) =>
  (error instanceof RefusedError && error.status === 429) ||
  /429|trop de requêtes/i.test(error.message);

/** The position is asked for once, when the first books are there: they do not wait for it. */
function usePosition(isReady: boolean): Position | null {
  const [position, setPosition] = useState<Position | null>(null);
  const [isWanted, setWanted] = useState(false);
  if (isReady && !isWanted) setWanted(true);
  useEffect(() => {
    if (!isWanted) return;
    let isOpen = true;
    void devicePosition().then((found) => {
      if (isOpen) setPosition(found);
    });
    return () => {
      isOpen = false;
    };
  }, [isWanted]);
  return position;
}

export function useCatalogueList({ shelf, wishlistOnly, multiCopy, ...filters }: Wanted) {
  const { query, genre, sort, language } = filters;
  const { user } = useAuth();
  const { t } = useLanguage();
  const { showToast } = useToast();
  const [secondsLeft, setSecondsLeft] = useState(0);
  const [copy, setCopy] = useState<OfflineCopy | null>(null);
  const [isReady, setReady] = useState(false);
  const position = usePosition(isReady);

  const pages = useBookPages(
    {
      limit: shelf === 'mine' ? OWN_SIZE : PAGE_SIZE,
      search: query,
      genre,
      sort,
      language,
      wishlistOnly,
      ...position,
    },
    {
      enabled: secondsLeft === 0,
      // What the member's own doing changes is always asked for anew.
      mayBeOlder: shelf === 'whole' && !wishlistOnly,
      isPaged: shelf === 'whole',
    },
  );
  const { first, next, loadNext, startOver } = pages;
  if (!first.isPending && !isReady) setReady(true);

  const isPlain =
    query === '' && genre === ALL && language === ALL && shelf === 'whole' && !wishlistOnly;
  const offline = isPlain && !multiCopy && (first.isError || !first.data) ? copy : null;

  const isKept = shelfFilter(shelf, multiCopy, user);
  const rows = (first.data || !offline ? pages.rows : offline.books).filter(isKept);
  const hasFailed = next.isError || first.isError;
  const hasMore = pages.hasMore && !offline;
  // A page of which nothing is shown does not move the list's end, so nobody would ask for more.
  const goesOn = hasMore && !hasFailed && !pages.lastRows.some(isKept);

  const onGoingOn = useEffectEvent(loadNext);
  useEffect(() => {
    if (goesOn) onGoingOn();
  }, [goesOn, pages.pageCount]);

  const onFailure = useEffectEvent(async (error: Error, isSeen: () => boolean) => {
    if (isRateLimit(error)) {
      showToast(t('catalogue.rate_limited_toast'), 'error');
      setSecondsLeft(PAUSE);
      return;
    }
    if (error instanceof RefusedError) return;
    const isFirstPage = error === first.error;
    const kept = isFirstPage && isPlain && !multiCopy ? await loadCache<Book[]>('catalog') : null;
    if (!isSeen()) return;
    if (!kept?.data.length) {
      showToast(t('catalogue.load_error'), 'error');
      return;
    }
    setCopy({ books: kept.data, stale: kept.stale });
    if (kept.stale) showToast(t('catalogue.offline_cache_stale'), 'warning');
    else showToast(t('catalogue.offline_cache_fresh'), 'info');
  });
  const failure = next.error ?? first.error;
  useEffect(() => {
    if (!failure) return;
    let isSeen = true;
    void onFailure(failure, () => isSeen);
    return () => {
      isSeen = false;
    };
  }, [failure]);

  const isAnswer = first.isSuccess && first.isFetchedAfterMount && !first.isPlaceholderData;
  const onAnswer = useEffectEvent(() => {
    if (isPlain) void saveCache('catalog', first.data?.data ?? [], { ttl: DAY });
  });
  useEffect(() => {
    if (isAnswer) onAnswer();
  }, [isAnswer, first.dataUpdatedAt]);

  const onPauseOver = useEffectEvent(startOver);
  useEffect(() => {
    if (secondsLeft === 0) return;
    const timer = setTimeout(() => {
      setSecondsLeft(secondsLeft - 1);
      if (secondsLeft === 1) void onPauseOver();
    }, 1000);
    return () => clearTimeout(timer);
  }, [secondsLeft]);

  const isEmpty = rows.length === 0;
  return {
    key: pages.key,
    books: rows,
    isLoading: isEmpty && !offline && (first.isPending || secondsLeft > 0 || goesOn),
    hasFailed: isEmpty && hasFailed,
    hasMore,
    isLoadingMore: next.isFetching,
    secondsLeft,
    offline,
    loadNext: () => {
      if (hasMore && secondsLeft === 0 && !first.isPending) loadNext();
    },
    startOver,
  };
}
