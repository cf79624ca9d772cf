import type { Query } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';

import { queryClient } from '../api/client/queryClient';
import { growingPauses, useRetries } from './useRetries';

/** Something it shows has changed, and could not be loaded again. */
const isOutdated = (query: Query) =>
  query.isActive() &&
  query.state.isInvalidated &&
  query.state.status === 'error' &&
  query.state.data !== undefined;

const queries = queryClient.getQueryCache();
const subscribe = (onChange: () => void) => queries.subscribe(onChange);
const hasOutdated = () => queries.getAll().some(isOutdated);

const loadAgain = () => queryClient.refetchQueries({ predicate: isOutdated });
const pauseAfter = growingPauses(5000, 60_000);

/** Whether the page in front shows something outdated. Tries to load it again. */
export function useOutdatedPage(): boolean {
  const isBehind = useSyncExternalStore(subscribe, hasOutdated);
  useRetries(isBehind, loadAgain, pauseAfter);
  return isBehind;
}
