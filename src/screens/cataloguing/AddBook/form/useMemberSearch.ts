import { useEffect, useState } from 'react';

import { copies, type HolderCandidate } from '../../../../api/copies';
import { attempt } from '../../../../utils/attempt';

/** Relay members by name, telephone or city. A failed search leaves the rows of the one before. */
export function useMemberSearch() {
  const [search, setSearch] = useState<{ text: string } | null>(null);
  const [answered, setAnswered] = useState<{
    search: { text: string } | null;
    members: HolderCandidate[];
  }>({ search: null, members: [] });

  useEffect(() => {
    if (!search) return;
    let isLatest = true;
    void attempt(() => copies.holders({ relayOnly: 1, search: search.text })).then((answer) => {
      if (!isLatest) return;
      setAnswered(({ members }) => ({
        search,
        members: answer?.success ? (answer.data ?? []) : members,
      }));
    });
    return () => {
      isLatest = false;
    };
  }, [search]);

  return {
    members: answered.members,
    isSearching: search !== answered.search,
    searchMembers: (text: string) => setSearch({ text: text.trim() }),
  };
}
