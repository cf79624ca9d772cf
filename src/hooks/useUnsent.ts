import { useEffect, useState } from 'react';

import { watchQueue, type OfflineQueueEntry } from '../api/client/offlineStore';

export function useUnsent(path?: string): OfflineQueueEntry[] {
  const [entries, setEntries] = useState<OfflineQueueEntry[]>([]);
  useEffect(
    () => watchQueue((all) => setEntries(all.filter((entry) => !path || entry.path === path))),
    [path],
  );
  return entries;
}
