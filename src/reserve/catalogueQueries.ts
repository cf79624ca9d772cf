import {
  keepPreviousData,
  useMutation,
  useQuery,
  useQueryClient,
  type UseQueryOptions,
} from '@tanstack/react-query';

import {
  bookKeys,
  catalogueKey,
  type CatalogueCriteria,
  fetchBooks,
  homeKeys,
} from '../api/bookQueries';
import { books, type Book } from '../api/books';
import type { ApiResponse } from '../api/client/api';
import { answerOrThrow } from '../api/client/queryClient';
import { reading, type Streak } from '../api/reading';

type BookPage = ApiResponse<Book[]>;

export function useBookCatalogue(
  criteria: CatalogueCriteria = {},
  options: Partial<UseQueryOptions<BookPage>> = {},
) {
  return useQuery({
    queryKey: catalogueKey(criteria),
    queryFn: () => fetchBooks(criteria),
    placeholderData: keepPreviousData,
    networkMode: 'always',
    ...options,
  });
}

export function useToggleWishlist(bookUuid: string) {
  const cache = useQueryClient();
  return useMutation({
    mutationFn: () => answerOrThrow(() => books.toggleWishlist(bookUuid), 'Erreur wishlist.'),
    onSuccess: () => {
      if (bookUuid) void cache.invalidateQueries({ queryKey: bookKeys.detail(bookUuid) });
      void cache.invalidateQueries({ queryKey: bookKeys.lists() });
    },
    networkMode: 'always',
  });
}

export function useHomeActivity(options: Partial<UseQueryOptions<Streak | null>> = {}) {
  return useQuery({
    queryKey: homeKeys.activity(),
    queryFn: async () =>
      (await answerOrThrow(() => reading.streak(), 'Erreur activité.')).data ?? null,
    meta: { shows: ['reading'] },
    networkMode: 'always',
    ...options,
  });
}
