import { useState } from 'react';

import type { RelayDirectoryEntry } from '../../../api/places';
import { describeRelay, matches } from './relay';
import { useDirectory } from './useDirectory';
import { useVisitTime } from './useVisitTime';

const NO_FILTER = { isOpenOnly: false, search: '' };

/** The directory as it stands at a chosen time, and what the member looks for in it. */
export function useRelays(isOpen: boolean, takesBooks: (entry: RelayDirectoryEntry) => boolean) {
  const { entries, ...load } = useDirectory(isOpen);
  const when = useVisitTime(isOpen);
  const [filter, setFilter] = useState(NO_FILTER);
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) setFilter(NO_FILTER);
  }

  const { at } = when.visit;
  const relays = entries?.map((entry) => describeRelay(entry, at, takesBooks(entry))) ?? null;
  const { isOpenOnly, search } = filter;
  return {
    ...load,
    ...when,
    ...filter,
    relays,
    shown: (relays ?? []).filter(
      (relay) => matches(relay, search) && (!isOpenOnly || relay.status === 'open'),
    ),
    openCount: relays?.filter(({ status }) => status === 'open').length ?? 0,
    setSearch: (text: string) => setFilter({ isOpenOnly, search: text }),
    toggleOpenOnly: () => setFilter({ isOpenOnly: !isOpenOnly, search }),
  };
}

export type Relays = ReturnType<typeof useRelays>;
