import { useState } from 'react';

import type { Position } from '../../../api/places';
import { usePaginatedList } from '../../../hooks/usePaginatedList';

type Options<Item> = Parameters<typeof usePaginatedList<Item>>[0];

/**
 * All places at once, and those around the position when it is found. Their distances stay, however
 * late the first answer comes. A position known from the start is waited for, so that the list is not
 * sorted anew under the member's finger.
 */
export function useListAround<Item>(
  position: Position | null,
  listNear: (near: Position | null) => Omit<Options<Item>, 'pageSize' | 'autoFetch'>,
) {
  const [wasKnown] = useState(position !== null);
  const everywhere = usePaginatedList({ ...listNear(null), pageSize: Infinity });
  const around = usePaginatedList({
    ...listNear(position),
    pageSize: Infinity,
    autoFetch: position !== null,
  });
  const isAroundKnown = !around.loading && (!around.error || around.data.length > 0);
  return isAroundKnown || (wasKnown && around.loading) ? around : everywhere;
}
