import { useRef, useState } from 'react';

import type { ApiResponse } from '../../../api/client';
import { apiErrorMessage } from '../../../api/errors';
import { useOnFocus } from '../../../hooks/useOnFocus';

interface Loaded<Row> {
  rows: Row[];
  failure: string | null;
  isLoading: boolean;
  isRefreshing: boolean;
}

/**
 * A list without pages, loaded each time the member comes to its screen. Only the latest request
 * counts, and a failed one leaves the rows that were there.
 */
export function useRowsAtFocus<Row>(ask: () => Promise<ApiResponse<Row[]>>, refusal: string) {
  const [loaded, setLoaded] = useState<Loaded<Row>>({
    rows: [],
    failure: null,
    isLoading: true,
    isRefreshing: false,
  });
  const latest = useRef(0);

  const load = async () => {
    latest.current += 1;
    const own = latest.current;
    const failed = (error: unknown) => ({
      success: false,
      data: undefined,
      message: apiErrorMessage(error),
    });
    const { success, data, message } = await ask().catch(failed);
    if (own !== latest.current) return;
    setLoaded(({ rows }) => ({
      rows: success ? (data ?? []) : rows,
      failure: success ? null : message || refusal,
      isLoading: false,
      isRefreshing: false,
    }));
  };
  useOnFocus(() => void load());

  return {
    ...loaded,
    load,
    refresh: () => {
      setLoaded((now) => ({ ...now, isRefreshing: true }));
      void load();
    },
  };
}
