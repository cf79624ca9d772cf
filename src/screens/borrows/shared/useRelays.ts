import { useState } from 'react';

import type { RelayDirectoryEntry } from '../../../api/places';
import { describeRelay, matches } from './relay';
import { useDirectory } from './useDirectory';
import { atTyped, onDay, proposedVisit, visitAtOpening } from './visitTime';

const NO_FILTER = { isOpenOnly: false, search: '' };

/**
 * The directory as it stands when the member would come, and what the member looks for in it. The
 * chosen day and time are kept while the sheet is closed.
 */
export function useRelays(isOpen: boolean, takesBooks: (entry: RelayDirectoryEntry) => boolean) {
  const { entries, ...load } = useDirectory(isOpen);
  const [visit, setVisit] = useState(() => proposedVisit(new Date()));
  const [filter, setFilter] = useState(NO_FILTER);
  const [wasOpen, setWasOpen] = useState(false);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) {
      setVisit(visitAtOpening(visit, new Date()));
      setFilter(NO_FILTER);
    }
  }

  const relays =
    entries?.map((entry) => describeRelay(entry, visit.at, takesBooks(entry))) ?? null;
  const { isOpenOnly, search } = filter;
  return {
    ...load,
    ...filter,
    visit,
    /** Nothing before the first answer. */
    relays,
    shown: (relays ?? []).filter(
      (relay) => matches(relay, search) && (!isOpenOnly || relay.status === 'open'),
    ),
    openCount: relays?.filter(({ status }) => status === 'open').length ?? 0,
    chooseDay: (offset: number) => setVisit(onDay(visit, offset, new Date())),
    typeTime: (text: string) => setVisit(atTyped(visit, text)),
    setSearch: (text: string) => setFilter({ isOpenOnly, search: text }),
    toggleOpenOnly: () => setFilter({ isOpenOnly: !isOpenOnly, search }),
  };
}

export type Relays = ReturnType<typeof useRelays>;
