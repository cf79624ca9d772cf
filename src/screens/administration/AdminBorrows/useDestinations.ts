import { useRef, useState } from 'react';

import { adminBorrows } from '../../../api/adminBorrows';
import type { ApiResponse } from '../../../api/client/api';
import { attempt } from '../../../api/client/attempt';
import { isInService, type Depot, type RelayMember } from '../../../api/places';

/** Where the copy of a closed loan can go. */
export interface Destinations {
  depots: Depot[];
  members: (RelayMember & { uuid: string })[];
  /** False when one of the lists could not be loaded: it is then empty. */
  isWhole: boolean;
}

const rowsIn = <Row>(answer: ApiResponse<Row[]> | null) => (answer?.success && answer.data) || [];

const hasUuid = (member: RelayMember): member is RelayMember & { uuid: string } => !!member.uuid;

/** When `load` is called again meanwhile, the earlier call gives undefined. */
export function useDestinations() {
  const latest = useRef(0);
  const [isLoading, setLoading] = useState(false);
  const load = async (): Promise<Destinations | undefined> => {
    const mine = (latest.current += 1);
    setLoading(true);
    const [depots, members] = await Promise.all([
      attempt(adminBorrows.depots),
      attempt(adminBorrows.relayMembers),
    ]);
    if (mine !== latest.current) return undefined;
    setLoading(false);
    return {
      depots: rowsIn(depots).filter(isInService),
      members: rowsIn(members).filter(hasUuid),
      isWhole: !!depots?.success && !!members?.success,
    };
  };
  return { load, isLoading };
}
