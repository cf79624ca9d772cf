import { useState } from 'react';

import { failureOf } from '../api/client/errors';
import { useLastKnown } from './useLastKnown';
import type { usePaginatedList } from './usePaginatedList';

/** For a list with `keep`: `offline` is the phone's copy while the service does not answer, otherwise null. */
export function useCopyInPlace<Item>(list: ReturnType<typeof usePaginatedList<Item>>) {
  const { copy, cause } = list;
  const kept = copy?.data ?? [];
  const isLost = cause !== null && failureOf(cause) !== 'refused';
  const [wasCopyShown, setCopyShown] = useState(false);
  const isCopyShown = kept.length > 0 && (isLost || wasCopyShown);
  if (isCopyShown !== wasCopyShown) setCopyShown(isCopyShown);
  const isServiceBusy = useLastKnown(cause && failureOf(cause) === 'busy') ?? false;
  return {
    ...list,
    data: isCopyShown ? kept : copy ? [] : list.data,
    loading: list.loading || (copy !== null && !isCopyShown && !cause),
    hasMore: list.hasMore && !isCopyShown,
    onEndReached: () => (isCopyShown ? undefined : list.onEndReached()),
    offline: copy && isCopyShown ? { isStale: copy.stale, isServiceBusy } : null,
  };
}
