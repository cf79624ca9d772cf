import type { User } from '../../../api/auth';
import { useRecommendations } from '../../../api/bookQueries';
import { books } from '../../../api/books';
import { follows } from '../../../api/friends';
import { notifications } from '../../../api/notifications';
import { places } from '../../../api/places';
import { reviews } from '../../../api/reviews';
import { salons } from '../../../api/salons';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { trendRecord } from '../../../hooks/readingRecords';
import { useRecord, useSharedRecord } from '../../../hooks/useRecord';
import { useToday } from '../../../hooks/useTimed';
import { bookOfTheDay, booksOfTheDay, genresOf, mergeGenres, suggestionsFor } from './homeBooks';
import { firstRecords, FRESH_FOR_MS, useHome } from './homeRecords';

const BOOKS_PER_GENRE = 5;

/** Sections further down the page load only when `isSettled`. */
export function useHomeFeed(user: User | null, isSettled: boolean) {
  const first = firstRecords(user);
  const popular = useSharedRecord(first.popular);
  const streak = useSharedRecord(first.streak);
  const goal = useSharedRecord(first.goal);
  const returned = useSharedRecord(first.returned);
  const riddle = useSharedRecord(first.riddle);
  const reviewed = useHome('reviews', () => reviews.list({ limit: 3, followed_first: 1 }), [
    'reviews',
  ]);
  const followed = useHome('followed', follows.mine, ['friends']);
  const news = useHome(
    'news',
    () => notifications.list({ page: 1, limit: 3 }),
    ['notifications'],
    isSettled,
  );
  const trend = useSharedRecord(trendRecord);
  const trending = useHome('trending', () => salons.trending(14, 5), ['salons'], isSettled);
  // Unlike `useRecord`, this hook does not pause by itself behind another page.
  const recommendations = useRecommendations({ subscribed: useIsInFront() });
  // In advance for the association's sheet, which also opens offline.
  useRecord(['organization'], places.organization, { enabled: isSettled });

  const genres = genresOf(user);
  const picked = useRecord(
    ['home', 'genres', ...genres.slice(0, 2)],
    async () => {
      const answers = await Promise.all(
        genres.slice(0, 2).map(async (genre) => {
          const { data } = await books
            .list({ genre, limit: BOOKS_PER_GENRE })
            .catch(() => ({ data: [] }));
          return { genre, books: data ?? [] };
        }),
      );
      return { success: true, data: mergeGenres(answers) };
    },
    { freshFor: FRESH_FOR_MS, enabled: isSettled && genres.length > 0 },
  );

  const popularBooks = booksOfTheDay(popular.data ?? [], useToday());
  const recommended = recommendations.data ?? [];
  const ofTheDay = bookOfTheDay(recommended, popularBooks);
  const [lastLoan] = returned.data ?? [];
  const returnedAt = lastLoan?.returned_at ?? lastLoan?.updated_at ?? lastLoan?.due_date;
  return {
    popularBooks,
    isPopularLoading: popular.isLoading,
    isTopLoading: [popular, streak, goal, returned, riddle].some(({ isLoading }) => isLoading),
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
