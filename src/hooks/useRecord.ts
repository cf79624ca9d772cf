import { replaceEqualDeep, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';

import type { ApiResponse } from '../api/client/api';
import type { Subject } from '../api/client/changes';
import { apiErrorMessage, isAbsence, RefusedError } from '../api/client/errors';
import { ASKING, served } from '../api/client/queryClient';
import { useToast } from '../feedback/useToast';
import { useIsInFront } from './useIsInFront';
import { askAndKeep, useKeptCopy, type Keep } from './useKeptCopy';

export interface RecordOptions<Data> {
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
  /** Which failures a toast tells, besides what the page shows. */
  toastFor?: (error: Error) => boolean;
}

type Answer<Data, Extra> = ApiResponse<Data, Extra> & {
  /** The record is deleted, or closed to the member: this takes the place of what was there. */
  absence?: Error;
};

const takeAbsence = <Data, Extra>(error: unknown) => {
  if (!isAbsence(error)) throw error;
  return { success: false, absence: error } as Answer<Data, Extra>;
};

/** Each answer is a new one, also when it says the same: toggles go by that. Its data stay as they are. */
const takeAnswer = (known: unknown, next: unknown) => {
  const { data } = next as ApiResponse;
  return { ...(next as ApiResponse), data: replaceEqualDeep((known as ApiResponse)?.data, data) };
};

/**
 * What one request gives. `key` names it, with all that it depends on. Only the latest answer counts,
 * and a failed request leaves what was there, unless the service says that it is no more.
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
    toastFor,
  }: RecordOptions<Data> = {},
) {
  const cache = useQueryClient();
  const isInFront = useIsInFront();
  const [openedAt] = useState(() => Date.now());
  const [pull, setPull] = useState<object | null>(null);

  const query = useQuery({
    ...ASKING,
    queryKey: key,
    queryFn: () =>
      askAndKeep<Answer<Data, Extra>, Data>(() => served(ask, refusal), keep).catch(takeAbsence<Data, Extra>),
    staleTime: ({ state }) => (state.dataUpdatedAt < openedAt ? 0 : freshFor),
    structuralSharing: takeAnswer,
    enabled,
    // A page behind another one asks when the member is back.
    subscribed: isInFront,
    meta: { shows },
  });
  const { refetch } = query;
  const absence = query.data?.absence;
  const isNew = query.dataUpdatedAt >= openedAt;
  const answer = absence || (onlyNew && !isNew) ? undefined : query.data;
  const { copy } = useKeptCopy(keep, !answer && !absence);

  /** Says whether the service has answered. */
  const refresh = async () => {
    const mine = {};
    setPull(mine);
    const { isSuccess, data: came } = await refetch();
    setPull((latest) => (latest === mine ? null : latest));
    return isSuccess && !came.absence;
  };
  const error = query.isFetching ? null : (query.error ?? absence ?? null);
  const failure = error && apiErrorMessage(error);

  const { showToast } = useToast();
  const tellFailure = useEffectEvent((reason: Error) => {
    if (!toastFor?.(reason)) return;
    showToast(reason instanceof RefusedError ? reason.message : 'Erreur de chargement', 'error');
  });
  useEffect(() => {
    if (error) tellFailure(error);
  }, [error]);

  const data = answer ? answer.data : copy?.data;
  return {
    /** To show at once: the last visit's until the service has answered, and the phone's own copy. */
    data,
    /** To act upon or to copy into a state: only what was answered since the page opened. */
    news: isNew ? answer?.data : undefined,
    /** The whole answer, for what stands beside its data. A new one each time the service has answered. */
    answer,
    /** Set while what shows is the phone's own copy. */
    copy: answer ? null : copy,
    /** Why the latest request gave nothing. */
    failure,
    error,
    /** The service has no such record any more, or none for this member. */
    isAbsent: !!absence,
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
