import { books, type CreatedBook, type NewBook } from './books';
import { within } from './client/attempt';
import { changing } from './client/changing';
import { copies } from './copies';

/** The member waits for it before each new book. */
const LONGEST_COUNT = 3000;

interface KnownCopies {
  /** The title's, when the catalogue has it. */
  uuid?: string;
  /** The copies that read as the new ones will: copies have no date. */
  alike: string[];
  total: number;
}

async function copiesLike({ title, author, ...entered }: NewBook): Promise<KnownCopies> {
  const { success, data } = await books.list({ q: title, limit: 10 });
  if (!success || !data) throw new Error('Catalogue refusé');
  const known = data.find((book) => book.title === title && (book.author ?? '') === author);
  if (!known) return { alike: [], total: 0 };
  const all = await copies.list(known.uuid);
  if (!all.success || !all.data) throw new Error('Exemplaires refusés');
  const { initial_copy_depot_id: depot, initial_copy_holder_id: holder } = entered;
  const alike = all.data.filter(
    (copy) =>
      copy.condition_state === entered.condition_state &&
      (!depot || copy.current_depot_id === depot) &&
      (!holder || copy.current_holder_id === holder),
  );
  return { uuid: known.uuid, alike: alike.map(({ uuid }) => uuid), total: all.data.length };
}

/** What the catalogue had before a book whose answer was lost. It counts when the member tries again. */
let inDoubt: { book: string; before: KnownCopies } | null = null;

/** Apart from `books`: after a lost answer it takes some work to find out whether the copies were added. */
export async function createBook(book: NewBook) {
  const entered = JSON.stringify(book);
  if (inDoubt?.book !== entered) {
    const before = await within(LONGEST_COUNT, () => copiesLike(book));
    inDoubt = before && { book: entered, before };
  }
  const { before } = inDoubt ?? {};
  const answer = await changing('books', 'copies').post<CreatedBook>('/api/books', book, {
    proof: async () => {
      const now = await copiesLike(book);
      const added = now.alike.filter((uuid) => before && !before.alike.includes(uuid)).length;
      if (!now.uuid || added < book.initial_copy_count) return false;
      const data: CreatedBook = {
        uuid: now.uuid,
        existing: before?.uuid !== undefined,
        cover_missing: false,
        copies_added: added,
        copies_total: now.total,
      };
      return { success: true, data };
    },
  });
  inDoubt = null;
  return answer;
}
