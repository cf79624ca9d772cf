import { isSet } from '../../../api/auth';
import { copies } from '../../../api/copies';
import { places } from '../../../api/places';
import { useRecord } from '../../../hooks/useRecord';

interface Needs {
  depots: boolean;
  members: boolean;
  relayMembers: boolean;
}

/** Who and what may keep a copy. Members are asked for once, when first needed. */
export function usePlaceChoices(needs: Needs) {
  const depots = useRecord(['depots'], places.depots, { enabled: needs.depots });
  const members = useRecord(['holders'], () => copies.holders({}), { enabled: needs.members });
  const relayMembers = useRecord(['relayHolders'], () => copies.holders({ relayOnly: 1 }), {
    enabled: needs.relayMembers,
  });
  return {
    depots: (depots.data ?? []).filter((depot) => isSet(depot.is_active)),
    members: { items: members.data ?? [], isLoading: members.isLoading },
    relayMembers: { items: relayMembers.data ?? [], isLoading: relayMembers.isLoading },
  };
}

export type PlaceChoices = ReturnType<typeof usePlaceChoices>;
