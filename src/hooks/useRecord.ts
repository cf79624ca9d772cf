import { replaceEqualDeep, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';

import type { ApiResponse } from '../api/client/api';
import { apiErrorMessage, isAbsence, RefusedError } from '../api/client/errors';
import { SCREEN_QUERY, answerOrThrow, queryClient } from '../api/client/queryClient';
import type { Topic } from '../api/client/reloads';
import { useToast } from '../feedback/useToast';
import { useIsInFront } from './useIsInFront';
import { useNewFailure } from './useNewFailure';
import { failureText } from './useSend';
import { askAndStore, useStoredAnswer, type StoreAs } from './useStoredAnswer';

export interface RecordOptions<Data> {
  /** The page reloads when one of these changes. */
  shows?: Topic[];
  /**
   * In milliseconds. Younger answers are not reloaded when the member comes back to the page; 0 always
   * reloads. Opening the page always does, unless `isShared`.
   */
  freshFor?: number;
  /** Also when the page opens, an answer younger than `freshFor` is not reloaded. See `sharedRecord`. */
  isShared?: boolean;
  /** False where something else asks again when the member is back in the app. */
  refetchOnWindowFocus?: false;
  /** Stores the answer on the phone for bad networks. Not for a search: it would replace the whole list. */
  storeAs?: StoreAs<Data>;
  enabled?: boolean;
  /** For forms, and codes that expire: never shows an answer from an earlier visit. */
  onlyNew?: boolean;
  /** For a page about one record: a refusal without a status also means that the record is gone. */
  mayBeDeleted?: boolean;
  /** Shown when the service refuses without a message. */
  refusal?: string;
  /** Failures to show in a toast as well, when the page opens or the member pulls it. */
  toastFor?: (error: Error) => boolean;
}

type Answer<Data, Extra> = ApiResponse<Data, Extra> & {
  absence?: Error;
};

const takeAbsence =
  (mayBeDeleted = false) =>
  <Data, Extra>(error: unknown) => {
    const isPlainRefusal = error instanceof RefusedError && error.status === undefined;
    if (!isAbsence(error) && !(mayBeDeleted && isPlainRefusal)) throw error;
    return { success: false, absence: error } as Answer<Data, Extra>;
  };

/**
 * Each answer is a new object even if nothing changed, as `useToggle` needs it. Its data keep their identity.
 */
const takeAnswer = (known: unknown, next: unknown) => {
  const { data } = next as ApiResponse;
  return { ...(next as ApiResponse), data: replaceEqualDeep((known as ApiResponse)?.data, data) };
};

const recordQuery = <Data, Extra>(
  key: readonly unknown[],
  ask: () => Promise<ApiResponse<Data, Extra>>,
  {
    shows,
    storeAs,
    mayBeDeleted,
    refusal = 'Erreur lors du chargement.',
    refetchOnWindowFocus,
  }: RecordOptions<Data>,
) => ({
  ...SCREEN_QUERY,
  queryKey: key,
  queryFn: () =>
    askAndStore<Answer<Data, Extra>, Data>(() => answerOrThrow(ask, refusal), storeAs).catch(
      takeAbsence(mayBeDeleted)<Data, Extra>,
    ),
  structuralSharing: takeAnswer,
  refetchOnWindowFocus: refetchOnWindowFocus ?? SCREEN_QUERY.refetchOnWindowFocus,
  meta: { shows },
});

/** Arguments of `useRecord` for a record that several pages show: one answer serves them all. */
export const sharedRecord = <Data, Extra = object>(
  key: readonly unknown[],
  ask: () => Promise<ApiResponse<Data, Extra>>,
  options: RecordOptions<Data>,
) => [key, ask, { ...options, isShared: true }] as const;

export function askAhead(records: ReturnType<typeof sharedRecord<unknown>>[]): void {
  for (const record of records) void queryClient.prefetchQuery(recordQuery(...record));
}

/**
 * Loads one answer. Include in `key` all that the request depends on. A failed reload keeps the old data,
 * unless the record no longer exists.
 */
export function useRecord<Data, Extra = object>(
  key: readonly unknown[],
  ask: () => Promise<ApiResponse<Data, Extra>>,
  options: RecordOptions<Data> = {},
) {
  const {
    freshFor = Infinity,
    isShared,
    storeAs,
    enabled = true,
    onlyNew = false,
    toastFor,
  } = options;
  const cache = useQueryClient();
  const isInFront = useIsInFront();
  const [openedAt] = useState(() => (isShared ? 0 : Date.now()));
  const [pull, setPull] = useState<object | null>(null);

  const query = useQuery({
    ...recordQuery(key, ask, options),
    staleTime: ({ state }) => (state.dataUpdatedAt < openedAt ? 0 : freshFor),
    enabled,
    // A form still needs its record after a long time beneath another page.
    ...(onlyNew && { gcTime: Infinity }),
    // Pages in the background reload when the member comes back.
    subscribed: isInFront,
  });
  const { refetch } = query;
  const absence = query.data?.absence;
  const isNew = query.dataUpdatedAt >= openedAt;
  const answer = absence || (onlyNew && !isNew) ? undefined : query.data;
  const stored = useStoredAnswer(storeAs, !answer && !absence);

  const { showToast } = useToast();
  const tell = (reason: Error) => {
    if (toastFor?.(reason))
      showToast(
        failureText(reason, () => 'Erreur de chargement'),
        'error',
      );
  };
  const isShown = isNew && !!query.data;
  const refresh = async (): Promise<Error | null> => {
    const mine = {};
    setPull(mine);
    const { data: came, error: reason } = await refetch();
    if (reason && isShown) tell(reason);
    setPull((latest) => (latest === mine ? null : latest));
    return reason ?? came?.absence ?? null;
  };
  const error = query.isFetching ? null : (query.error ?? absence ?? null);
  const failure = error && apiErrorMessage(error);

  // Reloads after a change fail without a toast: the member has already read one about the change.
  useNewFailure(error, (reason) => {
    if (!isShown || absence) tell(reason);
  });

  const data = answer ? answer.data : stored?.data;
  return {
    /** May come from an earlier visit or from the phone's store. */
    data,
    /** The whole answer with the fields beside `data`. Also for `saidAt` of `useToggle`. */
    answer,
    /** False for an answer from an earlier visit. */
    isNew,
    stored,
    failure,
    error,
    isFetching: query.isFetching,
    isLoading: enabled && data === undefined && !answer && failure === null,
    isRefreshing: pull !== null,
    retry: () => void refetch(),
    refresh,
    /** Changes `data` at once, before the service answers. */
    change: (apply: (data: Data) => Data) => {
      const isInvalid = cache.getQueryState(key)?.isInvalidated;
      cache.setQueryData<ApiResponse<Data, Extra>>(key, (known) =>
        known?.data === undefined ? known : { ...known, data: apply(known.data) },
      );
      if (isInvalid)
        void cache.invalidateQueries({ queryKey: key, exact: true, refetchType: 'none' });
    },
  };
}

/** For a `sharedRecord`. React Compiler skips components that spread the arguments of a hook. */
export const useSharedRecord = <Data, Extra>(
  [key, ask, options]: ReturnType<typeof sharedRecord<Data, Extra>>,
  enabled = true,
) => useRecord(key, ask, { ...options, enabled });
