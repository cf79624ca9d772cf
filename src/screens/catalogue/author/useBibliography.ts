import { useEffect, useEffectEvent, useState } from 'react';

import { books, type ExternalBook } from '../../../api/books';
import { apiErrorMessage } from '../../../api/errors';
import { foldText } from '../../../utils/foldText';
import { findInCatalogue, type Matches } from './findInCatalogue';

type Reason = 'opened' | 'pulled' | 'retried';

/** Libraries write one name in many ways: without any that matches, all results may be meant. */
function ofAuthor(name: string, results: ExternalBook[]): ExternalBook[] {
  const wanted = foldText(name);
  const own = results.filter(({ author }) => {
    const found = foldText(author ?? '');
    return found.includes(wanted) || wanted.includes(found);
  });
  return own.length > 0 ? own : results;
}

interface Found {
  works?: ExternalBook[];
  error?: string;
}

async function findWorks(name: string): Promise<Found> {
  try {
    const { success, data } = await books.searchExternal(name);
    return { works: success && Array.isArray(data) ? ofAuthor(name, data) : [] };
  } catch (error) {
    return { error: apiErrorMessage(error) };
  }
}

/** What an author wrote, and which of it the catalogue has. */
export function useBibliography(name?: string) {
  const [works, setWorks] = useState<ExternalBook[]>([]);
  const [matches, setMatches] = useState<Matches>(() => new Map());
  const [error, setError] = useState<string | null>(null);
  const [running, setRunning] = useState<Reason | null>(name ? 'opened' : null);

  const take = async (found: Found, reason: Reason) => {
    setRunning((latest) => (latest === reason ? null : latest));
    setError(found.error ?? null);
    if (!found.works) return;
    setWorks(found.works);
    if (found.works.length > 0) setMatches(await findInCatalogue(found.works));
  };
  const onOpened = useEffectEvent((found: Found) => take(found, 'opened'));
  useEffect(() => {
    if (name) void findWorks(name).then((found) => onOpened(found));
  }, [name]);

  const search = async (reason: Reason) => {
    if (!name) return;
    setError(null);
    setRunning(reason);
    await take(await findWorks(name), reason);
  };
  return {
    works,
    matches,
    error,
    isSearching: running !== null,
    isLoading: running === 'opened',
    isRefreshing: running === 'pulled',
    refresh: () => void search('pulled'),
    retry: () => void search('retried'),
  };
}
