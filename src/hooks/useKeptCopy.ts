import { useQuery } from '@tanstack/react-query';

import type { ApiResponse } from '../api/client/api';
import { loadCache, saveCache, type CacheName } from '../api/client/cache';
import { currentSession } from '../api/client/session';

/** How an answer is kept on the phone, for times without a connection. */
export interface Keep<Data> {
  name: CacheName;
  /** Tells one record's copy from another's. */
  key?: string;
  /** After how many milliseconds the copy counts as stale. */
  ttl?: number;
  maxEntries?: number;
  /** What of the answer is kept, when it is not all of it. */
  part?: (data: Data) => Data;
}

/** The copy that an earlier answer left on the phone, read while `isWanted`; null when there is none. */
export function useKeptCopy<Data>(keep: Keep<Data> | undefined, isWanted: boolean) {
  const { name, key = '' } = keep ?? {};
  const copy = useQuery({
    queryKey: ['kept', name, key],
    queryFn: () => (name ? loadCache<Data>(name, { key }) : null),
    enabled: isWanted && !!name,
    networkMode: 'always',
    staleTime: 0,
    gcTime: 0,
  });
  return { copy: (isWanted && copy.data) || null, isRead: !name || copy.isFetched };
}

/** Asks, and keeps what comes, unless another member has signed in meanwhile. */
export async function askAndKeep<Answer extends ApiResponse, Data>(
  ask: () => Promise<Answer>,
  keep?: Keep<Data>,
): Promise<Answer> {
  const session = currentSession();
  const answer = await ask();
  if (keep && answer.data && session === currentSession()) {
    const data = answer.data as Data;
    void saveCache(keep.name, keep.part ? keep.part(data) : data, keep);
  }
  return answer;
}
