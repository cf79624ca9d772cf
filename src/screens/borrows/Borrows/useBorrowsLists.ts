import { useState } from 'react';

import {
  borrows,
  reservations as reservationsApi,
  type Borrow,
  type Reservation,
} from '../../../api/borrows';
import { useRecord, useSharedRecord } from '../../../hooks/useRecord';
import { useAuth } from '../../../session/AuthProvider';
import { useRecentUser } from '../../../session/useRecentUser';
import { ownLoans, toReturn } from './ownLoans';
import { useHeldBooks } from './useHeldBooks';

const OPTIONS = { shows: ['loans' as const], freshFor: 30_000 };

export function useBorrowsLists(isSearching: boolean) {
  const { user } = useAuth();
  const quota = useRecentUser();
  const loans = useSharedRecord(ownLoans);
  const reservations = useRecord(['borrows', 'reservations'], reservationsApi.mine, OPTIONS);
  const requests = useRecord(['borrows', 'requests'], borrows.requests, OPTIONS);
  const incoming = useRecord(['borrows', 'incoming'], borrows.incoming, OPTIONS);
  const held = useHeldBooks(isSearching);
  // No notice when `requests` or `incoming` fail: the page is of use without them.
  const failure = useLoadFailure([quota, loans, reservations, held]);

  const records = [quota, loans, reservations, requests, incoming];
  const own = loans.data ?? [];
  const lists = {
    toReturn: toReturn(own),
    sentRequests: own.filter(({ status }) => status === 'pending'),
    reservations: reservations.data ?? [],
    handoverRequests: requests.data ?? [],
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
      !requests.isLoading &&
      held.total === 0 &&
      lists.toReturn.length + lists.sentRequests.length + lists.handoverRequests.length === 0,
    ...failure,
    isRefreshing: held.isRefreshing || records.some(({ isRefreshing }) => isRefreshing),
    refresh: () => void Promise.all([held, ...records].map(({ refresh }) => refresh())),
    /** Removes a closed loan, request or reservation before the lists have been loaded again. */
    drop: (uuid: string) => {
      loans.change((rows: Borrow[]) => rows.filter((row) => row.uuid !== uuid));
      reservations.change((rows: Reservation[]) => rows.filter((row) => row.uuid !== uuid));
    },
  };
}

interface Load {
  isFetching: boolean;
  error: Error | null;
}

/** Shown until the lists have loaded, or the member closes the notice. It comes back when they fail again. */
function useLoadFailure(loads: Load[]) {
  const [loadError, setLoadError] = useState<Error | null>(null);
  const [closed, setClosed] = useState<Error | null>(null);
  const error = loads.find((load) => load.error)?.error ?? null;
  if (error !== loadError && !loads.some(({ isFetching }) => isFetching)) setLoadError(error);
  return {
    loadError: loadError === closed ? null : loadError,
    clearLoadError: () => setClosed(loadError),
  };
}
