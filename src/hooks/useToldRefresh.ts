import { useEffect, useEffectEvent, useState } from 'react';

import { useToast } from '../feedback/useToast';

interface List {
  data: unknown[];
  error: string | null;
  onRefresh: () => Promise<boolean>;
}

/**
 * Tells in a toast when a pull has failed and rows hide the page's own notice. A reload that
 * follows a change fails quietly: the member has read there what became of the change.
 */
export function useToldRefresh<Shown extends List>(list: Shown): Shown {
  const { showToast } = useToast();
  const [failedPull, setFailedPull] = useState<object | null>(null);
  const tell = useEffectEvent(() => {
    if (list.data.length > 0 && list.error) showToast(list.error, 'error');
  });
  useEffect(() => {
    if (failedPull) tell();
  }, [failedPull]);
  const onRefresh = async () => {
    const hasCome = await list.onRefresh();
    if (!hasCome) setFailedPull({});
    return hasCome;
  };
  return { ...list, onRefresh };
}
