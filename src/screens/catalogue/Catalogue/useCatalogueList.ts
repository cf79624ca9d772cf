import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';

import type { User } from '../../../api/auth';
import { catalogueKey, fetchBooks } from '../../../api/bookQueries';
import type { Book } from '../../../api/books';
import type { Subject } from '../../../api/changes';
import { apiErrorMessage, RefusedError } from '../../../api/errors';
import { ASKING } from '../../../api/queryClient';
import { useAuth } from '../../../app/AuthProvider';
import { useToast } from '../../../feedback/ToastProvider';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { usePosition } from '../../../hooks/usePosition';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { ALL, type Filters, type Shelf } from './useCatalogueControls';
import { isRateLimit, useRateLimitPause } from './useRateLimitPause';

const PAGE_SIZE = 20;
/** All that a member holds, in one request. */
const OWN_SIZE = 200;
/** As many books as a phone shows at once, and a few more. */
const SCREENFUL = 8;
const FRESH_FOR = 300_000;
const DAY = 86_400_000;
/** Titles that come, change or go. Loans are too frequent to ask for all pages again each time. */
const SHOWS: Subject[] = ['books'];

interface Wanted extends Filters {
  shelf: Shelf;
  wishlistOnly: boolean;
}

/** The books to show for what the member wants, and what stands in for them. */
export function useCatalogueList(wanted: Wanted) {
  const { query, genre, sort, language, multiCopy, shelf, wishlistOnly } = wanted;
  const cache = useQueryClient();
  const { user } = useAuth();
  const isEverything = shelf === 'whole' && !wishlistOnly;
  const isWhole = isEverything && genre === ALL && language === ALL;
  const isPlain = isWhole && query === '' && !multiCopy;

  // The books do not wait for the position, nor for the system's question about it.
  const [isOpened, setOpened] = useState(false);
  const position = usePosition(isOpened);
  const limit = shelf === 'mine' ? OWN_SIZE : PAGE_SIZE;
  const criteria = { limit, search: query, genre, sort, language, wishlistOnly, ...position };
  const placeless = { ...criteria, lat: null, lng: null };
  // Only the distances change with the position, unless they make the order.
  const asked = catalogueKey(sort === 'distance' ? criteria : placeless);
  const key = [...asked, { shelf, multiCopy }];
  const name = JSON.stringify(key);

  const list = usePaginatedList({
    key,
    fetcher: (page) =>
      page > 1
        ? fetchBooks({ ...criteria, page })
        : // What was shown a moment ago is there again at once.
          cache.fetchQuery({
            ...ASKING,
            queryKey: catalogueKey(criteria),
            queryFn: () => fetchBooks(criteria),
            staleTime: isEverything ? FRESH_FOR : 0,
            meta: { shows: SHOWS },
          }),
    pageSize: PAGE_SIZE,
    shows: SHOWS,
    keep: isPlain ? { name: 'catalog', ttl: DAY } : undefined,
    failure: apiErrorMessage,
  });
  const { cause, copy } = list;

  const askForDistances = useEffectEvent(() => void cache.invalidateQueries({ queryKey: key }));
  useEffect(() => {
    if (position) askForDistances();
  }, [position]);

  // The phone's copy shows from when the service cannot be reached until it has answered.
  const isLost = cause !== null && !(cause instanceof RefusedError) && !isRateLimit(cause);
  const [isOffline, setOffline] = useState(false);
  const isCopyShown = copy !== null && copy.data.length > 0 && (isLost || isOffline);
  if (isCopyShown !== isOffline) setOffline(isCopyShown);
  useFailureToast(isLost ? cause : null, isCopyShown ? copy : null);

  const isShown = shelfFilter(shelf, multiCopy, user);
  const books = isCopyShown ? copy.data : copy ? [] : list.data.filter(isShown);
  const isAsking = list.loading || (copy !== null && !isCopyShown && !cause);
  if (!isOpened && !isAsking && !cause) setOpened(true);
  const hasMore = list.hasMore && shelf === 'whole' && !isCopyShown;

  /** The books stay until the new first page is there. Tells whether it came. */
  const startOver = async () => {
    await cache.invalidateQueries({ queryKey: catalogueKey(criteria), refetchType: 'none' });
    if (books.length > 0) return list.onRefresh();
    list.reset();
    return false;
  };
  const resume = async () => {
    // A list that rests at its end does not ask again for the page that it was refused.
    if (await startOver()) list.onEndReached();
  };
  const secondsLeft = useRateLimitPause(cause, () => void resume());

  // A page of which little is shown hardly moves the list's end, and nobody would ask for the next.
  const [reached, setReached] = useState({ name, count: 0 });
  const enough = SCREENFUL + (reached.name === name ? reached.count : 0);
  const isShort = hasMore && !isAsking && !list.loadingMore && !cause && books.length < enough;
  const goOn = useEffectEvent(list.onEndReached);
  useEffect(() => {
    if (isShort) goOn();
  }, [isShort, list.data.length]);

  const isAwaited = isAsking || isShort || list.loadingMore || secondsLeft > 0;
  const isEmpty = books.length === 0;
  return {
    /** Another one is another list, which begins at its start. */
    name,
    books,
    /** Nothing to show yet, but something is on its way. */
    isLoading: isEmpty && isAwaited,
    /** Why there is nothing to show. */
    failure: isEmpty && !isAwaited ? list.error : null,
    hasMore,
    isLoadingMore: list.loadingMore,
    hasNextFailed: hasMore && cause !== null && secondsLeft === 0,
    secondsLeft,
    /** Set while the books come from the phone. */
    offline: isCopyShown ? copy : null,
    /** Nothing was found in the whole catalogue, which is when to look elsewhere. */
    isNowhere: isEmpty && !isAwaited && !cause && isWhole,
    loadNext: () => {
      if (!hasMore || isAsking || secondsLeft > 0) return;
      setReached({ name, count: books.length });
      list.onEndReached();
    },
    startOver,
  };
}

/** Says that the service could not be reached, and what shows instead. */
function useFailureToast(cause: Error | null, copy: { stale: boolean } | null) {
  const { t } = useLanguage();
  const { showToast } = useToast();
  const announce = useEffectEvent(() => {
    if (!copy) showToast(t('catalogue.load_error'), 'error');
    else if (copy.stale) showToast(t('catalogue.offline_cache_stale'), 'warning');
    else showToast(t('catalogue.offline_cache_fresh'), 'info');
  });
  useEffect(() => {
    if (cause) announce();
  }, [cause]);
}

const hasHolder = ({ holder_uuid, copy_holder_uuid }: Book) => !!holder_uuid || !!copy_holder_uuid;

/** Head offices are "unknown" or null; some records leave the field out. */
const isAtOffice = (place: unknown) => place === 'unknown' || place === null;

function isMine(book: Book, user: User | null): boolean {
  if (!user?.uuid) return true;
  if (book.holder_uuid === user.uuid || book.copy_holder_uuid === user.uuid) return true;
  const place = book.location_type;
  return (
    user.role === 'super_admin' &&
    (isAtOffice(place) || place === undefined) &&
    !hasHolder(book)
  );
}

/** What the service does not filter itself. */
const shelfFilter =
  (shelf: Shelf, multiCopy: boolean, user: User | null) =>
  (book: Book): boolean => {
    if (shelf === 'mine' && !isMine(book, user)) return false;
    if (shelf === 'org' && !isAtOffice(book.current_location_type) && hasHolder(book)) return false;
    return !multiCopy || Number(book.copies_available_count) >= 2;
  };
