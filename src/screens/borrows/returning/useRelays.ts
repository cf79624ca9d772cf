import { useMemo, useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { places, type RelayDirectoryEntry } from '../../../api/places';
import { useRecord } from '../../../hooks/useRecord';
import { useTimed } from '../../../hooks/useTimed';
import { useLanguage } from '../../../i18n/LanguageProvider';
import { startOfDay } from '../../../utils/dates';
import { DAY, MINUTE } from '../../../utils/durations';
import { foldText } from '../../../utils/foldText';
import { unwrapHoursText } from '../../../utils/openingHours';
import {
  computeStatusAt,
  formatNextWindow,
  nextWindowAt,
  type OpeningStatus,
} from '../../../utils/openingStatus';
import { atTyped, daysLater, nextHalfHour, onDay, visitToday, type VisitTime } from './visitTime';

/** An entry of the directory, and whether it is open at the time of the planned visit. */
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

function describeRelay(
  entry: RelayDirectoryEntry,
  at: number,
  now: number,
  near: string[],
  lang: string,
  returnable: boolean,
): Relay {
  const hours = entry.kind === 'member' ? entry.relay_hours : entry.opening_hours;
  const status = computeStatusAt(hours, at);
  return {
    ...entry,
    status,
    nextWindowLabel:
      status === 'closed' ? formatNextWindow(nextWindowAt(hours, at)?.at, now, near, lang) : null,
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
  const today = useTimed(startOfDay);
  const proposed = useTimed(nextHalfHour);
  const [chosen, setChosen] = useState<{ on: number; visit: VisitTime } | null>(null);
  const choose = (next: VisitTime) => setChosen({ on: today, visit: next });
  const visit =
    (chosen && daysLater(chosen.visit, (today - chosen.on) / DAY)) ?? visitToday(proposed);
  const visitAt = today + visit.minutes * MINUTE;
  const [filter, setFilter] = useState(NO_FILTER);
  const [wasOpen, setWasOpen] = useState(false);
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) {
      setRequest(request + 1);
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

  // React Compiler alone would compute all opening times again with each letter of a search.
  const relays = useMemo(() => {
    const near = [t('borrows.relay_avail_today'), t('borrows.relay_avail_tomorrow')].map((day) =>
      day.toLowerCase(),
    );
    return (
      received?.map((entry) =>
        describeRelay(entry, visitAt, today, near, lang, takesBooks(entry)),
      ) ?? null
    );
  }, [received, visitAt, today, t, lang, takesBooks]);
  const { isOpenOnly, search } = filter;
  return {
    ...filter,
    today,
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
    chooseDay: (offset: number) => choose(onDay(visit, offset)),
    typeTime: (text: string) => choose(atTyped(visit, text)),
    setSearch: (text: string) => setFilter({ isOpenOnly, search: text }),
    toggleOpenOnly: () => setFilter({ isOpenOnly: !isOpenOnly, search }),
  };
}

export type Relays = ReturnType<typeof useRelays>;
