import { useEffect, useState } from 'react';

import { isSet } from '../../../../api/auth';
import type { LocationType } from '../../../../api/books';
import { places, type Depot } from '../../../../api/places';
import { useAuth } from '../../../../app/AuthProvider';
import { attempt } from '../../../../utils/attempt';
import { useMemberSearch } from './useMemberSearch';

/** How many copies are added, and where they are. */
export interface NewCopies {
  /** "unknown" is the head office. */
  holderKind: LocationType;
  depotId: number | null;
  memberId: number | null;
  count: number;
}

export function useNewCopies() {
  const { user } = useAuth();
  const [copies, setCopies] = useState<NewCopies>({
    holderKind: 'unknown',
    depotId: null,
    memberId: null,
    count: 1,
  });
  const [depots, setDepots] = useState<Depot[]>([]);
  const { members, isSearching, searchMembers } = useMemberSearch();

  useEffect(() => {
    void attempt(() => places.depots()).then((answer) => {
      if (answer?.success) setDepots((answer.data ?? []).filter((depot) => isSet(depot.is_active)));
    });
  }, []);

  // Relay members mostly add what they hold themselves.
  const relayMember = user && isSet(user.is_relay_member) ? user.id : null;
  const [proposed, setProposed] = useState<number | null>(null);
  if (relayMember !== proposed) {
    setProposed(relayMember);
    if (relayMember !== null && copies.holderKind === 'unknown' && copies.memberId === null) {
      setCopies({ ...copies, holderKind: 'member', memberId: relayMember });
      searchMembers('');
    }
  }

  return {
    copies,
    change: (changes: Partial<NewCopies>) => {
      setCopies((known) => ({ ...known, ...changes }));
      if (changes.holderKind === 'member' && members.length === 0) searchMembers('');
    },
    depots,
    members,
    isSearching,
    searchMembers,
  };
}

export type NewCopiesState = ReturnType<typeof useNewCopies>;
