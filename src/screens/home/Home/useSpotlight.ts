import AsyncStorage from '@react-native-async-storage/async-storage';
import { useEffect, useState } from 'react';

import { authors, type AuthorBio } from '../../../api/authors';
import { books, type Book, type ExternalBook } from '../../../api/books';
import type { ApiResponse } from '../../../api/client/api';
import { attempt } from '../../../api/client/attempt';
import { useLastKnown } from '../../../hooks/useLastKnown';
import { useRecord } from '../../../hooks/useRecord';
import { foldText } from '../../../utils/foldText';
import { pickMalagasyAuthorExcluding, type Turn } from './spotlightRotation';

const KEY = 'tezi_author_spotlight_cache_v3';
const MOST_EXTERNAL = 8;

interface Spotlight {
  author: { name: string } & Required<AuthorBio>;
  catalogBooks: Book[];
  externalBooks: ExternalBook[];
}

async function storedSpotlight(slotIndex: number): Promise<Spotlight | null> {
  try {
    const stored = JSON.parse((await AsyncStorage.getItem(KEY)) ?? 'null');
    const { author, catalogBooks = [], externalBooks = [] } = stored;
    const isGood = stored.slotIndex === slotIndex && author.name;
    if (!isGood || ![catalogBooks, externalBooks].every(Array.isArray)) return null;
    return { author, catalogBooks, externalBooks };
  } catch {
    return null;
  }
}

const listOf = <Row>(answer: ApiResponse<Row[]> | null): Row[] =>
  (answer?.success && answer.data) || [];

/** Libraries spell names in different ways. When no author matches, all books stay. */
function booksBy(name: string, found: ExternalBook[]): ExternalBook[] {
  const wanted = foldText(name);
  const own = found.filter(({ author }) => {
    const other = foldText(author ?? '');
    return other.includes(wanted) || wanted.includes(other);
  });
  return (own.length > 0 ? own : found).slice(0, MOST_EXTERNAL);
}

async function loadSpotlight(name: string) {
  const [biography, external, catalog] = await Promise.all([
    attempt(() => authors.bio(name)),
    attempt(() => books.searchExternal(name)),
    attempt(() => authors.books(name)),
  ]);
  const { bio, shortBio, nationality, portraitUrl, wikiUrl } =
    (biography?.success && biography.data) || {};
  const author = {
    name,
    bio: bio ?? null,
    shortBio: shortBio ?? bio ?? null,
    nationality: nationality ?? null,
    portraitUrl: portraitUrl ?? null,
    wikiUrl: wikiUrl ?? null,
  };
  const externalBooks = booksBy(
    name,
    listOf(external).filter(({ title }) => title),
  );
  return { success: true, data: { author, catalogBooks: listOf(catalog), externalBooks } };
}

export function useSpotlight({ name: inTurn, slot }: Turn) {
  const slotIndex = slot.index;
  const [stored, setStored] = useState<Spotlight | null>();
  useEffect(() => {
    void storedSpotlight(slotIndex).then(setStored);
  }, [slotIndex]);

  const [picks, setPicks] = useState<string[]>([]);
  const [reloads, setReloads] = useState(0);
  const name = picks.at(-1) ?? stored?.author.name ?? inTurn;
  const isAsked = stored === null || reloads > 0;
  const { data, isLoading } = useRecord(
    ['authorSpotlight', name, reloads],
    () => loadSpotlight(name),
    { enabled: isAsked },
  );
  const spotlight = useLastKnown(isAsked ? data : (stored ?? undefined));

  const manualPick = reloads > 0;
  useEffect(() => {
    if (!data) return;
    const record = JSON.stringify({ slotIndex, manualPick, ...data });
    AsyncStorage.setItem(KEY, record).catch(() => undefined);
  }, [data, slotIndex, manualPick]);

  const retry = () => setReloads(reloads + 1);
  return {
    /** The writer who is shown or loading; undefined while the stored one is read. */
    name: stored === undefined ? undefined : name,
    spotlight,
    isLoading,
    retry,
    showAnother: () => {
      const seen = picks.length > 0 ? picks : [name];
      const next = pickMalagasyAuthorExcluding(seen);
      // All writers have been shown: the round begins anew.
      setPicks(seen.includes(next) ? [next] : [...seen, next]);
      retry();
    },
  };
}
