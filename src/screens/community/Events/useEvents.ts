import { useEffect } from 'react';

import { saveCache } from '../../../api/client/cache';
import { events } from '../../../api/events';
import { useToast } from '../../../feedback/useToast';
import { useNewFailure } from '../../../hooks/useNewFailure';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useStoredRows } from '../../../hooks/useStoredRows';

const PAGE_SIZE = 15;
const STORE_AS = { name: 'events_upcoming', ttl: 6 * 3600 * 1000 } as const;

export function useEvents(status: 'upcoming' | 'past') {
  const isComing = status === 'upcoming';
  const list = usePaginatedList({
    key: ['events', status],
    fetcher: (page) => events.list({ status, limit: PAGE_SIZE, page }),
    pageSize: PAGE_SIZE,
    shows: ['events'],
    storeAs: isComing ? STORE_AS : undefined,
  });
  const { stored, cause, data } = list;

  // `storeAs` stores the first page only. This stores the list with its next pages.
  const isLonger = isComing && !stored && data.length > PAGE_SIZE;
  useEffect(() => {
    if (isLonger) void saveCache(STORE_AS.name, data, STORE_AS);
  }, [isLonger, data]);

  const { offline, ...shown } = useStoredRows(list);
  const { showToast } = useToast();
  useNewFailure(offline && cause, () =>
    offline?.isStale
      ? showToast('Mode hors-connexion — événements en cache périmé.', 'warning')
      : showToast('Mode hors-connexion — événements en cache (lecture seule).', 'info'),
  );
  // Gives no answer back: the toast above tells of a failed refresh too.
  const onRefresh = () => void list.onRefresh();
  return { list: offline ? { ...shown, onRefresh } : shown, offline };
}
