import type { Condition } from '../../src/api/books';
import type { InventoryScanItem, InventoryTotals } from '../../src/api/retroactive';
import { type Store, newId } from '../store';
import { addCopies, addTitle, titleByIsbn } from './addBooks';
import { isbnKey } from './isbn';
import { outsideFacts } from './outsideFacts';
import type { InventorySession } from './tables';

export function totalsOf({ items }: InventorySession): InventoryTotals {
  const count = (status: string) => items.filter((item) => item.status === status).length;
  const created = count('created');
  const duplicates = count('duplicate');
  return {
    total_scans: items.length,
    total_created: created,
    total_duplicates: duplicates,
    total_errors: items.length - created - duplicates,
  };
}

/** Adds the scanned book's copies, and the book itself when only public libraries know it. */
export function scanBook(
  store: Store,
  session: InventorySession,
  isbn: string,
  condition: Condition,
  count: number,
): InventoryScanItem {
  const add = (item: Omit<InventoryScanItem, 'id' | 'isbn'>) => {
    const row = { id: newId(store), isbn, ...item };
    session.items.unshift(row);
    return row;
  };
  const key = isbnKey(isbn);
  if (!key) return add({ status: 'error', error_message: "Ce code n'est pas un ISBN." });

  const before = session.items.find(
    (item) => item.status === 'created' && isbnKey(item.isbn) === key,
  );
  if (before) {
    const { title, author } = before;
    const message = `« ${title} » est déjà dans cette session.`;
    return add({ title, author, status: 'duplicate', error_message: message });
  }

  const facts = outsideFacts(isbn)?.facts;
  let title = titleByIsbn(store, isbn);
  if (!title && facts) {
    title = addTitle(store, facts);
    session.titleUuids.push(title.uuid);
  }
  if (!title) return add({ status: 'unknown', error_message: 'ISBN non reconnu.' });
  const copies = addCopies(store, title, session.place, condition, count);
  session.copyIds.push(...copies.map(({ id }) => id));
  return add({ title: title.title, author: title.author, status: 'created' });
}

/** Takes back what the session added, but for the copies that members have asked for since. */
export function undoInventory(store: Store, session: InventorySession): void {
  const asked = new Set(store.loans.map(({ copyId }) => copyId));
  store.copies = store.copies.filter(
    ({ id }) => !session.copyIds.includes(id) || asked.has(id),
  );
  const gone = session.titleUuids.filter(
    (uuid) => !store.copies.some(({ bookUuid }) => bookUuid === uuid),
  );
  const isLeft = ({ bookUuid }: { bookUuid: string }) => !gone.includes(bookUuid);
  store.titles = store.titles.filter(({ uuid }) => !gone.includes(uuid));
  store.reservations = store.reservations.filter(isLeft);
  store.wishes = store.wishes.filter(isLeft);
}
