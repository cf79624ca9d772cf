import type { Query } from '@tanstack/react-query';
import { useEffect, useState, useSyncExternalStore } from 'react';

import { queryClient } from '../api/client/queryClient';

const FIRST_PAUSE = 5000;
const LONGEST_PAUSE = 60_000;

/** Something it shows has changed, and could not be loaded again. */
const isOutdated = (query: Query) =>
  query.isActive() &&
  query.state.isInvalidated &&
  query.state.status === 'error' &&
  query.state.data !== undefined;

const queries = queryClient.getQueryCache();
const subscribe = (onChange: () => void) => queries.subscribe(onChange);
const hasOutdated = () => queries.getAll().some(isOutdated);

/** Whether the page in front shows something outdated. Tries to load it again, after growing pauses. */
export function useOutdatedPage(): boolean {
  const isBehind = useSyncExternalStore(subscribe, hasOutdated);
  const [tries, setTries] = useState(0);
  if (!isBehind && tries > 0) setTries(0);
  useEffect(() => {
    if (!isBehind) return;
    const pause = Math.min(FIRST_PAUSE * 2 ** tries, LONGEST_PAUSE);
    const timer = setTimeout(async () => {
      await queryClient.refetchQueries({ predicate: isOutdated });
      setTries(tries + 1);
    }, pause);
    return () => clearTimeout(timer);
  }, [isBehind, tries]);
  return isBehind;
}
