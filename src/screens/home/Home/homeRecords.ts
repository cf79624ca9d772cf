import type { User } from '../../../api/auth';
import { recommendationsQuery } from '../../../api/bookQueries';
import { books } from '../../../api/books';
import { borrows } from '../../../api/borrows';
import type { ApiResponse } from '../../../api/client/api';
import { queryClient } from '../../../api/client/queryClient';
import type { Topic } from '../../../api/client/reloads';
import { home } from '../../../api/home';
import { riddles } from '../../../api/riddles';
import { goalRecord, streakRecord } from '../../../hooks/readingRecords';
import { askAhead, sharedRecord, useRecord } from '../../../hooks/useRecord';
import { calendarDay } from '../../../utils/dates';
import { pinnedPosition } from '../../../utils/positions';

export const FRESH_FOR_MS = 60_000;
const POPULAR_BOOKS = 20;

const homeRecord = <Data>(name: string, ask: () => Promise<ApiResponse<Data>>, shows: Topic[]) =>
  sharedRecord(['home', name], ask, { freshFor: FRESH_FOR_MS, shows });

export function useHome<Data>(
  name: string,
  ask: () => Promise<ApiResponse<Data>>,
  shows: Topic[],
  enabled = true,
) {
  const [key, , options] = homeRecord(name, ask, shows);
  return useRecord(key, ask, { ...options, enabled });
}

/** The first sections show once all of these have loaded. */
export const firstRecords = (user: User | null, today: string) => ({
  popular: homeRecord(
    'popular',
    () => books.list({ sort: 'popular', limit: POPULAR_BOOKS, ...pinnedPosition(user) }),
    ['books', 'copies', 'loans', 'wishes'],
  ),
  streak: streakRecord(today),
  goal: goalRecord,
  returned: homeRecord('returned', () => borrows.mine({ status: 'returned', limit: 1 }), ['loans']),
  // The riddle's page uses the same key: a guess shows here at once.
  riddle: sharedRecord(['riddle'], riddles.today, { freshFor: FRESH_FOR_MS, shows: ['riddle'] }),
  readingNow: homeRecord('reading now', home.readingNow, ['friends', 'members']),
  together: homeRecord('reading together', home.readingTogether, ['friends', 'loans']),
});

/** A modest phone needs most of a second to draw Home: the answers come meanwhile. */
export function askForHome(user: User, now: number): void {
  void queryClient.prefetchQuery(recommendationsQuery);
  askAhead(Object.values(firstRecords(user, calendarDay(now))));
}
