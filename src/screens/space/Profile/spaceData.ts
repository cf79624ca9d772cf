import { badges } from '../../../api/badges';
import type { ApiResponse } from '../../../api/client/api';
import type { CacheName } from '../../../api/client/cache';
import { queryClient } from '../../../api/client/queryClient';
import type { Topic } from '../../../api/client/reloads';
import { events } from '../../../api/events';
import { reading } from '../../../api/reading';
import { readingSessions } from '../../../api/readingSessions';
import { daysRecord, goalRecord, streakRecord, trendRecord } from '../../../hooks/readingRecords';
import { useRecord, useSharedRecord } from '../../../hooks/useRecord';
import { useTimed } from '../../../hooks/useTimed';
import { calendarDay, yearAt } from '../../../utils/dates';
import { isRegistered } from '../../../utils/eventRules';

const FRESH_FOR_MS = 30_000;
const MOST_EVENTS = 50;
const FRIENDS_SHOWN = 3;

interface Options {
  storeAs?: { name: CacheName; key?: string };
  enabled?: boolean;
  /** Loads again only after a change, or when the member pulls the page down. */
  lasts?: boolean;
}

const useSpace = <Data>(
  name: string,
  ask: () => Promise<ApiResponse<Data>>,
  shows: Topic[],
  { lasts, ...options }: Options = {},
) =>
  useRecord(['space', name], ask, {
    freshFor: lasts ? Infinity : FRESH_FOR_MS,
    shows,
    ...options,
  });

export const useStreak = () => useSharedRecord(streakRecord(useTimed(calendarDay)));
export const useBadges = () =>
  useSpace('badges', badges.mine, ['reading', 'loans', 'reviews', 'challenges'], {
    storeAs: { name: 'espace_gamification', key: 'badges' },
  });
export const useGoal = () => useSharedRecord(goalRecord);

export const useServiceWeek = () =>
  useSpace('week', readingSessions.week, ['reading'], { lasts: true });
export const useReadingDays = () => useSharedRecord(daysRecord);

export const useActivitySummary = () =>
  useSpace('summary', reading.summary, ['reading', 'loans', 'reviews'], {
    storeAs: { name: 'espace_activity_summary' },
  });
export const useActivityTrend = () => useSharedRecord(trendRecord(useTimed(calendarDay)));

export function useMonthlyActivity() {
  const year = useTimed(yearAt);
  const ask = async () => {
    const { data, ...answer } = await reading.recap(year);
    return { ...answer, data: data?.monthly_counts ?? undefined };
  };
  return useSpace(`months of ${year}`, ask, ['loans'], {
    storeAs: { name: 'monthly_activity', key: String(year) },
  });
}

/** The service has no list of the member's own events: they are picked from all coming ones. */
async function askMyEvents() {
  const { data, ...answer } = await events.list({ status: 'upcoming', limit: MOST_EVENTS });
  return { ...answer, data: data?.filter(isRegistered) };
}

export const useMyEvents = () =>
  useSpace('events', askMyEvents, ['events'], { storeAs: { name: 'espace_my_events' } });

export const useStatsDelta = (hasPulled: boolean) =>
  useSpace('delta', reading.statsDelta, ['loans', 'reviews'], { enabled: hasPulled, lasts: true });
export const useFriendFeedPreview = (hasPulled: boolean) =>
  useSpace('friends', () => reading.feed(FRIENDS_SHOWN), ['friends'], {
    enabled: hasPulled,
    lasts: true,
  });

export const reloadSpace = () =>
  Promise.all(
    [['space'], ['reading'], ['recent user']].map((queryKey) =>
      queryClient.refetchQueries({ queryKey }),
    ),
  );
