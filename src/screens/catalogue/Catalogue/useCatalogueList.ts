import { useEffect, useEffectEvent, useState } from 'react';

import type { User } from '../../../api/auth';
import type { Book } from '../../../api/books';
import { apiErrorMessage } from '../../../api/errors';
import { useAuth } from '../../../app/AuthProvider';
import { useToast } from '../../../feedback/ToastProvider';
import { usePosition } from '../../../hooks/usePosition';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { PAGE_SIZE, useBookPages } from './useBookPages';
import { ALL, type Filters, type Shelf } from './useCatalogueControls';
import { isOutOfReach, useOfflineCopy } from './useOfflineCopy';
import { useRateLimitPause } from './useRateLimitPause';

/** All that a member holds, in one request. */
const OWN_SIZE = 200;

interface Wanted extends Filters {
  shelf: Shelf;
  wishlistOnly: boolean;
}

/** The books to show for what the member wants, and what stands in for them. */
export function useCatalogueList(wanted: Wanted) {
  const { query, genre, sort, language, multiCopy, shelf, wishlistOnly } = wanted;
  const { user } = useAuth();
  const { t } = useLanguage();
  const { showToast } = useToast();
  // The books do not wait for the position, nor for the system's question about it.
  const [isOpened, setOpened] = useState(false);
  const position = usePosition(isOpened);

  const limit = shelf === 'mine' ? OWN_SIZE : PAGE_SIZE;
  const pages = useBookPages(
    { limit, search: query, genre, sort, language, wishlistOnly, ...position },
    // What the member's own doing changes is always asked for anew.
    { isPaged: shelf === 'whole', mayBeOlder: shelf === 'whole' && !wishlistOnly },
  );
  const { first, next, loadNext, startOver } = pages;
  if (first.isSuccess && !isOpened) setOpened(true);

  const isWhole = genre === ALL && language === ALL && shelf === 'whole' && !wishlistOnly;
  const isPlain = isWhole && query === '' && !multiCopy;
  const copy = useOfflineCopy(first, isPlain);
  const offline = isPlain && (first.isError || !first.data) && copy?.books.length ? copy : null;

  const isShown = shelfFilter(shelf, multiCopy, user);
  const books = first.data || !offline ? pages.books.filter(isShown) : offline.books;
  const isEmpty = books.length === 0;
  const isFirstLatest = first.errorUpdatedAt > next.errorUpdatedAt;
  const error = (isFirstLatest && first.error) || next.error || first.error;
  const resume = async () => {
    // A list that rests at its end does not ask again for the page that it was refused.
    if ((await startOver()) && next.error) loadNext();
  };
  const secondsLeft = useRateLimitPause(error, () => error && void resume());

  const hasMore = pages.hasMore && !offline;
  // A page of which nothing is shown does not move the list's end, and nobody asks for the next.
  const goesOn = hasMore && !error && !pages.lastPage.some(isShown);
  const goOn = useEffectEvent(loadNext);
  useEffect(() => {
    if (goesOn) goOn();
  }, [goesOn, pages.pageCount]);

  const announce = useEffectEvent(() => showToast(t('catalogue.load_error'), 'error'));
  useEffect(() => {
    if (isOutOfReach(next.error)) announce();
  }, [next.error]);

  const isCopyAwaited = isPlain && isOutOfReach(first.error) && !copy;
  const isAwaited = first.isPending || goesOn || secondsLeft > 0 || isCopyAwaited;
  return {
    key: pages.key,
    books,
    /** Nothing to show yet, but something is on its way. */
    isLoading: isEmpty && isAwaited,
    /** Why there is nothing to show. */
    failure: isEmpty && !isAwaited && error ? apiErrorMessage(error) : null,
    hasMore,
    isLoadingMore: next.isFetching,
    hasNextFailed: hasMore && !!next.error && secondsLeft === 0,
    secondsLeft,
    offline,
    /** Nothing was found in the whole catalogue, which is when to look elsewhere. */
    isNowhere: isEmpty && !isAwaited && !error && isWhole,
    loadNext: () => {
      if (hasMore && secondsLeft === 0 && !first.isPending) loadNext();
    },
    startOver,
  };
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
