import { useQuery } from '@tanstack/react-query';

import { isSet } from '../../../api/auth';
import type { ApiResponse } from '../../../api/client';
import { copies } from '../../../api/copies';
import { places } from '../../../api/places';

/** A failed request leaves the list as it was. */
function useList<Item>(
  name: string,
  ask: () => Promise<ApiResponse<Item[]>>,
  options: { enabled: boolean; staleTime: number },
) {
  const { data = [], isFetching } = useQuery({
    queryKey: ['copyManager', name],
    queryFn: async () => {
      const answer = await ask();
      if (!answer.success) throw new Error(answer.message);
      return answer.data ?? [];
    },
    retry: false,
    networkMode: 'always',
    // Kept as long as the page, for one member only.
    gcTime: 0,
    ...options,
  });
  return { items: data, isLoading: isFetching };
}

interface Needs {
  depots: boolean;
  members: boolean;
  relayMembers: boolean;
}

/** Who and what may keep a copy. Members are asked for once, when first needed. */
export function usePlaceChoices(needs: Needs) {
  const once = { staleTime: Infinity };
  const depots = useList('depots', places.depots, { enabled: needs.depots, staleTime: 0 });
  const members = useList('members', () => copies.holders({}), {
    enabled: needs.members,
    ...once,
  });
  const relayMembers = useList('relayMembers', () => copies.holders({ relayOnly: 1 }), {
    enabled: needs.relayMembers,
    ...once,
  });
  return {
    depots: depots.items.filter((depot) => isSet(depot.is_active)),
    members,
    relayMembers,
  };
}

export type PlaceChoices = ReturnType<typeof usePlaceChoices>;
