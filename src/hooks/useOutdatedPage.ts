import type { Query } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';

import { failureOf, isRateLimit } from '../api/client/errors';
import { queryClient } from '../api/client/queryClient';
import { quietFailures } from './useNewFailure';
import { growingPauses, useRetries } from './useRetries';

const queries = queryClient.getQueryCache();

const showsCopy = ({ meta, state: { error } }: Query) =>
  !!meta?.copy && !!queryClient.getQueryData(meta.copy) && failureOf(error) !== 'refused';

/** Stays true while the query is being tried again. */
function hasFailed(query: Query): boolean {
  const { error, errorUpdateCount, status } = query.state;
  if (status === 'success' || errorUpdateCount === 0) return false;
  return !(query.meta?.hasOwnPause && isRateLimit(error)) && query.isActive();
}

/** The page could not load it: it shows an earlier answer, the phone's copy or too few rows. */
const isOutdated = (query: Query) =>
  hasFailed(query) &&
  (query.state.data === undefined ? showsCopy(query) : query.state.isInvalidated);

/** The page has nothing to show, since the service was busy. */
const isPutOff = (query: Query) =>
  hasFailed(query) &&
  query.state.data === undefined &&
  (query.state.error === null || failureOf(query.state.error) === 'busy');

const isToLoadAgain = (query: Query) => isOutdated(query) || isPutOff(query);

const subscribe = (onChange: () => void) => queries.subscribe(onChange);
const hasOutdated = () => queries.getAll().some(isOutdated);
const hasToLoadAgain = () => queries.getAll().some(isToLoadAgain);

/** Asks for what has failed: the whole page, or only the next rows of a list. */
const loadAgain = () =>
  Promise.all(
    queries
      .getAll()
      .filter(isToLoadAgain)
      .map((query) =>
        query
          .fetch(undefined, { meta: query.state.fetchMeta ?? undefined })
          .catch((error: Error) => quietFailures.add(error)),
      ),
  );
const pauseAfter = growingPauses(5000, 60_000);

/** Whether the page in front shows something outdated. Tries to load what is outdated, or still missing. */
export function useOutdatedPage(): boolean {
  useRetries(useSyncExternalStore(subscribe, hasToLoadAgain), loadAgain, pauseAfter);
  return useSyncExternalStore(subscribe, hasOutdated);
}
