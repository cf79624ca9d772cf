import { useState } from 'react';

import {
  borrows,
  HANDED_OVER,
  reservations as places,
  type Borrow,
  type Reservation,
} from '../../../api/borrows';
import { emptyIfRefused } from '../../../api/client/queryClient';
import { useRecord, useSharedRecord } from '../../../hooks/useRecord';
import { useAuth } from '../../../session/AuthProvider';
import { recentUser } from '../../../session/useOwnRecord';
import { useHeldBooks } from './useHeldBooks';

/** For sorting: loans without a date come last. */
function deadlineOf({ relay_deadline, due_date }: Borrow): number {
  const time = Date.parse(relay_deadline ?? due_date ?? '');
  return Number.isNaN(time) ? Number.MAX_VALUE : time;
}

const toReturn = (loans: Borrow[]) =>
  loans
    .filter(({ status }) => HANDED_OVER.includes(status))
    .sort((a, b) => deadlineOf(a) - deadlineOf(b));

const askForLoans = async () => emptyIfRefused(await borrows.mine({ limit: 100 }));

const OPTIONS = { shows: ['loans' as const], freshFor: 30_000 };

export function useBorrowsLists(isSearching: boolean) {
  const { user, refreshUser } = useAuth();
  const [loadError, setLoadError] = useState<unknown>(null);
  /** For the requests whose failure the page tells. When others fail, it goes on showing what it has. */
  const reporting =
    <Answer>(ask: () => Promise<Answer>) =>
    () =>
      ask().catch((error: unknown) => {
        setLoadError(error);
        throw error;
      });

  const quota = useSharedRecord(recentUser(reporting(refreshUser)));
  const loans = useRecord(['borrows', 'own'], reporting(askForLoans), {
    ...OPTIONS,
    keep: { name: 'borrows_mine', ttl: 300_000, part: toReturn },
  });
  const reservations = useRecord(['borrows', 'places'], reporting(places.mine), OPTIONS);
  const handovers = useRecord(['borrows', 'handovers'], borrows.requests, OPTIONS);
  const incoming = useRecord(['borrows', 'incoming'], borrows.incoming, OPTIONS);
  const held = useHeldBooks(isSearching, reporting);

  const records = [quota, loans, reservations, handovers, incoming];
  const own = loans.data ?? [];
  const lists = {
    toReturn: toReturn(own),
    sentRequests: own.filter(({ status }) => status === 'pending'),
    reservations: reservations.data ?? [],
    handoverRequests: handovers.data ?? [],
    incomingRequests: incoming.data ?? [],
    heldBooks: held.heldBooks,
  };
  return {
    ...lists,
    held,
    quota: { count: user?.active_borrows ?? 0, limit: user?.borrow_limit ?? 3 },
    isLoading: held.isLoading || records.some(({ isLoading }) => isLoading),
    areLoansLoading: loans.isLoading,
    hasNothing:
      !!loans.answer &&
      !handovers.isLoading &&
      held.total === 0 &&
      lists.toReturn.length + lists.sentRequests.length + lists.handoverRequests.length === 0,
    loadError,
    clearLoadError: () => setLoadError(null),
    isRefreshing: held.isRefreshing || records.some(({ isRefreshing }) => isRefreshing),
    refresh: () => void Promise.all([held, ...records].map(({ refresh }) => refresh())),
    /** Removes a closed loan, request or reservation before the lists have been loaded again. */
    drop: (uuid: string) => {
      loans.change((rows: Borrow[]) => rows.filter((row) => row.uuid !== uuid));
      reservations.change((rows: Reservation[]) => rows.filter((row) => row.uuid !== uuid));
    },
  };
}
