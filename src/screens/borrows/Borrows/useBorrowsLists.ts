import { useState } from 'react';

import {
  borrows,
  reservations as places,
  type Borrow,
  type Reservation,
} from '../../../api/borrows';
import type { ApiResponse } from '../../../api/client';
import { useAuth } from '../../../app/AuthProvider';
import { useRecord } from '../../../hooks/useRecord';
import { useHeldBooks } from './useHeldBooks';

const TO_RETURN = ['active', 'relay_pending', 'overdue', 'return_pending'];

/** When the book must be back, in milliseconds since 1970; far away when nobody said. */
function deadlineOf({ relay_deadline, due_date }: Borrow): number {
  const time = Date.parse(relay_deadline ?? due_date ?? '');
  return Number.isNaN(time) ? Number.MAX_VALUE : time;
}

const toReturn = (loans: Borrow[]) =>
  loans
    .filter(({ status }) => TO_RETURN.includes(status))
    .sort((a, b) => deadlineOf(a) - deadlineOf(b));

/** A member whose loans are refused has none. */
async function askForLoans(): Promise<ApiResponse<Borrow[]>> {
  const { success, data = [] } = await borrows.mine({ limit: 100 });
  return { success: true, data: success ? data : [] };
}

const OPTIONS = { shows: ['loans' as const], freshFor: 30_000 };

/** Everything that circulates around the member. A search looks through all of it. */
export function useBorrowsLists(isSearching: boolean) {
  const { user, refreshUser } = useAuth();
  const [loadError, setLoadError] = useState<unknown>(null);
  /** The member is told of this failure; others leave what was there without a word. */
  const told =
    <Answer>(ask: () => Promise<Answer>) =>
    () =>
      ask().catch((error: unknown) => {
        setLoadError(error);
        throw error;
      });

  const askForQuota = async () => ({ success: await refreshUser() });
  const quota = useRecord(['borrows', 'quota'], told(askForQuota), { freshFor: OPTIONS.freshFor });
  const loans = useRecord(['borrows', 'own'], told(askForLoans), {
    ...OPTIONS,
    keep: { name: 'borrows_mine', ttl: 300_000, part: toReturn },
  });
  const reservations = useRecord(['borrows', 'places'], told(places.mine), OPTIONS);
  const handovers = useRecord(['borrows', 'handovers'], borrows.requests, OPTIONS);
  const incoming = useRecord(['borrows', 'incoming'], borrows.incoming, OPTIONS);
  const held = useHeldBooks(isSearching, told);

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
    /** Known, not only not yet loaded. */
    hasNothing:
      !!loans.answer &&
      !handovers.isLoading &&
      held.total === 0 &&
      lists.toReturn.length + lists.sentRequests.length + lists.handoverRequests.length === 0,
    loadError,
    clearLoadError: () => setLoadError(null),
    isRefreshing: held.isRefreshing || records.some(({ isRefreshing }) => isRefreshing),
    refresh: () => void Promise.all([held, ...records].map(({ refresh }) => refresh())),
    /** Takes out what the service has closed, ahead of its next answer. */
    drop: (uuid: string) => {
      loans.change((rows: Borrow[]) => rows.filter((row) => row.uuid !== uuid));
      reservations.change((rows: Reservation[]) => rows.filter((row) => row.uuid !== uuid));
    },
  };
}
