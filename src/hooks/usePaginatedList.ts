import {
  infiniteQueryOptions,
  replaceEqualDeep,
  useInfiniteQuery,
  useQueryClient,
  type InfiniteData,
} from '@tanstack/react-query';
import { useState } from 'react';

import type { ApiResponse } from '../api/client/api';
import type { Subject } from '../api/client/changes';
import { RefusedError } from '../api/client/errors';
import { ASKING, served } from '../api/client/queryClient';
import { useIsInFront } from './useIsInFront';
import { askAndKeep, useKeptCopy, type Keep } from './useKeptCopy';

interface Options<Item> {
  /** Names the list, with all that it depends on: another search or filter starts it anew. */
  key: readonly unknown[];
  /** Asks the service for one page, numbered from 1. */
  fetcher: (page: number) => Promise<ApiResponse<Item[]>>;
  /**
   * Tells a last page from a full one when the answer does not say whether more follow. `Infinity`:
   * all rows come in one answer.
   */
  pageSize?: number;
  autoFetch?: boolean;
  /** What tells two rows apart. */
  keyOf?: (item: Item) => unknown;
  /** What the rows tell of: they are asked for again when that has changed. */
  shows?: Subject[];
  /** For how many milliseconds the rows are good enough when the member comes back to the page. */
  freshFor?: number;
  /** Keeps the first page on the phone. The copy shows until the service has answered. */
  keep?: Keep<Item[]>;
  /** Said when the service refuses without giving a reason. */
  refusal?: string;
  /** What is said when no answer came. */
  failure?: (error: Error) => string;
}

function uuidOrId(item: unknown): unknown {
  const { uuid, id } = (item ?? {}) as { uuid?: unknown; id?: unknown };
  return uuid ?? id;
}

type Pages<Item> = InfiniteData<ApiResponse<Item[]>, number>;

const rowsIn = <Item>({ data }: ApiResponse<Item[]>) => (Array.isArray(data) ? data : []);

/** A row added at the top pushes others onto the next page: those are there already. */
function eachOnce<Item>(pages: ApiResponse<Item[]>[], keyOf: (item: Item) => unknown): Item[] {
  const known = new Set<unknown>();
  return pages.flatMap(rowsIn).filter((item) => {
    const key = keyOf(item) ?? item;
    return !known.has(key) && known.add(key);
  });
}

/**
 * A page that was asked for again is a new one, also when it says the same: toggles go by that. Its rows
 * stay the same objects, so that they are not drawn again.
 */
const takePages = (known: unknown, next: unknown) => {
  const before = (known as Pages<unknown> | undefined)?.pages ?? [];
  const { pages, pageParams } = next as Pages<unknown>;
  return {
    pageParams,
    pages: pages.map((page, index) =>
      page === before[index] ? page : { ...page, data: replaceEqualDeep(before[index]?.data, page.data) },
    ),
  };
};

let lists = 0;
const newList = (name: string) => ({ name, number: (lists += 1), pages: createPages() });

/**
 * Rows that are asked for again on return, page by page: when the first page has the same rows as before,
 * the others are taken as they are.
 */
function createPages() {
  let isAsBefore = false;
  return async <Item>(
    page: number,
    known: ApiResponse<Item[]>[],
    keyOf: (item: Item) => unknown,
    ask: () => Promise<ApiResponse<Item[]>>,
  ) => {
    const before = known[page - 1];
    if (page > 1 && isAsBefore && before) return before;
    const answer = await ask();
    const keysIn = (rows: ApiResponse<Item[]>) => JSON.stringify(rowsIn(rows).map(keyOf));
    if (page === 1) isAsBefore = !!before && keysIn(before) === keysIn(answer);
    return answer;
  };
}

/**
 * A list that the service gives page by page, in the shape that `PaginatedFlatList` and `ListPage`
 * draw. The newest request has the last word; rows stay while they are asked for again.
 */
export function usePaginatedList<Item>({
  key,
  fetcher,
  pageSize = 20,
  autoFetch = true,
  keyOf = uuidOrId,
  shows,
  freshFor = Infinity,
  keep,
  refusal = 'Erreur lors du chargement.',
  failure = () => 'Connexion indisponible.',
}: Options<Item>) {
  const cache = useQueryClient();
  const isInFront = useIsInFront();
  const [isWanted, setWanted] = useState(autoFetch);
  const [pull, setPull] = useState<object | null>(null);

  // Each opening, and each new start, has an entry of its own: late answers of the former are lost.
  const name = JSON.stringify(key);
  const [list, setList] = useState(() => newList(name));
  if (list.name !== name) setList(newList(name));
  const queryKey = [...key, `list ${list.number}`];

  const options = infiniteQueryOptions({
    ...ASKING,
    queryKey,
    queryFn: ({ pageParam }: { pageParam: number }) => {
      const { data, isInvalidated } = cache.getQueryState<Pages<Item>>(queryKey) ?? {};
      // After a change, any row may say something else.
      const known = isInvalidated ? [] : (data?.pages ?? []);
      return list.pages(pageParam, known, keyOf, () =>
        askAndKeep(() => served(() => fetcher(pageParam), refusal), pageParam === 1 ? keep : undefined),
      );
    },
    initialPageParam: 1,
    getNextPageParam: (last: ApiResponse<Item[]>, _pages, page: number) =>
      (last.pagination?.hasMore ?? rowsIn(last).length >= pageSize) ? page + 1 : undefined,
    staleTime: freshFor,
    structuralSharing: takePages,
    meta: { shows },
  });
  const query = useInfiniteQuery({
    ...options,
    enabled: autoFetch || isWanted,
    // A page behind another one asks when the member is back.
    subscribed: isInFront,
  });
  const { copy } = useKeptCopy(keep, !query.data);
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
    // The platform reports an end several times before the next draw.
    if (isAsking && fetchMeta?.fetchMore) return;
    await query.fetchNextPage();
    // The rows that were being asked for again have given way to the next ones.
    if (isAsking) void cache.invalidateQueries({ queryKey, exact: true });
  };

  /** Tells whether the rows came. */
  const onRefresh = async () => {
    const mine = {};
    setPull(mine);
    await cache.cancelQueries({ queryKey, exact: true });
    // The first page alone takes the place of all.
    const hasCome = await cache.fetchInfiniteQuery({ ...options, staleTime: 0, pages: 1 }).then(
      () => true,
      () => false,
    );
    setPull((latest) => (latest === mine ? null : latest));
    return hasCome;
  };

  const pages = query.data?.pages;
  const error = query.isFetching ? null : query.error;
  return {
    data: pages ? eachOnce(pages, keyOf) : (copy?.data ?? []),
    /** Whether it is known which rows there are. Before that there is nothing to count. */
    isKnown: !!pages || !!copy,
    /** The first page's answer, a new one each time the rows were asked for again: `saidAt` of `useToggle`. */
    answer: pages?.[0],
    /** How many rows there are on all pages, where the service tells. */
    total: pages?.at(-1)?.pagination?.total,
    /** Set while what shows is the phone's own copy. */
    copy: pages ? null : copy,
    loading: query.isPending && !isRefreshing && !copy,
    loadingMore: query.isFetchingNextPage,
    refreshing: isRefreshing,
    hasMore: query.hasNextPage || !pages,
    error: error && (error instanceof RefusedError ? error.message : failure(error)),
    /** What `error` tells of, for who must know its kind. */
    cause: error,
    load: reset,
    reset,
    onEndReached: () => void onEndReached(),
    onRefresh,
    /** Changes the rows that are there, ahead of the service's next answer. */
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
