import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { ApiResponse } from '../api/client';
import { apiErrorMessage } from '../api/errors';

interface Options {
  /** What the request depends on: another value asks again. */
  key?: string;
  /** Said when the service refuses without giving a reason. */
  refusal?: string;
}

/**
 * What one request gives: asked for at first display, and again when the member pulls the page.
 * Only the latest request counts, and a failed one leaves what was there.
 */
export function useLoad<Data>(
  ask: () => Promise<ApiResponse<Data>>,
  { key = '', refusal = '' }: Options = {},
) {
  const [data, setData] = useState<Data>();
  const [failure, setFailure] = useState<string | null>(null);
  const [loadedKey, setLoadedKey] = useState<string | null>(null);
  const [isRefreshing, setRefreshing] = useState(false);
  const latest = useRef(0);

  const load = () => {
    latest.current += 1;
    const own = latest.current;
    const failed = (error: unknown) => ({
      success: false,
      data: undefined,
      message: apiErrorMessage(error),
    });
    // An address that cannot be put together fails before any promise is there.
    const outcome = Promise.resolve().then(ask).catch(failed);
    void outcome.then(({ success, data: found, message }) => {
      if (own !== latest.current) return;
      if (success) setData(found);
      setFailure(success ? null : message || refusal);
      setLoadedKey(key);
      setRefreshing(false);
    });
  };
  const loadAnew = useEffectEvent(load);
  useEffect(() => loadAnew(), [key]);

  const isLoading = loadedKey !== key;
  return {
    data,
    failure: isLoading || isRefreshing ? null : failure,
    isLoading,
    isRefreshing,
    /** Starts over, as if nothing had been asked yet. */
    retry: () => {
      setLoadedKey(null);
      load();
    },
    refresh: () => {
      setRefreshing(true);
      load();
    },
  };
}
