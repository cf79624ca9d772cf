import {
  keepPreviousData,
  queryOptions,
  useQuery,
  type UseQueryOptions,
} from '@tanstack/react-query';

import { books, type Book, type BookQuery, type BookSort } from './books';
import type { ApiResponse } from './client/api';
import { answerOrThrow } from './client/queryClient';
import { reading, type FeedItem } from './reading';
import { recommendations, type Recommendation } from './recommendations';

export interface CatalogueCriteria {
  page?: number;
  limit?: number;
  search?: string;
  genre?: string;
  sort?: BookSort;
  condition?: string;
  available?: boolean;
  wishlistOnly?: boolean;
  language?: string;
  lat?: number | null;
  lng?: number | null;
}

/** Invalidating a key also reaches every longer key that begins with it. */
export const bookKeys = {
  all: ['books'] as const,
  lists: () => [...bookKeys.all, 'list'] as const,
  list: (criteria: CatalogueCriteria) => [...bookKeys.lists(), criteria] as const,
  details: () => [...bookKeys.all, 'detail'] as const,
  detail: (uuid: string) => [...bookKeys.details(), uuid] as const,
};

export const homeKeys = {
  all: ['home'] as const,
  recommendations: () => [...homeKeys.all, 'recommendations'] as const,
  activity: () => [...homeKeys.all, 'activity'] as const,
};

export const feedKeys = {
  all: ['feed'] as const,
  friend: (limit: number) => [...feedKeys.all, 'friend', limit] as const,
};

type Options<Answer> = Partial<UseQueryOptions<Answer>>;

/** Writes every default out, so that the same criteria always have the same cache key. */
const withDefaults = ({
  page = 1,
  limit = 20,
  search = '',
  genre = '',
  sort = 'recent',
  condition = '',
  available = false,
  wishlistOnly = false,
  language = '',
  lat = null,
  lng = null,
}: CatalogueCriteria) => ({
  page,
  limit,
  search,
  genre,
  sort,
  condition,
  available,
  wishlistOnly,
  language,
  lat,
  lng,
});

function toQuery(criteria: ReturnType<typeof withDefaults>): BookQuery {
  const { sort, page, limit, search, genre, condition, language, lat, lng } = criteria;
  return {
    sort,
    page,
    limit,
    q: search,
    genre: genre === 'Tous' ? '' : genre,
    condition: condition === 'Tous états' ? '' : condition,
    ...(criteria.available && { available: 1 }),
    ...(criteria.wishlistOnly && { wishlist_only: true }),
    language: language === 'Tous' ? '' : language,
    ...(lat !== null && lng !== null && { lat, lng }),
  };
}

type BookPage = ApiResponse<Book[]>;

export const catalogueKey = (criteria: CatalogueCriteria) => bookKeys.list(withDefaults(criteria));

export const fetchBooks = (criteria: CatalogueCriteria): Promise<BookPage> =>
  answerOrThrow(
    () => books.list(toQuery(withDefaults(criteria))),
    'Erreur lors du chargement du catalogue.',
  );

export function useFriendFeed(limit = 5, options: Options<ApiResponse<FeedItem[]>> = {}) {
  return useQuery({
    queryKey: feedKeys.friend(limit),
    queryFn: () => answerOrThrow(() => reading.feed(limit), 'Erreur'),
    staleTime: 120000,
    placeholderData: keepPreviousData,
    meta: { shows: ['friends'] },
    networkMode: 'always',
    ...options,
  });
}

export const recommendationsQuery = queryOptions({
  queryKey: homeKeys.recommendations() as readonly unknown[],
  queryFn: async () =>
    (await answerOrThrow(() => recommendations.list(), 'Erreur recommandations.')).data ?? [],
  staleTime: 3600000,
  networkMode: 'always',
});

export const useRecommendations = (options: Options<Recommendation[]> = {}) =>
  useQuery({ ...recommendationsQuery, ...options });
