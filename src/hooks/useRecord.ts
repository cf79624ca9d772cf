import { replaceEqualDeep, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import type { Subject } from '../api/changes';
import type { ApiResponse } from '../api/client';
import { apiErrorMessage } from '../api/errors';
import { ASKING, served } from '../api/queryClient';
import { useIsInFront } from './useIsInFront';
import { askAndKeep, useKeptCopy, type Keep } from './useKeptCopy';

interface Options<Data> {
  /** What the answer tells of: it is asked for again when that has changed. */
  shows?: Subject[];
  /**
   * For how many milliseconds an answer is good enough when the member comes back to the page: 0 asks
   * at each return. Opening the page always asks; what was there before shows meanwhile.
   */
  freshFor?: number;
  /** Keeps the answer on the phone. The copy shows until the service has answered. */
  keep?: Keep<Data>;
  /** Nothing is asked while this is false. */
  enabled?: boolean;
  /** For codes and the like: only what was answered since the page opened is shown. */
  onlyNew?: boolean;
  /** Said when the service refuses without giving a reason. */
  refusal?: string;
}

/** Each answer is a new one, also when it says the same: toggles go by that. Its data stay as they are. */
const takeAnswer = (known: unknown, next: unknown) => {
  const { data } = next as ApiResponse;
  return { ...(next as ApiResponse), data: replaceEqualDeep((known as ApiResponse)?.data, data) };
};

/**
 * What one request gives. `key` names it, with all that it depends on. Only the latest answer counts,
 * and a failed request leaves what was there.
 */
export function useRecord<Data, Extra = object>(
  key: readonly unknown[],
  ask: () => Promise<ApiResponse<Data, Extra>>,
  {
    shows,
    freshFor = Infinity,
    keep,
    enabled = true,
    onlyNew = false,
    refusal = 'Erreur lors du chargement.',
  }: Options<Data> = {},
) {
  const cache = useQueryClient();
  const isInFront = useIsInFront();
  const [openedAt] = useState(() => Date.now());
  const [pull, setPull] = useState<object | null>(null);

  const query = useQuery({
    ...ASKING,
    queryKey: key,
    queryFn: () => askAndKeep(() => served(ask, refusal), keep),
    staleTime: ({ state }) => (state.dataUpdatedAt < openedAt ? 0 : freshFor),
    structuralSharing: takeAnswer,
    enabled,
    // A page behind another one asks when the member is back.
    subscribed: isInFront,
    meta: { shows },
  });
  const { refetch } = query;
  const answer = onlyNew && query.dataUpdatedAt < openedAt ? undefined : query.data;
  const { copy } = useKeptCopy(keep, !answer);

  /** Says whether the service has answered. */
  const refresh = async () => {
    const mine = {};
    setPull(mine);
    const { isSuccess } = await refetch();
    setPull((latest) => (latest === mine ? null : latest));
    return isSuccess;
  };
  const failure = query.isError && !query.isFetching ? apiErrorMessage(query.error) : null;
  const data = answer ? answer.data : copy?.data;
  return {
    data,
    /** The whole answer, for what stands beside its data. A new one each time the service has answered. */
    answer,
    /** Set while what shows is the phone's own copy. */
    copy: answer ? null : copy,
    /** Why the latest request gave nothing. */
    failure,
    error: failure === null ? null : query.error,
    /** Nothing to show yet, but something is on its way. */
    isLoading: enabled && data === undefined && !answer && failure === null,
    /** The member has pulled the page. */
    isRefreshing: pull !== null,
    retry: () => void refetch(),
    refresh,
    /** Changes what is shown, ahead of the service's next answer. */
    change: (apply: (data: Data) => Data) => {
      const isInvalid = cache.getQueryState(key)?.isInvalidated;
      cache.setQueryData<ApiResponse<Data, Extra>>(key, (known) =>
        known?.data === undefined ? known : { ...known, data: apply(known.data) },
      );
      if (isInvalid) void cache.invalidateQueries({ queryKey: key, exact: true, refetchType: 'none' });
    },
  };
}
