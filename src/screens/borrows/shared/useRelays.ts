import { useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { serviceTime } from '../../../api/client/clock';
import { places, type RelayDirectoryEntry } from '../../../api/places';
import { useRecord } from '../../../hooks/useRecord';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { foldText } from '../../../utils/foldText';
import { unwrapHoursText } from '../../../utils/openingHours';
import {
  computeStatusAt,
  formatNextWindow,
  nextWindowAt,
  type OpeningStatus,
} from '../../../utils/openingStatus';
import { atTyped, onDay, proposedVisit, visitAtOpening } from './visitTime';

/** An entry of the directory, as it will be when the member would come. */
export type Relay = RelayDirectoryEntry & {
  status: OpeningStatus;
  nextWindowLabel: string | null;
  hoursText: string | null;
  returnable: boolean;
};

export function keyOf(relay: RelayDirectoryEntry): string {
  if (relay.kind === 'org') return 'org';
  return relay.kind === 'depot' ? `d-${relay.id}` : `m-${relay.uuid}`;
}

/** The ending of a noun after a count. Unlike in usual French, 0 is a plural here. */
export const plural = (count: number) => (count === 1 ? '' : 's');

function describeRelay(entry: RelayDirectoryEntry, at: Date, returnable: boolean): Relay {
  const hours = entry.kind === 'member' ? entry.relay_hours : entry.opening_hours;
  const status = computeStatusAt(hours, at);
  return {
    ...entry,
    status,
    nextWindowLabel: status === 'closed' ? formatNextWindow(nextWindowAt(hours, at)?.at) : null,
    hoursText: unwrapHoursText(hours),
    returnable,
  };
}

function matches(relay: Relay, search: string): boolean {
  const depot = relay.kind === 'depot' ? null : relay.relay_depot_name;
  const { name, address, city, description, manager_name: manager } = relay;
  const texts = [name, address, city, description, manager, depot].filter(Boolean);
  return foldText(texts.join(' ')).includes(foldText(search).trim());
}

const NO_FILTER = { isOpenOnly: false, search: '' };

/** An answer without a list means an empty directory. */
async function askForDirectory(): Promise<ApiResponse<RelayDirectoryEntry[]>> {
  const answer = await places.directory();
  return { ...answer, data: answer.data?.items ?? [] };
}

/**
 * The directory of relays, filtered by opening hours and by text. The chosen day and time are kept while
 * the sheet is closed.
 */
export function useRelays(isOpen: boolean, takesBooks: (entry: RelayDirectoryEntry) => boolean) {
  const { t, lang } = useLanguage();
  // Part of the key: each opening sends a request of its own.
  const [request, setRequest] = useState(0);
  const [received, setReceived] = useState<RelayDirectoryEntry[] | null>(null);
  const [visit, setVisit] = useState(() => proposedVisit(new Date(serviceTime())));
  const [filter, setFilter] = useState(NO_FILTER);
  const [wasOpen, setWasOpen] = useState(false);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) {
      setRequest(request + 1);
      setVisit(visitAtOpening(visit, new Date(serviceTime())));
      setFilter(NO_FILTER);
    }
  }
  const { data, isLoading, failure } = useRecord(
    ['relayDirectory', lang, request],
    askForDirectory,
    {
      enabled: isOpen,
      refusal: t('borrows.relay_avail_error'),
    },
  );
  // The last answer stays in view until the next one comes.
  if (data && data !== received) setReceived(data);

  const relays =
    received?.map((entry) => describeRelay(entry, visit.at, takesBooks(entry))) ?? null;
  const { isOpenOnly, search } = filter;
  return {
    ...filter,
    visit,
    isLoading,
    failure,
    retry: () => {
      setReceived(null);
      setRequest(request + 1);
    },
    relays,
    shown: (relays ?? []).filter(
      (relay) => matches(relay, search) && (!isOpenOnly || relay.status === 'open'),
    ),
    openCount: relays?.filter(({ status }) => status === 'open').length ?? 0,
    chooseDay: (offset: number) => setVisit(onDay(visit, offset, new Date(serviceTime()))),
    typeTime: (text: string) => setVisit(atTyped(visit, text)),
    setSearch: (text: string) => setFilter({ isOpenOnly, search: text }),
    toggleOpenOnly: () => setFilter({ isOpenOnly: !isOpenOnly, search }),
  };
}

export type Relays = ReturnType<typeof useRelays>;
