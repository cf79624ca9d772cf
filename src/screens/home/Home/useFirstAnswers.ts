import type { User } from '../../../api/auth';
import { useRecommendations } from '../../../api/bookQueries';
import { failureOf } from '../../../api/client/errors';
import { follows } from '../../../api/friends';
import { home } from '../../../api/home';
import { trendRecord } from '../../../hooks/readingRecords';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { useSharedRecord } from '../../../hooks/useRecord';
import { useTimed, useToday } from '../../../hooks/useTimed';
import { calendarDay, yearAt } from '../../../utils/dates';
import { bookOfTheDay, booksOfTheDay } from './homeBooks';
import { firstRecords, useHome } from './homeRecords';

/** For the greeting and the first sections. */
export function useFirstAnswers(user: User | null, isSettled: boolean) {
  const calendarToday = useTimed(calendarDay);
  const first = firstRecords(user, calendarToday);
  const popular = useSharedRecord(first.popular);
  const streak = useSharedRecord(first.streak);
  const goal = useSharedRecord(first.goal);
  const returned = useSharedRecord(first.returned);
  const riddle = useSharedRecord(first.riddle);
  const readingNow = useSharedRecord(first.readingNow);
  const together = useSharedRecord(first.together);
  const followed = useHome('followed', follows.mine, ['friends']);
  const trend = useSharedRecord(trendRecord(calendarToday));
  const buddy = useHome('buddy', home.buddy, ['friends', 'members'], isSettled);
  // Unlike `useRecord`, this hook does not pause by itself behind another page.
  const recommendations = useRecommendations({ subscribed: useIsInFront() });
  const today = useToday();

  const popularBooks = booksOfTheDay(popular.data ?? [], today);
  const ofTheDay = bookOfTheDay(recommendations.data ?? [], popularBooks);
  const thisYear = useTimed(yearAt);
  const [lastLoan] = returned.data ?? [];
  const returnedAt = lastLoan?.returned_at ?? lastLoan?.updated_at ?? lastLoan?.due_date;
  return {
    isLoading: [popular, streak, goal, returned, riddle, readingNow, together].some(
      (record) => record.isLoading,
    ),
    popularBooks,
    isPopularLoading: popular.isLoading,
    hasPopularFailed: popular.failure !== null,
    /** The service can't be reached. When it refuses a request, only that section says so. */
    isCut: popular.error !== null && failureOf(popular.error) === 'cut',
    retryPopular: popular.retry,
    riddle: riddle.data?.riddle,
    // In January the stored answer is still last year's.
    readingGoal: goal.data?.year && goal.data.year < thisYear ? undefined : goal.data,
    activity: streak.data,
    activityTrend: trend.data ?? [],
    recentlyFinishedBook: returnedAt
      ? { title: lastLoan?.book?.title ?? lastLoan?.title ?? 'votre dernière lecture', returnedAt }
      : null,
    friendsReadingNow: readingNow.data ?? [],
    sharedReading: together.data?.[0],
    readingBuddy: buddy.data,
    isFollowedLoading: followed.isLoading,
    followedUuids: new Set((followed.data ?? []).map(({ uuid }) => uuid)),
    bookOfTheDay: ofTheDay,
    // A popular book takes its place only when there is surely no recommendation: else the card
    // would change under the finger.
    isBookOfTheDayLoading: recommendations.isPending || (!ofTheDay && popular.isLoading),
  };
}
