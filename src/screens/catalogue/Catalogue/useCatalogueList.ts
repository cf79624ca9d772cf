import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';

import type { User } from '../../../api/auth';
import { bookKeys, catalogueKey, fetchBooks } from '../../../api/bookQueries';
import { books as bookRequests, type Book } from '../../../api/books';
import type { ApiResponse } from '../../../api/client/api';
import { apiErrorMessage, failureOf, isRateLimit } from '../../../api/client/errors';
import { SCREEN_QUERY } from '../../../api/client/queryClient';
import type { Topic } from '../../../api/client/reloads';
import { useToast } from '../../../feedback/useToast';
import { useNewFailure } from '../../../hooks/useNewFailure';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { usePosition } from '../../../hooks/usePosition';
import { useStoredRows } from '../../../hooks/useStoredRows';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { useAuth } from '../../../session/AuthProvider';
import { DAY } from '../../../utils/durations';
import { straightApostrophes } from '../../../utils/foldText';
import { searchOwnBooks } from './searchOwnBooks';
import { ALL, type Filters, type Shelf } from './useCatalogueControls';
import { useRateLimitPause } from './useRateLimitPause';

const PAGE_SIZE = 20;
/** For the head office's books, which are picked out here: the service has no filter for them. */
const SHELF_PAGE_SIZE = 200;
/** As many books as a phone shows at once, and a few more. */
const SCREENFUL = 8;
const FRESH_FOR_MS = 300_000;
const SHOWS: Topic[] = ['books', 'copies'];
const OWN_BOOKS = [...bookKeys.lists(), 'own'];

interface Criteria extends Filters {
  shelf: Shelf;
  wishlistOnly: boolean;
}

/** All pages: the phone sorts and searches these books. The last page is the one that brings nothing new. */
async function ownBooks(): Promise<ApiResponse<Book[]>> {
  const own = new Map<string, Book>();
  for (let page = 1; ; page += 1) {
    const answer = await bookRequests.mine(page);
    if (!answer.success) return answer;
    const before = own.size;
    answer.data?.forEach((book) => own.set(book.uuid, book));
    if (own.size === before || answer.pagination?.hasMore === false)
      return { ...answer, data: [...own.values()] };
  }
}

export function useCatalogueList({ shelf, wishlistOnly, ...filters }: Criteria) {
  const { query, genre, sort, language, multiCopy } = filters;
  const cache = useQueryClient();
  const { user } = useAuth();
  // A super-administrator's own books include the head office's, which only the catalogue has.
  const isOwn = shelf === 'mine' && user?.role !== 'super_admin';
  const isEverything = shelf === 'whole' && !wishlistOnly;
  const isWhole = isEverything && genre === ALL && language === ALL;
  const isPlain = isWhole && query === '' && !multiCopy;

  // The position is asked for once there are books: they do not wait for the phone's question about it.
  const [isFirstLoaded, setFirstLoaded] = useState(false);
  const position = usePosition(isFirstLoaded);
  const limit = shelf === 'whole' ? PAGE_SIZE : SHELF_PAGE_SIZE;
  const search = straightApostrophes(query);
  const criteria = { limit, search, genre, sort, language, wishlistOnly, ...position };
  // A new position changes the distances on the cards. It makes another list only if sorted by distance.
  const withoutPosition = { ...criteria, lat: null, lng: null };
  const key = [
    ...catalogueKey(sort === 'distance' ? criteria : withoutPosition),
    { shelf, multiCopy },
  ];
  const name = JSON.stringify(key);

  const paged = usePaginatedList({
    key: isOwn ? OWN_BOOKS : key,
    fetcher: (page) =>
      isOwn
        ? ownBooks()
        : page > 1
          ? fetchBooks({ ...criteria, page })
          : // The first page of filters that were used a moment ago comes from memory.
            cache.fetchQuery({
              ...SCREEN_QUERY,
              queryKey: catalogueKey(criteria),
              queryFn: () => fetchBooks(criteria),
              staleTime: isEverything ? FRESH_FOR_MS : 0,
              meta: { shows: SHOWS },
            }),
    pageSize: isOwn ? Infinity : limit,
    shows: wishlistOnly ? [...SHOWS, 'wishes'] : SHOWS,
    freshFor: Infinity,
    storeAs: isPlain ? { name: 'catalog', ttl: DAY } : undefined,
    failure: apiErrorMessage,
  });
  const { cause } = paged;
  const { offline, hasMore, ...list } = useStoredRows(paged);

  const askForDistances = useEffectEvent(() => void cache.invalidateQueries({ queryKey: key }));
  useEffect(() => {
    if (position) askForDistances();
  }, [position]);

  const isTold = failureOf(cause) === 'refused' || isRateLimit(cause);
  useOfflineToasts(isTold || offline ? null : cause, offline);

  const shown = isOwn ? searchOwnBooks(list.data, filters) : list.data;
  const books = shown.filter(shelfFilter(isOwn ? 'whole' : shelf, multiCopy, user));
  const isAsking = list.loading;
  if (!isFirstLoaded && !isAsking && !cause) setFirstLoaded(true);

  /** How many books there were when the list last reported its end. */
  const [reached, setReached] = useState({ name, count: 0 });
  /** Loads the first page again; the books stay until it is there. Says whether it came. */
  const startOver = async () => {
    setReached({ name, count: 0 });
    await cache.invalidateQueries({ queryKey: catalogueKey(criteria), refetchType: 'none' });
    if (books.length > 0) return list.onRefresh();
    list.reset();
    return false;
  };
  const resume = async () => {
    // FlatList reports its end only once: the page that was refused has to be asked for here.
    if (await startOver()) list.onEndReached();
  };
  const secondsLeft = useRateLimitPause(cause, () => void resume());

  // Filters can hide most of a page. FlatList then never reports its end, so we load the next page.
  const enough = SCREENFUL + (reached.name === name ? reached.count : 0);
  const isShort = hasMore && !isAsking && !list.loadingMore && !cause && books.length < enough;
  const goOn = useEffectEvent(list.onEndReached);
  const isNextDue = isShort && !list.isFetching;
  useEffect(() => {
    if (isNextDue) goOn();
  }, [isNextDue, list.data.length]);

  const isAwaited = isAsking || isShort || list.loadingMore || secondsLeft > 0;
  const isEmpty = books.length === 0;
  return {
    /** Changes with the filters: the list then starts again at its first book. */
    name,
    books,
    isLoading: isEmpty && isAwaited,
    failure: isEmpty && !isAwaited ? list.error : null,
    hasMore,
    isLoadingMore: list.loadingMore,
    hasNextFailed: hasMore && cause !== null && secondsLeft === 0,
    secondsLeft,
    /** Set while the books shown are those stored on the phone. */
    offline: offline && offlineNotice(offline),
    /** Nothing was found although no filter is set: the online libraries are searched then. */
    isNotInCatalogue: isEmpty && !isAwaited && !cause && isWhole && !multiCopy,
    loadNext: () => {
      if (!hasMore || isAsking || secondsLeft > 0) return;
      setReached({ name, count: books.length });
      list.onEndReached();
    },
    startOver,
  };
}

type Offline = NonNullable<ReturnType<typeof useStoredRows>['offline']>;

function offlineNotice({ isStale, isServiceBusy }: Offline) {
  const fresh = isServiceBusy ? 'catalogue.busy_cache_fresh' : 'catalogue.offline_cache_fresh';
  return { isStale, text: isStale ? 'catalogue.offline_cache_stale' : fresh } as const;
}

function useOfflineToasts(cause: Error | null, offline: Offline | null) {
  const { t } = useLanguage();
  const { showToast } = useToast();
  useNewFailure(cause, () => showToast(t('catalogue.load_error'), 'error'));

  const tellOffline = useEffectEvent(() => {
    if (!offline) return;
    const { isStale, text } = offlineNotice(offline);
    showToast(t(text), isStale ? 'warning' : 'info');
  });
  const isOffline = offline !== null;
  useEffect(() => {
    if (isOffline) tellOffline();
  }, [isOffline]);
}

const hasHolder = ({ holder_uuid, copy_holder_uuid }: Book) => !!holder_uuid || !!copy_holder_uuid;

/** "unknown" or null is the head office. A record without the field does not tell. */
const isAtOffice = (place: unknown) => place === 'unknown' || place === null;

const isKeptBy = (member: User | null, book: Book) =>
  hasHolder(book)
    ? [book.holder_uuid, book.copy_holder_uuid].includes(member?.uuid)
    : isAtOffice(book.location_type ?? null);

/** The filters that the service does not offer. */
const shelfFilter =
  (shelf: Shelf, multiCopy: boolean, member: User | null) =>
  (book: Book): boolean => {
    if (shelf === 'mine' && !isKeptBy(member, book)) return false;
    if (shelf === 'org' && !isAtOffice(book.current_location_type) && hasHolder(book)) return false;
    return !multiCopy || Number(book.copies_available_count) >= 2;
  };
