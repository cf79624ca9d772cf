import { useEffect } from 'react';

import { saveCache } from '../../../api/client/cache';
import { events } from '../../../api/events';
import { useToast } from '../../../feedback/useToast';
import { useCopyInPlace } from '../../../hooks/useCopyInPlace';
import { useNewFailure } from '../../../hooks/useNewFailure';
import { usePaginatedList } from '../../../hooks/usePaginatedList';

const PAGE_SIZE = 15;
const COPY = { name: 'events_upcoming', ttl: 6 * 3600 * 1000 } as const;

export function useEvents(status: 'upcoming' | 'past') {
  const isComing = status === 'upcoming';
  const list = usePaginatedList({
    key: ['events', status],
    fetcher: (page) => events.list({ status, limit: PAGE_SIZE, page }),
    pageSize: PAGE_SIZE,
    shows: ['events'],
    keep: isComing ? COPY : undefined,
  });
  const { copy, cause, data } = list;

  // `keep` stores the first page only. This stores the list with its next pages.
  const isLonger = isComing && !copy && data.length > PAGE_SIZE;
  useEffect(() => {
    if (isLonger) void saveCache(COPY.name, data, COPY);
  }, [isLonger, data]);

  const { offline, ...shown } = useCopyInPlace(list);
  const { showToast } = useToast();
  useNewFailure(offline && cause, () =>
    offline?.isStale
      ? showToast('Mode hors-connexion — événements en cache périmé.', 'warning')
      : showToast('Mode hors-connexion — événements en cache (lecture seule).', 'info'),
  );
  return { list: shown, offline };
}
