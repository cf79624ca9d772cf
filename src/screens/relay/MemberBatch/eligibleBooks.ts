import type { EligibleOrgBook, OrgBatch } from '../../../api/transfers';

export interface BookFilter {
  search: string;
  /** Only titles of which several copies are left. */
  hasSeveral: boolean;
}

export const ALL_BOOKS: BookFilter = { search: '', hasSeveral: false };

/** A title without a copy of its own is picked, and sent, as a title. */
export const keyOf = ({ copyUuid, bookUuid }: EligibleOrgBook) => copyUuid || bookUuid;

export function filterBooks(books: EligibleOrgBook[], { search, hasSeveral }: BookFilter) {
  const needle = search.trim().toLowerCase();
  const isFound = (text?: string | null) => !!text?.toLowerCase().includes(needle);
  const found = needle
    ? books.filter(({ title, author }) => isFound(title) || isFound(author))
    : books;
  if (!hasSeveral) return found;
  const copies = new Map<string, number>();
  found.forEach(({ bookUuid }) => copies.set(bookUuid, (copies.get(bookUuid) ?? 0) + 1));
  return found.filter(({ bookUuid }) => (copies.get(bookUuid) ?? 0) > 1);
}

/** What is sent of the picked books, in the order in which they were picked. */
export const itemsOf = (books: EligibleOrgBook[], picked: string[]): OrgBatch['items'] =>
  picked.flatMap((key) => {
    const book = books.find((each) => keyOf(each) === key);
    if (!book) return [];
    return [book.copyUuid ? { copyUuid: book.copyUuid } : { bookUuid: book.bookUuid }];
  });
