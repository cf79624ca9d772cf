import { books, type ExternalBook } from '../../../api/books';
import { apiErrorMessage } from '../../../api/errors';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useRecord } from '../../../hooks/useRecord';
import { foldText } from '../../../utils/foldText';

/** What the catalogue has of a work found outside. */
export interface Match {
  uuid: string;
  coverUrl?: string | null;
  coverExternal?: string | null;
}

/** A bibliography can be endless: its first works are looked up, a few at a time. */
const LOOKED_UP = 10;
const AT_ONCE = 5;
/** Editions of one work differ in how their titles end. */
const COMPARED = 15;

/** Works of the same title share a match. */
const matchKey = ({ title }: ExternalBook): string => (title ?? '').toLowerCase().trim();

async function lookUp({ title }: ExternalBook): Promise<Match | null> {
  if (!title) return null;
  const { success, data } = await books.list({ search: title, limit: 1 });
  const book = success && Array.isArray(data) ? data[0] : undefined;
  const start = title.toLowerCase().slice(0, COMPARED);
  if (!book?.title?.toLowerCase().includes(start)) return null;
  return { uuid: book.uuid, coverUrl: book.cover_url, coverExternal: book.cover_external };
}

/** The works that the catalogue has. A look-up that fails leaves its work without a mark. */
async function findInCatalogue(works: ExternalBook[]) {
  const matches = new Map<string, Match | undefined>();
  for (let first = 0; first < works.length; first += AT_ONCE) {
    const group = works.slice(first, first + AT_ONCE).map(async (work) => {
      const match = await lookUp(work).catch(() => undefined);
      if (match !== null) matches.set(matchKey(work), match);
    });
    await Promise.all(group);
  }
  return matches;
}

/** Libraries write one name in many ways: without any that matches, all results may be meant. */
function ofAuthor(name: string, results: ExternalBook[]): ExternalBook[] {
  const wanted = foldText(name);
  const own = results.filter(({ author }) => {
    const found = foldText(author ?? '');
    return found.includes(wanted) || wanted.includes(found);
  });
  return own.length > 0 ? own : results;
}

/** What an author wrote, and which of it the catalogue has. */
export function useBibliography(name = '') {
  const works = usePaginatedList({
    key: ['works', name],
    fetcher: async () => {
      const { success, data } = await books.searchExternal(name);
      return { success: true, data: success && Array.isArray(data) ? ofAuthor(name, data) : [] };
    },
    pageSize: Infinity,
    autoFetch: name !== '',
    failure: apiErrorMessage,
  });
  const first = works.data.slice(0, LOOKED_UP);
  const matches = useRecord(
    ['works in the catalogue', first.map(matchKey)],
    async () => ({ success: true, data: await findInCatalogue(first) }),
    { enabled: first.length > 0 },
  );

  const matchOf = (work: ExternalBook) => {
    const key = matchKey(work);
    return matches.data?.has(key) === false ? null : matches.data?.get(key);
  };
  return {
    works: {
      ...works,
      loading: works.loading && name !== '',
      onRefresh: async () => {
        await works.onRefresh();
        await matches.refresh();
      },
    },
    /** What the catalogue has of a work: null when it lacks it, nothing while that is looked up. */
    matchOf,
    /** The same for certain, for a member who does not wait. */
    findMatch: async (work: ExternalBook) => {
      const known = matchOf(work);
      return known === undefined ? lookUp(work).catch(() => null) : known;
    },
  };
}
