import { useInfiniteQuery, useQueryClient } from '@tanstack/react-query';

import type { Book } from '../../../api/books';
import {
  bookKeys,
  catalogueKey,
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
const eachOnce = (books: Book[]): Book[] => [
  ...new Map(books.map((book) => [book.uuid, book])).values(),
];

/** Only the distances change with the position, unless they make the order. */
function withoutPlace(criteria: CatalogueCriteria): CatalogueCriteria {
  return criteria.sort === 'distance' ? criteria : { ...criteria, lat: null, lng: null };
}

interface Options {
  isPaged: boolean;
  /** Whether an answer of the last minutes is good enough. */
  mayBeOlder: boolean;
}

/**
 * A list as the service gives it. The first page is shared with every reader of the cache; the next
 * ones belong to this list, and go with it. Each list has its own entries there, so an answer that
 * comes too late is simply not looked at.
 */
export function useBookPages(criteria: CatalogueCriteria, { isPaged, mayBeOlder }: Options) {
  const cache = useQueryClient();
  const placeless = catalogueKey(withoutPlace(criteria));
  const key = JSON.stringify(placeless);

  const first = useBookCatalogue(criteria, {
    retry: false,
    placeholderData: undefined,
    // The list is there before the position is: it stays, and the distances come into it.
    initialData: () => cache.getQueryData<BookPage>(placeless),
    initialDataUpdatedAt: 0,
    ...(!mayBeOlder && { staleTime: 0 }),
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
    books: eachOnce(pages.flatMap(booksOf)),
    lastPage: booksOf(lastPage),
    pageCount: pages.length,
    hasMore: isPaged && isFull(lastPage),
    loadNext: () => void next.fetchNextPage({ cancelRefetch: false }),
    /** The books stay until the new first page is there. Tells whether it came. */
    startOver: async () => {
      const { isSuccess } = await first.refetch({ cancelRefetch: false });
      if (isSuccess) await cache.resetQueries({ queryKey: nextKey, exact: true });
      return isSuccess;
    },
  };
}
