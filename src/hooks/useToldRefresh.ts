import { useEffect, useEffectEvent, useState } from 'react';

import { useToast } from '../feedback/useToast';
import { useIsInFront } from './useIsInFront';

interface List {
  data: unknown[];
  error: string | null;
  /** Gives false when no answer came. */
  onRefresh: () => unknown;
}

/**
 * For lists that the member pulls to refresh: shows a failure in a toast, since the page's own notice appears only
 * without rows.
 */
export function useToldRefresh<Shown extends List>(list: Shown): Shown {
  const { showToast } = useToast();
  const isInFront = useIsInFront();
  const [failedPull, setFailedPull] = useState<object | null>(null);
  const tell = useEffectEvent(() => {
    if (isInFront && list.data.length > 0 && list.error) showToast(list.error, 'error');
  });
  useEffect(() => {
    if (failedPull) tell();
  }, [failedPull]);
  const onRefresh = async () => {
    const hasCome = await list.onRefresh();
    if (hasCome === false) setFailedPull({});
    return hasCome;
  };
  return { ...list, onRefresh };
}
