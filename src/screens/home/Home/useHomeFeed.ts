import type { User } from '../../../api/auth';
import { useHomeActivity, useRecommendations } from '../../../api/bookQueries';
import { books } from '../../../api/books';
import { borrows } from '../../../api/borrows';
import type { ApiResponse } from '../../../api/client/api';
import type { Subject } from '../../../api/client/changes';
import { follows } from '../../../api/friends';
import { notifications } from '../../../api/notifications';
import { places } from '../../../api/places';
import { reading } from '../../../api/reading';
import { reviews } from '../../../api/reviews';
import { riddles } from '../../../api/riddles';
import { salons } from '../../../api/salons';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { useRecord } from '../../../hooks/useRecord';
import { pinnedPosition } from '../../../utils/positions';
import { bookOfTheDay, booksOfTheDay, genresOf, mergeGenres, suggestionsFor } from './homeBooks';

const FRESH_FOR_MS = 60_000;
const POPULAR_BOOKS = 20;
const BOOKS_PER_GENRE = 5;

export const useHome = <Data>(
  name: string,
  ask: () => Promise<ApiResponse<Data>>,
  shows: Subject[],
  enabled = true,
) => useRecord(['home', name], ask, { freshFor: FRESH_FOR_MS, shows, enabled });

/** Sections further down the page load only when `isSettled`. */
export function useHomeFeed(user: User | null, isSettled: boolean) {
  const place = pinnedPosition(user);
  // For the two hooks that, unlike `useRecord`, do not pause by themselves behind another page.
  const subscribed = useIsInFront();
  const popular = useHome(
    'popular',
    () => books.list({ sort: 'popular', limit: POPULAR_BOOKS, ...place }),
    ['books', 'copies', 'loans', 'wishes'],
  );
  const goal = useHome('goal', reading.goal, ['loans', 'reading']);
  const returned = useHome('returned', () => borrows.mine({ status: 'returned', limit: 1 }), ['loans']);
  const reviewed = useHome('reviews', () => reviews.list({ limit: 3, followed_first: 1 }), ['reviews']);
  const followed = useHome('followed', follows.mine, ['friends']);
  const news = useHome('news', () => notifications.list({ page: 1, limit: 3 }), ['notifications'], isSettled);
  const trend = useHome('trend', reading.trend, ['loans', 'reading', 'reviews']);
  const trending = useHome('trending', () => salons.trending(14, 5), ['salons'], isSettled);
  const streak = useHomeActivity({ subscribed });
  // The riddle's page uses the same key: a guess shows here at once.
  const riddle = useRecord(['riddle'], riddles.today, { freshFor: 0 });
  const recommendations = useRecommendations({ subscribed });
  // In advance for the association's sheet, which also opens offline.
  useRecord(['organization'], places.organization, { enabled: isSettled });

  const genres = genresOf(user);
  const picked = useRecord(
    ['home', 'genres', ...genres.slice(0, 2)],
    async () => {
      const answers = await Promise.all(
        genres.slice(0, 2).map(async (genre) => {
          const { data } = await books.list({ genre, limit: BOOKS_PER_GENRE }).catch(() => ({ data: [] }));
          return { genre, books: data ?? [] };
        }),
      );
      return { success: true, data: mergeGenres(answers) };
    },
    { freshFor: FRESH_FOR_MS, enabled: isSettled && genres.length > 0 },
  );

  const popularBooks = booksOfTheDay(popular.data ?? []);
  const recommended = recommendations.data ?? [];
  const ofTheDay = bookOfTheDay(recommended, popularBooks);
  const [lastLoan] = returned.data ?? [];
  const returnedAt = lastLoan?.returned_at ?? lastLoan?.updated_at ?? lastLoan?.due_date;
  return {
    popularBooks,
    isPopularLoading: popular.isLoading,
    isTopLoading: [popular, riddle, goal, returned].some(({ isLoading }) => isLoading) || streak.isPending,
    hasFailed: popular.failure !== null,
    retryPopular: popular.retry,
    riddle: riddle.data?.riddle,
    readingGoal: goal.data,
    activity: streak.data,
    recentlyFinishedBook: returnedAt
      ? { title: lastLoan?.book?.title ?? lastLoan?.title ?? 'votre dernière lecture', returnedAt }
      : null,
    reviews: reviewed.data ?? [],
    isFollowedLoading: followed.isLoading,
    followedUuids: new Set((followed.data ?? []).map(({ uuid }) => uuid)),
    notifications: news.data ?? [],
    activityTrend: trend.data ?? [],
    trendingMessages: trending.data ?? [],
    preferredGenres: genres,
    bookOfTheDay: ofTheDay,
    // A popular book takes its place only when there is surely no recommendation: else the card
    // would change under the finger.
    isBookOfTheDayLoading: recommendations.isPending || (!ofTheDay && popular.isLoading),
    suggestions: suggestionsFor(recommended, picked.data ?? [], ofTheDay),
    areSuggestionsLoading: !isSettled || recommendations.isPending || picked.isLoading,
  };
}
