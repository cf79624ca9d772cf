import {
  infiniteQueryOptions,
  replaceEqualDeep,
  useInfiniteQuery,
  useQueryClient,
  type InfiniteData,
} from '@tanstack/react-query';
import { useState } from 'react';

import type { ApiResponse } from '../api/client/api';
import { isAbsence } from '../api/client/errors';
import { SCREEN_QUERY, answerOrThrow } from '../api/client/queryClient';
import { useIsInFront } from './useIsInFront';
import type { RecordOptions } from './useRecord';
import { failureText } from './useSend';
import { askAndStore, useStoredAnswer } from './useStoredAnswer';

interface Options<Item> extends Pick<RecordOptions<Item[]>, 'shows' | 'storeAs' | 'refusal'> {
  /** React Query key. Include the search and filters: a new key starts a new list. */
  key: readonly unknown[];
  fetcher: (page: number) => Promise<ApiResponse<Item[]>>;
  /**
   * A page with fewer rows is the last one, unless its answer has `hasMore`. `fetcher` sets the number of rows that
   * are requested. `Infinity`: there is one page.
   */
  pageSize?: number;
  autoFetch?: boolean;
  keyOf?: (item: Item) => unknown;
  /** In milliseconds. Younger rows are not reloaded when the member comes back to the page; by default all are. */
  freshFor?: number;
  /** In milliseconds: asks again and again while the page is in front. */
  every?: number;
  /** Shown when no answer came. */
  failure?: (error: unknown) => string;
}

export function uuidOrId(item: unknown): unknown {
  const { uuid, id } = (item ?? {}) as { uuid?: unknown; id?: unknown };
  return uuid ?? id;
}

interface Page<Item> extends ApiResponse<Item[]> {
  /** The list no longer exists, or not for this member: rows loaded earlier go too. */
  refusal?: Error;
}
type Pages<Item> = InfiniteData<Page<Item>, number>;

const rowsIn = <Item>({ data = [] }: Page<Item>) => data;

function withoutRows(error: Error) {
  if (!isAbsence(error)) throw error;
  return { success: false, refusal: error };
}

/** A new row at the top moves the others down, so the next page may repeat some. */
function eachOnce<Item>(pages: Page<Item>[], keyOf: (item: Item) => unknown): Item[] {
  const known = new Set<unknown>();
  return pages.flatMap(rowsIn).filter((item) => {
    const key = keyOf(item) ?? item;
    return !known.has(key) && known.add(key);
  });
}

/**
 * After a reload, the first page is a new object even if nothing changed, as `useToggle` needs it. The rows
 * keep their identity, so that they do not render again.
 */
const takePages = (known: unknown, next: unknown) => {
  const before = (known as Pages<unknown> | undefined)?.pages ?? [];
  const { pages, pageParams } = next as Pages<unknown>;
  return {
    pageParams,
    pages: pages.map((page, index) =>
      page === before[index]
        ? page
        : { ...page, data: replaceEqualDeep(before[index]?.data, page.data) },
    ),
  };
};

let lists = 0;
const newList = (name: string) => ({ name, number: (lists += 1), pages: createPages() });

/**
 * When the member comes back to the page, the list reloads. If the first page has the same rows as before,
 * the later pages are not asked for again.
 */
function createPages() {
  let isAsBefore = false;
  return async <Item>(
    page: number,
    known: Page<Item>[],
    keyOf: (item: Item) => unknown,
    ask: () => Promise<Page<Item>>,
  ) => {
    const before = known[page - 1];
    if (page > 1 && isAsBefore && before) return before;
    const answer = await ask();
    const keysIn = (rows: Page<Item>) => JSON.stringify(rowsIn(rows).map(keyOf));
    if (page === 1) isAsBefore = !!before && keysIn(before) === keysIn(answer);
    return answer;
  };
}

/** Rows were added or removed since the earlier pages were loaded: the latest page repeats or skips some. */
function haveMoved(pages: Page<unknown>[]): boolean {
  const totals = pages.map(({ pagination }) => pagination?.total);
  const latest = totals.pop();
  const [before] = totals;
  // Where each page has a total of its own, the list would load again and again.
  const isSteady = totals.every((total) => total === before);
  return isSteady && before !== undefined && latest !== undefined && latest !== before;
}

/**
 * The rows of a list, page by page. They load again on return, and when a record that the list `shows` has changed.
 *
 *     const list = usePaginatedList({
 *       key: ['friends'],
 *       fetcher: (page) => friends.list({ page, limit: 20 }),
 *       shows: ['friends'],
 *     });
 */
export function usePaginatedList<Item>({
  key,
  fetcher,
  pageSize = 20,
  autoFetch = true,
  keyOf = uuidOrId,
  shows,
  freshFor = 0,
  every,
  storeAs,
  refusal = 'Erreur lors du chargement.',
  failure = () => 'Connexion indisponible.',
}: Options<Item>) {
  const cache = useQueryClient();
  const isInFront = useIsInFront();
  const [isWanted, setWanted] = useState(autoFetch);
  const [pull, setPull] = useState<object | null>(null);

  // A new cache entry for each start, so that late answers to the previous one are ignored.
  const name = JSON.stringify(key);
  const [list, setList] = useState(() => newList(name));
  if (list.name !== name) setList(newList(name));
  const queryKey = [...key, `list ${list.number}`];

  const options = infiniteQueryOptions({
    ...SCREEN_QUERY,
    queryKey,
    queryFn: ({ pageParam }: { pageParam: number }) => {
      const { data, isInvalidated } = cache.getQueryState<Pages<Item>>(queryKey) ?? {};
      // After a change, any row of any page may be different.
      const known = isInvalidated ? [] : (data?.pages ?? []);
      return list.pages(pageParam, known, keyOf, () => {
        const ask = () => answerOrThrow(() => fetcher(pageParam), refusal);
        return pageParam === 1 ? askAndStore(ask, storeAs).catch(withoutRows) : ask();
      });
    },
    initialPageParam: 1,
    getNextPageParam: (last: Page<Item>, _pages, page: number) =>
      pageSize < Infinity && (last.pagination?.hasMore ?? rowsIn(last).length >= pageSize)
        ? page + 1
        : undefined,
    staleTime: ({ state }) => (state.data?.pages[0]?.refusal ? 0 : freshFor),
    structuralSharing: takePages,
    meta: { shows },
  });
  const query = useInfiniteQuery({
    ...options,
    enabled: autoFetch || isWanted,
    refetchInterval: every,
    subscribed: isInFront,
  });
  const stored = useStoredAnswer(storeAs, !query.data);
  const isRefreshing = pull !== null;

  const reset = () => {
    setWanted(true);
    setPull(null);
    setList(newList(name));
  };

  const onEndReached = async () => {
    if (!query.hasNextPage || isRefreshing) return;
    const { fetchMeta, fetchStatus } = cache.getQueryState(queryKey) ?? {};
    const isAsking = fetchStatus === 'fetching';
    // FlatList reports the end several times before it renders again.
    if (isAsking && fetchMeta?.fetchMore) return;
    const { data, isSuccess } = await query.fetchNextPage();
    // `fetchNextPage` has cancelled a reload that was running: start it again.
    if (isAsking || (isSuccess && haveMoved(data.pages)))
      void cache.invalidateQueries({ queryKey, exact: true });
  };

  const onRefresh = async () => {
    const mine = {};
    setPull(mine);
    await cache.cancelQueries({ queryKey, exact: true });
    const hasCome = await cache.fetchInfiniteQuery({ ...options, staleTime: 0, pages: 1 }).then(
      () => true,
      () => false,
    );
    setPull((latest) => (latest === mine ? null : latest));
    return hasCome;
  };

  const pages = query.data?.pages;
  // The failure of a next page stays while it is asked for again: a notice that comes and goes changes the list's
  // length, and FlatList would ask without pause.
  const isReloading = query.isFetching && !query.isFetchingNextPage;
  const error = pages?.[0]?.refusal ?? (isReloading ? null : query.error);
  return {
    data: pages ? eachOnce(pages, keyOf) : (stored?.data ?? []),
    /** False until the first answer or stored one: do not show a count before. */
    isKnown: (!!pages && !pages[0]?.refusal) || !!stored,
    /** For `saidAt` of `useToggle`. */
    answer: pages?.[0],
    total: pages?.at(-1)?.pagination?.total,
    stored,
    loading: query.isPending && !stored,
    isFetching: query.isFetching,
    loadingMore: query.isFetchingNextPage,
    refreshing: isRefreshing,
    hasMore: query.hasNextPage || !pages,
    error: error && failureText(error, failure),
    cause: error,
    load: reset,
    reset,
    onEndReached: () => void onEndReached(),
    onRefresh,
    change: (apply: (rows: Item[]) => Item[]) =>
      void cache.setQueryData<Pages<Item>>(
        queryKey,
        (known) =>
          known && {
            ...known,
            pages: known.pages.map((page) => ({ ...page, data: apply(rowsIn(page)) })),
          },
      ),
  };
}
