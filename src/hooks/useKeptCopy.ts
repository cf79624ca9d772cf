import { useQueries } from '@tanstack/react-query';

import type { ApiResponse } from '../api/client/api';
import { loadCache, saveCache, type CacheName } from '../api/client/cache';

export interface Keep<Data> {
  name: CacheName;
  /** The record's id, where `name` has several copies. */
  key?: string;
  ttl?: number;
  maxEntries?: number;
  part?(data: Data): Data;
}

export function useKeptCopy<Data>(keep: Keep<Data> | undefined, isWanted: boolean) {
  const { name, key = '' } = keep ?? {};
  // Most records have no copy, and a `useQuery` for each of them slows the app's start.
  const [copy] = useQueries({
    queries: (name ? [name] : []).map((wanted) => ({
      queryKey: ['kept', wanted, key],
      queryFn: () => loadCache<Data>(wanted, { key }),
      enabled: isWanted,
      networkMode: 'always' as const,
      staleTime: 0,
      gcTime: 0,
    })),
  });
  return { copy: (isWanted && copy?.data) || null };
}

export async function askAndKeep<Answer extends ApiResponse, Data>(
  ask: () => Promise<Answer>,
  keep?: Keep<Data>,
): Promise<Answer> {
  const answer = await ask();
  if (keep && answer.data) {
    const data = answer.data as Data;
    void saveCache(keep.name, keep.part ? keep.part(data) : data, keep);
  }
  return answer;
}
