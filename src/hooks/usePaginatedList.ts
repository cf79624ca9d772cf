import { useEffect, useLayoutEffect, useState } from 'react';

import type { ApiResponse } from '../api/client';

interface Options<Item> {
  /** Asks the service for one page, numbered from 1. */
  fetcher: (page: number) => Promise<ApiResponse<Item[]>>;
  /** Tells a last page from a full one when the answer does not say whether more follow. */
  pageSize?: number;
  onError?: (error: unknown) => void;
  autoFetch?: boolean;
  /** What tells two rows apart. */
  keyOf?: (item: Item) => unknown;
}

interface PagedList<Item> {
  data: Item[];
  loading: boolean;
  loadingMore: boolean;
  refreshing: boolean;
  hasMore: boolean;
  error: string | null;
}

const START: PagedList<never> = {
  data: [],
  loading: true,
  loadingMore: false,
  refreshing: false,
  hasMore: true,
  error: null,
};
const AT_REST = { loading: false, loadingMore: false, refreshing: false };

function uuidOrId(item: unknown): unknown {
  const { uuid, id } = (item ?? {}) as { uuid?: unknown; id?: unknown };
  return uuid ?? id;
}

/** A row added at the top pushes others onto the next page: those are there already. */
function withoutHeld<Item>(items: Item[], held: Item[], keyOf: (item: Item) => unknown): Item[] {
  const keys = new Set(held.map(keyOf));
  return items.filter((item) => {
    const key = keyOf(item);
    return key === undefined || key === null || !keys.has(key);
  });
}

/**
 * The list outside React: the platform reports an end several times before the next draw, and the
 * second report must already find the first one's request.
 */
function createPager<Item>(first: Options<Item>, draw: (list: PagedList<Item>) => void) {
  let options = first;
  let list: PagedList<Item> = START;
  let page = 1;
  let latest = 0;

  const show = (change: Partial<PagedList<Item>>) => {
    list = { ...list, ...change };
    draw(list);
  };

  const received = ({ data, pagination }: ApiResponse<Item[]>): Partial<PagedList<Item>> => {
    const { pageSize = 20, keyOf = uuidOrId } = options;
    const items = Array.isArray(data) ? data : [];
    return {
      data: page === 1 ? items : [...list.data, ...withoutHeld(items, list.data, keyOf)],
      hasMore: pagination?.hasMore ?? items.length >= pageSize,
    };
  };

  const load = async (wanted: number, waiting: Partial<PagedList<Item>>) => {
    latest += 1;
    const request = latest;
    page = wanted;
    show({ error: null, ...waiting });
    try {
      const answer = await options.fetcher(wanted);
      if (request !== latest) return;
      if (answer.success) {
        show({ ...received(answer), ...AT_REST });
      } else {
        page -= 1;
        show({ error: answer.message || 'Erreur lors du chargement.', ...AT_REST });
      }
    } catch (error) {
      if (request !== latest) return;
      page -= 1;
      show({ error: 'Connexion indisponible.', ...AT_REST });
      options.onError?.(error);
    }
  };

  const reset = () => {
    void load(1, START);
  };
  return {
    follow: (next: Options<Item>) => {
      options = next;
    },
    start: () => {
      if (latest === 0) reset();
    },
    reset,
    onEndReached: () => {
      // An emptied list reports its end at once: page 2 would overtake the page 1 that it waits for.
      if (list.loading || list.loadingMore || list.refreshing || !list.hasMore) return;
      void load(page + 1, { loadingMore: true });
    },
    onRefresh: () => load(1, { ...START, loading: list.loading, refreshing: true }),
  };
}

/**
 * A list that the service gives page by page. The newest request has the last word. The operations
 * stay the same from one draw to the next, and always call the fetcher given last.
 */
export function usePaginatedList<Item>(options: Options<Item>) {
  const { autoFetch = true } = options;
  const [list, draw] = useState<PagedList<Item>>(START);
  const [pager] = useState(() => createPager(options, draw));

  useLayoutEffect(() => pager.follow(options));
  useEffect(() => {
    if (autoFetch) pager.start();
  }, [autoFetch, pager]);

  const { reset, onEndReached, onRefresh } = pager;
  return { ...list, load: reset, reset, onEndReached, onRefresh };
}
