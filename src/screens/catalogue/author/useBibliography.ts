import { useEffect, useEffectEvent, useState } from 'react';

import { books, type ExternalBook } from '../../../api/books';
import { apiErrorMessage } from '../../../api/errors';
import { foldText } from '../../../utils/foldText';
import { findInCatalogue, type Matches } from './findInCatalogue';

type Reason = 'opened' | 'pulled' | 'retried';

/** Libraries write one name in many ways: without any that matches, all results may be meant. */
function worksOf(name: string, results: ExternalBook[]): ExternalBook[] {
  const wanted = foldText(name);
  const own = results.filter(({ author }) => {
    const found = foldText(author ?? '');
    return found.includes(wanted) || wanted.includes(found);
  });
  return own.length > 0 ? own : results;
}

/** What an author wrote, and which of it the catalogue has. */
export function useBibliography(name?: string) {
  const [works, setWorks] = useState<ExternalBook[]>([]);
  const [matches, setMatches] = useState<Matches>(() => new Map());
  const [error, setError] = useState<string | null>(null);
  const [running, setRunning] = useState<Reason | null>(name ? 'opened' : null);

  const load = async (author: string) => {
    setError(null);
    try {
      const { success, data } = await books.searchExternal(author);
      const found = success && Array.isArray(data) ? worksOf(author, data) : [];
      setWorks(found);
      if (found.length > 0) void findInCatalogue(found).then(setMatches);
    } catch (failure) {
      setError(apiErrorMessage(failure));
    }
  };
  const search = async (reason: Reason) => {
    if (!name) return;
    setRunning(reason);
    await load(name);
    setRunning((latest) => (latest === reason ? null : latest));
  };
  const onOpened = useEffectEvent(() => void search('opened'));
  useEffect(() => onOpened(), []);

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
