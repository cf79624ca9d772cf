import { useState } from 'react';

import { failureOf } from '../api/client/errors';
import { useLastKnown } from './useLastKnown';
import type { usePaginatedList } from './usePaginatedList';

/** For a list with `storeAs`: shows its stored rows while the service does not answer. `offline` is null otherwise. */
export function useStoredRows<Item>(list: ReturnType<typeof usePaginatedList<Item>>) {
  const { stored, cause } = list;
  const rows = stored?.data ?? [];
  const isLost = cause !== null && failureOf(cause) !== 'refused';
  const [wasShown, setShown] = useState(false);
  const isShown = rows.length > 0 && (isLost || wasShown);
  if (isShown !== wasShown) setShown(isShown);
  const isServiceBusy = useLastKnown(cause && failureOf(cause) === 'busy') ?? false;
  return {
    ...list,
    data: isShown ? rows : stored ? [] : list.data,
    loading: list.loading || (stored !== null && !isShown && !cause),
    hasMore: list.hasMore && !isShown,
    onEndReached: () => (isShown ? undefined : list.onEndReached()),
    offline: stored && isShown ? { isStale: stored.stale, isServiceBusy } : null,
  };
}
