import type { Query } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';

import { failureOf, isRateLimit } from '../api/client/errors';
import { queryClient } from '../api/client/queryClient';
import { quietFailures } from './useNewFailure';
import { growingPauses, useRetries } from './useRetries';

const queries = queryClient.getQueryCache();

const showsCopy = ({ meta, state: { error } }: Query) =>
  !!meta?.copy && !!queryClient.getQueryData(meta.copy) && failureOf(error) !== 'refused';

/** The page could not load it: it shows an earlier answer, the phone's copy or too few rows. */
function isOutdated(query: Query): boolean {
  const { data, error, errorUpdateCount, isInvalidated, status } = query.state;
  if (!query.isActive() || status === 'success' || errorUpdateCount === 0) return false;
  if (query.meta?.hasOwnPause && error && isRateLimit(error)) return false;
  return data === undefined ? showsCopy(query) : isInvalidated;
}

const subscribe = (onChange: () => void) => queries.subscribe(onChange);
const hasOutdated = () => queries.getAll().some(isOutdated);

/** Asks for what has failed: the whole page, or only the next rows of a list. */
const loadAgain = () =>
  Promise.all(
    queries
      .getAll()
      .filter(isOutdated)
      .map((query) =>
        query
          .fetch(undefined, { meta: query.state.fetchMeta ?? undefined })
          .catch((error: Error) => quietFailures.add(error)),
      ),
  );
const pauseAfter = growingPauses(5000, 60_000);

/** Whether the page in front shows something outdated. Tries to load it again. */
export function useOutdatedPage(): boolean {
  const isBehind = useSyncExternalStore(subscribe, hasOutdated);
  useRetries(isBehind, loadAgain, pauseAfter);
  return isBehind;
}
