import { useEffect, useEffectEvent } from 'react';

import type { usePaginatedList } from './usePaginatedList';

type List = Pick<
  ReturnType<typeof usePaginatedList>,
  'loading' | 'isFetching' | 'refreshing' | 'hasMore' | 'error' | 'onEndReached'
>;

const MOST_ON_SCREEN = 10;

/**
 * For lists with a filter: loads further pages until `wanted` rows are shown, or the screen is full. The list itself
 * asks for a page only when its length changes, not while the filter hides all that comes. True while it shows none.
 */
export function useMoreUntil(wanted: number, shown: number, list: List): boolean {
  const isMissing = shown < Math.min(wanted, MOST_ON_SCREEN);
  const isSeeking = isMissing && list.hasMore && !list.loading && !list.error;
  const isIdle = isSeeking && !list.isFetching && !list.refreshing;
  const seek = useEffectEvent(list.onEndReached);
  useEffect(() => {
    if (isIdle) seek();
  }, [isIdle]);
  return isSeeking && shown === 0;
}
