import { books, type ExternalBook } from '../../../api/books';

/** What the catalogue has of a work found outside. */
export interface Match {
  uuid: string;
  coverUrl?: string | null;
  coverExternal?: string | null;
}

export type Matches = ReadonlyMap<string, Match>;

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

export async function findInCatalogue(works: ExternalBook[]): Promise<Matches> {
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
