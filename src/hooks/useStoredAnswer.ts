import { useQueries } from '@tanstack/react-query';

import type { ApiResponse } from '../api/client/api';
import { loadCache, saveCache, type CacheName } from '../api/client/cache';

export interface StoreAs<Data> {
  name: CacheName;
  /** The record's id, where several answers are stored under `name`. */
  key?: string;
  ttl?: number;
  maxEntries?: number;
  part?(data: Data): Data;
}

export function useStoredAnswer<Data>(storeAs: StoreAs<Data> | undefined, isWanted: boolean) {
  const { name, key = '' } = storeAs ?? {};
  // Most answers are not stored, and a `useQuery` for each of them slows the app's start.
  const [stored] = useQueries({
    queries: (name ? [name] : []).map((wanted) => ({
      queryKey: ['stored', wanted, key],
      queryFn: () => loadCache<Data>(wanted, { key }),
      enabled: isWanted,
      networkMode: 'always' as const,
      staleTime: 0,
      gcTime: 0,
    })),
  });
  return (isWanted && stored?.data) || null;
}

export async function askAndStore<Answer extends ApiResponse, Data>(
  ask: () => Promise<Answer>,
  storeAs?: StoreAs<Data>,
): Promise<Answer> {
  const answer = await ask();
  if (storeAs && answer.data) {
    const data = answer.data as Data;
    void saveCache(storeAs.name, storeAs.part ? storeAs.part(data) : data, storeAs);
  }
  return answer;
}
