import { useEffect, useState } from 'react';

import { watchQueue, type OfflineQueueEntry } from '../api/client/offlineStore';
import { parseJson } from '../api/client/parseJson';

export function useUnsent(path?: string): OfflineQueueEntry[] {
  const [entries, setEntries] = useState<OfflineQueueEntry[]>([]);
  useEffect(
    () => watchQueue((all) => setEntries(all.filter((entry) => !path || entry.path === path))),
    [path],
  );
  return entries;
}

/**
 * Whether such a request is waiting, so that the page does not offer it again. `fields` must match the
 * request's body.
 *
 *     const isWaiting = useIsUnsent('/api/borrows', { bookUuid });
 */
export function useIsUnsent(path: string, fields: Record<string, unknown> = {}): boolean {
  return useUnsent(path).some(({ options, givenUp }) => {
    const body = (parseJson(options.body ?? '') ?? {}) as typeof fields;
    return !givenUp && Object.entries(fields).every(([name, value]) => body[name] === value);
  });
}
