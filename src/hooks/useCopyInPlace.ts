import { useState } from 'react';

import type { usePaginatedList } from './usePaginatedList';

type List<Item> = ReturnType<typeof usePaginatedList<Item>>;

interface Options<Item> {
  /** The service cannot be reached. */
  isLost: boolean;
  /** Which rows of the copy still hold. */
  isShown?: (item: Item) => boolean;
}

/**
 * For a list with `keep`. Once the service cannot be reached, the phone's copy shows until there is an answer: `offline`
 * is that copy then, and null otherwise.
 */
export function useCopyInPlace<Item>(
  list: List<Item>,
  { isLost, isShown = () => true }: Options<Item>,
) {
  const { copy, cause } = list;
  const kept = copy?.data.filter(isShown) ?? [];
  const [wasCopyShown, setCopyShown] = useState(false);
  const isCopyShown = kept.length > 0 && (isLost || wasCopyShown);
  if (isCopyShown !== wasCopyShown) setCopyShown(isCopyShown);
  return {
    ...list,
    data: isCopyShown ? kept : copy ? [] : list.data,
    loading: list.loading || (copy !== null && !isCopyShown && !cause),
    hasMore: list.hasMore && !isCopyShown,
    onEndReached: () => (isCopyShown ? undefined : list.onEndReached()),
    offline: isCopyShown ? copy : null,
  };
}
