import { useInfiniteQuery, useQueryClient, type Query } from '@tanstack/react-query';

import type { Book } from '../../../api/books';
import {
  bookKeys,
  fetchBooks,
  useBookCatalogue,
  type BookPage,
  type CatalogueCriteria,
} from '../../../api/bookQueries';

export const PAGE_SIZE = 20;

const booksOf = (page?: BookPage): Book[] => (Array.isArray(page?.data) ? page.data : []);

const isFull = (page?: BookPage) =>
  booksOf(page).length === PAGE_SIZE && page?.pagination?.hasMore !== false;

/** A book added at the top pushes others onto the next page: those are there already. */
function eachOnce(rows: Book[]): Book[] {
  return [...new Map(rows.map((book) => [book.uuid, book])).values()];
}

/** The same list seen from elsewhere: only the distances differ, unless they make the order. */
function listKey({ lat, lng, ...criteria }: CatalogueCriteria): string {
  return JSON.stringify(criteria.sort === 'distance' ? { ...criteria, lat, lng } : criteria);
}

interface Options {
  /** Off while the service wants to be left alone. */
  enabled: boolean;
  /** Whether an answer of the last minutes is good enough. */
  mayBeOlder: boolean;
  isPaged: boolean;
}

/**
 * The list as the service gives it. The first page is shared with every reader of the cache; the
 * next ones belong to this list, and go with it. Each list has its own entry in the cache, so an
 * answer that comes too late is simply not looked at.
 */
export function useBookPages(
  criteria: CatalogueCriteria,
  { enabled, mayBeOlder, isPaged }: Options,
) {
  const cache = useQueryClient();
  const key = listKey(criteria);

  const first = useBookCatalogue(criteria, {
    enabled,
    retry: false,
    ...(!mayBeOlder && { staleTime: 0 }),
    placeholderData: (known: BookPage | undefined, query?: Query<BookPage>) =>
      query && listKey(query.queryKey[2] as CatalogueCriteria) === key ? known : undefined,
  });

  const nextKey = [...bookKeys.all, 'next', key];
  const next = useInfiniteQuery({
    queryKey: nextKey,
    queryFn: ({ pageParam }) => fetchBooks({ ...criteria, page: pageParam }),
    initialPageParam: 2,
    getNextPageParam: (_page, _pages, number: number) => number + 1,
    enabled: false,
    retry: false,
    networkMode: 'always',
    gcTime: 0,
  });

  const pages = [first.data, ...(next.data?.pages ?? [])];
  const lastPage = pages.at(-1);
  return {
    key,
    first,
    next,
    rows: eachOnce(pages.flatMap(booksOf)),
    lastRows: booksOf(lastPage),
    pageCount: pages.length,
    hasMore: isPaged && isFull(lastPage),
    loadNext: () => void next.fetchNextPage({ cancelRefetch: false }),
    /** The rows stay until the new first page is there. */
    startOver: async () => {
      const { isSuccess } = await first.refetch({ cancelRefetch: false });
      if (isSuccess) await cache.resetQueries({ queryKey: nextKey, exact: true });
    },
  };
}
