import { books, type Book, type ExternalBook } from '../../../api/books';
import { apiErrorMessage } from '../../../api/client/errors';
import { answerOrThrow } from '../../../api/client/queryClient';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useRecord } from '../../../hooks/useRecord';
import { foldText, straightApostrophes } from '../../../utils/foldText';

/** The catalogue's book for a work of the online libraries. */
export interface Match {
  uuid: string;
  coverUrl?: string | null;
  coverExternal?: string | null;
}

/** A bibliography can be endless: only its first works are looked up in the catalogue by themselves. */
const WORKS_LOOKED_UP = 10;
const REQUESTS_AT_ONCE = 5;
/** Only the start of two titles is compared: the titles of one work's editions end differently. */
const LETTERS_COMPARED = 15;
/** For each title: the search for "La Terre" also finds "Sciences de la vie et de la Terre". */
const BOOKS_COMPARED = 5;

const matchKey = ({ title }: ExternalBook): string => (title ?? '').toLowerCase().trim();

/** Compares last names only: libraries write first names in many ways. */
const isBy = (name: string, { author }: Book) =>
  !author || foldText(author).includes(foldText(name).trim().split(' ').at(-1) ?? '');

const compared = (title = '') => straightApostrophes(title).toLowerCase();

async function lookUp(name: string, { title }: ExternalBook): Promise<Match | null> {
  if (!title) return null;
  const { data } = await answerOrThrow(
    () => books.list({ search: straightApostrophes(title), limit: BOOKS_COMPARED }),
    'Erreur lors du chargement du catalogue.',
  );
  const start = compared(title).slice(0, LETTERS_COMPARED);
  const book = data?.find((each) => compared(each.title).includes(start) && isBy(name, each));
  if (!book) return null;
  return { uuid: book.uuid, coverUrl: book.cover_url, coverExternal: book.cover_external };
}

/** Null for works that the catalogue lacks. Those whose look-up failed are left out. */
async function findInCatalogue(name: string, works: ExternalBook[]) {
  const matches = new Map<string, Match | null>();
  for (let first = 0; first < works.length; first += REQUESTS_AT_ONCE) {
    const group = works.slice(first, first + REQUESTS_AT_ONCE).map(async (work) => {
      const match = await lookUp(name, work).catch(() => undefined);
      if (match !== undefined) matches.set(matchKey(work), match);
    });
    await Promise.all(group);
  }
  return matches;
}

/** Online libraries write a name in many ways: when no author matches, all results are kept. */
function ofAuthor(name: string, results: ExternalBook[]): ExternalBook[] {
  const wanted = foldText(name);
  const own = results.filter(({ author }) => {
    const found = foldText(author ?? '');
    return found.includes(wanted) || wanted.includes(found);
  });
  return own.length > 0 ? own : results;
}

export function useBibliography(name = '') {
  const works = usePaginatedList({
    key: ['works', name],
    fetcher: async () => {
      const { data = [], ...answer } = await books.searchExternal(name);
      return { ...answer, data: ofAuthor(name, data) };
    },
    pageSize: Infinity,
    freshFor: Infinity,
    autoFetch: name !== '',
    failure: apiErrorMessage,
  });
  const first = works.data.slice(0, WORKS_LOOKED_UP);
  const matches = useRecord(
    ['works in the catalogue', name, first.map(matchKey)],
    async () => ({ success: true, data: await findInCatalogue(name, first) }),
    { enabled: first.length > 0 },
  );

  /** Undefined as long as it is not known whether the catalogue has the work. */
  const matchOf = (work: ExternalBook) => matches.data?.get(matchKey(work));
  return {
    works: {
      ...works,
      loading: works.loading && name !== '',
      onRefresh: async () => {
        const hasCome = await works.onRefresh();
        if (hasCome) await matches.refresh();
        return hasCome;
      },
    },
    matchOf,
    isMatching: matches.isLoading,
    findMatch: async (work: ExternalBook) => {
      const known = matchOf(work);
      return known === undefined ? lookUp(name, work) : known;
    },
  };
}
