import { useState } from 'react';

import { failureOf } from '../../../api/client/errors';
import type { Position } from '../../../api/places';
import { usePaginatedList } from '../../../hooks/usePaginatedList';

type Options<Item> = Parameters<typeof usePaginatedList<Item>>[0];

/**
 * All places at first, then those around the phone once its position is known. When it is known from the
 * start we wait for the second list, so that rows do not move under the member's finger.
 */
export function useListAround<Item>(
  position: Position | null,
  listNear: (near: Position | null) => Omit<Options<Item>, 'pageSize' | 'autoFetch'>,
) {
  const [wasKnown] = useState(position !== null);
  const everywhere = usePaginatedList({
    ...listNear(null),
    pageSize: Infinity,
    freshFor: position ? Infinity : 0,
  });
  const around = usePaginatedList({
    ...listNear(position),
    pageSize: Infinity,
    autoFetch: position !== null,
  });
  // The service gives places within some distance only. When there are none, all places stay.
  const isRefused = failureOf(around.cause) === 'refused';
  const isAroundKnown = !around.loading && (around.data.length > 0 || isRefused);
  return isAroundKnown || (wasKnown && around.loading) ? around : everywhere;
}
