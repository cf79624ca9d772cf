import { useEffect, useEffectEvent, useState } from 'react';

import { books, type ExternalBook } from '../../../api/books';
import { apiErrorMessage } from '../../../api/errors';
import { foldText } from '../../../utils/foldText';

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

/** What the catalogue has of a work found outside. */
export interface Match {
  uuid: string;
  coverUrl?: string | null;
  coverExternal?: string | null;
}

type Matches = ReadonlyMap<string, Match>;

/** A bibliography can be endless: its first works are looked up, a few at a time. */
const LOOKED_UP = 10;

const AT_ONCE = 5;

/** Editions of one work differ in how their titles end. */
const COMPARED = 15;

/** Works of the same title share a match. */
export const matchKey = ({ title }: ExternalBook): string => (title ?? '').toLowerCase().trim();

async function lookUp({ title }: ExternalBook): Promise<Match | null> {
  if (!title) return null;
  const { success, data } = await books.list({ search: title, limit: 1 });
  const book = success && Array.isArray(data) ? data[0] : undefined;
  const start = title.toLowerCase().slice(0, COMPARED);
  if (!book?.title?.toLowerCase().includes(start)) return null;
  return { uuid: book.uuid, coverUrl: book.cover_url, coverExternal: book.cover_external };
}

async function findInCatalogue(works: ExternalBook[]): Promise<Matches> {
  const matches = new Map<string, Match>();
  const looked = works.slice(0, LOOKED_UP);
  for (let first = 0; first < looked.length; first += AT_ONCE) {
    const group = looked.slice(first, first + AT_ONCE).map(async (work) => {
      // A look-up that fails leaves its work without a mark.
      const match = await lookUp(work).catch(() => null);
      if (match) matches.set(matchKey(work), match);
    });
    await Promise.all(group);
  }
  return matches;
}
