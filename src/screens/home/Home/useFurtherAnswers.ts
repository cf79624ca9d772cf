import type { User } from '../../../api/auth';
import { useRecommendations } from '../../../api/bookQueries';
import { books } from '../../../api/books';
import { challenges } from '../../../api/challenges';
import { home } from '../../../api/home';
import { members } from '../../../api/members';
import { notifications } from '../../../api/notifications';
import { places } from '../../../api/places';
import { reviews } from '../../../api/reviews';
import { salons } from '../../../api/salons';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { usePosition } from '../../../hooks/usePosition';
import { useRecord } from '../../../hooks/useRecord';
import { pinnedPosition } from '../../../utils/positions';
import { genresOf, mergeGenres, suggestionsFor, type Suggestion } from './homeBooks';
import { FRESH_FOR_MS, useHome } from './homeRecords';

const BOOKS_PER_GENRE = 5;
const POSITION_PATIENCE_MS = 8000;
const RADIUS_KM = 10;
const NEARBY_BOOKS = 10;

/** For the lower half of Home. Most requests wait for `isSettled`. */
export function useFurtherAnswers(
  user: User | null,
  isSettled: boolean,
  bookOfTheDay: Suggestion | null,
) {
  const reviewed = useHome('reviews', () => reviews.list({ limit: 3, followed_first: 1 }), [
    'reviews',
  ]);
  const news = useHome(
    'news',
    () => notifications.list({ page: 1, limit: 3 }),
    ['notifications'],
    isSettled,
  );
  const trending = useHome('trending', () => salons.trending(14, 5), ['salons'], isSettled);
  const wishes = useHome('shared wishes', () => home.sharedWishes(2), ['friends'], isSettled);
  const poll = useHome('poll', salons.activePoll, ['salons', 'salonPolls'], isSettled);
  const running = useHome('challenges', challenges.active, ['challenges', 'loans'], isSettled);
  const ranking = useHome(
    'contributors',
    () => members.topContributors(),
    ['reviews', 'members'],
    isSettled,
  );
  // Loaded in advance, so that the association's sheet has its figures offline too.
  useRecord(['organization'], places.organization, { enabled: isSettled });

  const recommendations = useRecommendations({ subscribed: useIsInFront() });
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

  const pinned = pinnedPosition(user);
  const found = usePosition(isSettled && !!user && !pinned, POSITION_PATIENCE_MS);
  const place = pinned ?? found;
  const isPlaceSought = place === undefined;
  const nearby = useRecord(
    ['home', 'nearby', place?.lat, place?.lng],
    () => home.nearbyBooks(place!, RADIUS_KM, NEARBY_BOOKS),
    { enabled: isSettled && !!place, freshFor: FRESH_FOR_MS, shows: ['copies'] },
  );

  return {
    reviews: reviewed.data ?? [],
    notifications: news.data?.slice(0, 3) ?? [],
    trendingMessages: trending.data ?? [],
    sharedWishes: wishes.data ?? [],
    activePoll: poll.data,
    /** Undefined until the answer: for an empty list the card offers to launch a challenge. */
    friendChallenges: running.data ?? (running.failure === null ? undefined : []),
    topContributors: ranking.data ?? [],
    suggestions: suggestionsFor(recommendations.data ?? [], picked.data ?? [], bookOfTheDay),
    areSuggestionsLoading: !isSettled || recommendations.isPending || picked.isLoading,
    hasGenres: genres.length > 0,
    /** Undefined without an answer: an empty list would show as "no book near you". */
    nearbyBooks: nearby.data,
    isNearbyLoading: !isSettled || isPlaceSought || nearby.isLoading,
  };
}
