import { useState } from 'react';

import { auth } from '../../../api/auth';
import type { Book } from '../../../api/books';
import {
  borrows,
  reservations as reservationsApi,
  type Borrow,
  type Reservation,
} from '../../../api/borrows';
import { loadCache, saveCache } from '../../../api/cache';
import type { ApiResponse } from '../../../api/client';
import { useNewest } from '../../../hooks/useNewest';
import { CACHE_LIFETIME } from './cacheLifetime';
import { deadlineOf } from './deadlineOf';
import { useHeldBooks } from './useHeldBooks';

interface OwnLoans {
  toReturn: Borrow[];
  sentRequests: Borrow[];
}

const TO_RETURN = ['active', 'relay_pending', 'overdue', 'return_pending'];

const ignore = () => undefined;

/** A refused answer leaves what was there. */
const rowsIn = <Row>({ success, data }: ApiResponse<Row[]>) => (success ? (data ?? []) : undefined);

const ownLoans = (loans: Borrow[]): OwnLoans => ({
  toReturn: loans
    .filter(({ status }) => TO_RETURN.includes(status))
    .sort((a, b) => deadlineOf(a) - deadlineOf(b)),
  sentRequests: loans.filter(({ status }) => status === 'pending'),
});

/** Everything that circulates around the member. */
export function useLists(isSearching: boolean) {
  const quota = useNewest({ quotaCount: 0, quotaLimit: 3 });
  const loans = useNewest<OwnLoans>({ toReturn: [], sentRequests: [] });
  const reservations = useNewest<Reservation[]>([]);
  const handoverRequests = useNewest<Borrow[]>([]);
  const incomingRequests = useNewest<Borrow[]>([]);
  const { loadHeldBooks, suggestHeldBooks, ...held } = useHeldBooks(isSearching);
  const [loadError, setLoadError] = useState<unknown>(null);
  const [initialLoading, setInitialLoading] = useState(true);

  const showKept = async () => {
    const [keptLoans, keptBooks] = await Promise.all([
      loadCache<Borrow[]>('borrows_mine'),
      loadCache<Book[]>('books_mine'),
    ]);
    if (keptLoans) loans.suggest({ toReturn: keptLoans.data, sentRequests: [] });
    if (keptBooks) suggestHeldBooks(keptBooks.data);
  };

  const loadQuota = async () => {
    const accept = quota.ask();
    const { success, data } = await auth.me();
    if (!success) return;
    accept({ quotaCount: data?.active_borrows ?? 0, quotaLimit: data?.borrow_limit ?? 3 });
  };

  const loadLoans = async () => {
    const accept = loans.ask();
    const own = ownLoans(rowsIn(await borrows.mine({ limit: 100 })) ?? []);
    accept(own);
    await saveCache('borrows_mine', own.toReturn, { ttl: CACHE_LIFETIME });
  };

  const load = async <Row>(
    list: { ask: () => (rows: Row[]) => void },
    ask: () => Promise<ApiResponse<Row[]>>,
  ) => {
    const accept = list.ask();
    const rows = rowsIn(await ask());
    if (rows) accept(rows);
  };

  const loadAll = async () => {
    await Promise.all([
      showKept(),
      loadQuota().catch(setLoadError),
      loadLoans().catch(setLoadError),
      loadHeldBooks().catch(setLoadError),
      load(reservations, reservationsApi.mine).catch(setLoadError),
      load(handoverRequests, borrows.requests).catch(ignore),
      load(incomingRequests, borrows.incoming).catch(ignore),
    ]);
    setInitialLoading(false);
  };

  return {
    ...quota.value,
    ...loans.value,
    reservations: reservations.value,
    handoverRequests: handoverRequests.value,
    incomingRequests: incomingRequests.value,
    ...held,
    loadError,
    clearLoadError: () => setLoadError(null),
    initialLoading,
    loadAll,
    /** Takes out what the service has closed, ahead of the next loading. */
    dropRow: (uuid: string) => {
      const remains = (row: { uuid: string }) => row.uuid !== uuid;
      loans.change(({ toReturn, sentRequests }) => ({
        toReturn: toReturn.filter(remains),
        sentRequests: sentRequests.filter(remains),
      }));
      reservations.change((rows) => rows.filter(remains));
    },
  };
}

export type Lists = ReturnType<typeof useLists>;
