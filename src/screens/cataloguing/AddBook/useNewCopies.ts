import { useState } from 'react';

import type { LocationType } from '../../../api/books';
import { copies as copiesApi } from '../../../api/copies';
import { places } from '../../../api/places';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useRecord } from '../../../hooks/useRecord';
import { useAuth } from '../../../session/AuthProvider';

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
  const depots = useRecord(['open depots'], () => places.openDepots());

  const [search, setSearch] = useState<string | null>(null);
  const found = useRecord(
    ['copyHolders', search],
    () => copiesApi.holders({ relayOnly: 1, search: search ?? '' }),
    { enabled: search !== null },
  );
  const members = useLastKnown(found.data) ?? [];

  // Relay members mostly add books that they hold themselves.
  const relayMember = user?.is_relay_member ? user.id : null;
  const [proposed, setProposed] = useState<number | null>(null);
  if (relayMember !== proposed) {
    setProposed(relayMember);
    if (relayMember !== null && copies.holderKind === 'unknown' && copies.memberId === null) {
      setCopies({ ...copies, holderKind: 'member', memberId: relayMember });
      setSearch('');
    }
  }

  return {
    copies,
    change: (changes: Partial<NewCopies>) => {
      setCopies((known) => ({ ...known, ...changes }));
      if (changes.holderKind === 'member' && members.length === 0) setSearch('');
    },
    depots,
    members,
    isSearching: found.isLoading,
    searchMembers: (text: string) => {
      if (text.trim() === search) found.retry();
      else setSearch(text.trim());
    },
  };
}

export type NewCopiesState = ReturnType<typeof useNewCopies>;
