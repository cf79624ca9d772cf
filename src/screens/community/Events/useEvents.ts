import { useEffect, useEffectEvent, useState } from 'react';

import { saveCache } from '../../../api/cache';
import { RefusedError } from '../../../api/errors';
import { events } from '../../../api/events';
import { useToast } from '../../../feedback/ToastProvider';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { isOver } from '../../../utils/eventRules';

const PAGE_SIZE = 15;
const COPY = { name: 'events_upcoming', ttl: 6 * 3600 * 1000 } as const;

/** Coming or past events. Without a connection, the coming ones that the phone has kept. */
export function useEvents(status: 'upcoming' | 'past') {
  const isComing = status === 'upcoming';
  const list = usePaginatedList({
    key: ['events', status],
    fetcher: (page) => events.list({ status, limit: PAGE_SIZE, page }),
    pageSize: PAGE_SIZE,
    shows: ['events'],
    freshFor: 0,
    keep: isComing ? COPY : undefined,
  });
  const { copy, cause, data } = list;

  // The first page is kept as it comes: this adds the next ones.
  const isLonger = isComing && !copy && data.length > PAGE_SIZE;
  useEffect(() => {
    if (isLonger) void saveCache(COPY.name, data, COPY);
  }, [isLonger, data]);

  // The copy shows from when the service cannot be reached until it has answered.
  const isLost = cause !== null && !(cause instanceof RefusedError);
  const kept = copy?.data.filter((event) => !isOver(event)) ?? [];
  const [isOffline, setOffline] = useState(false);
  const isCopyShown = kept.length > 0 && (isLost || isOffline);
  if (isCopyShown !== isOffline) setOffline(isCopyShown);
  useOfflineToast(isCopyShown ? cause : null, !!copy?.stale);

  return {
    list: {
      ...list,
      data: isCopyShown ? kept : copy ? [] : data,
      loading: list.loading || (copy !== null && !isCopyShown && !cause),
      hasMore: list.hasMore && !isCopyShown,
      onEndReached: () => (isCopyShown ? undefined : list.onEndReached()),
    },
    /** Set while the events come from the phone. */
    offline: isCopyShown ? copy : null,
  };
}

function useOfflineToast(cause: Error | null, isStale: boolean) {
  const { showToast } = useToast();
  const announce = useEffectEvent(() =>
    isStale
      ? showToast('Mode hors-connexion — événements en cache périmé.', 'warning')
      : showToast('Mode hors-connexion — événements en cache (lecture seule).', 'info'),
  );
  useEffect(() => {
    if (cause) announce();
  }, [cause]);
}
