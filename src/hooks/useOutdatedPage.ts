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

/**
 * "outdated": the page shows an earlier answer, the phone's copy or too few rows. "missing": it has nothing to show,
 * since the service was busy.
 */
function gapIn(query: Query) {
  if (!hasFailed(query)) return undefined;
  const { data, error, isInvalidated } = query.state;
  if (data === undefined ? showsCopy(query) : isInvalidated) return 'outdated';
  const isPutOff = data === undefined && (error === null || failureOf(error) === 'busy');
  return isPutOff ? 'missing' : undefined;
}

const subscribe = (onChange: () => void) => queries.subscribe(onChange);
function worstGap() {
  const gaps = queries.getAll().map(gapIn);
  return gaps.includes('outdated') ? 'outdated' : gaps.find(Boolean);
}

/** Asks for what has failed: the whole page, or only the next rows of a list. */
const loadAgain = () =>
  Promise.all(
    queries
      .getAll()
      .filter(gapIn)
      .map((query) =>
        query
          .fetch(undefined, { meta: query.state.fetchMeta ?? undefined })
          .catch((error: Error) => quietFailures.add(error)),
      ),
  );
const pauseAfter = growingPauses(5000, 60_000);

/** Whether the page in front shows something outdated. Tries to load what is outdated, or still missing. */
export function useOutdatedPage(): boolean {
  const gap = useSyncExternalStore(subscribe, worstGap);
  useRetries(!!gap, loadAgain, pauseAfter);
  return gap === 'outdated';
}
