import type { Book } from '../../../api/books';
import { bookUuidOf, type Borrow, type Reservation } from '../../../api/borrows';
import { foldText } from '../../../utils/foldText';

interface Lists {
  toReturn: Borrow[];
  incomingRequests: Borrow[];
  sentRequests: Borrow[];
  reservations: Reservation[];
  heldBooks: Book[];
  /** Of members to whom a held book is to be handed over. */
  handoverRequests: Borrow[];
}

interface Row {
  title?: string | null;
  author?: string | null;
  book?: { title?: string | null; author?: string | null } | null;
  owner_name?: string | null;
  holder_name?: string | null;
  member_name?: string | null;
  borrower_name?: string | null;
}

function matches(row: Row, query: string): boolean {
  const { title, author, book, owner_name, holder_name, member_name, borrower_name } = row;
  const names = [owner_name, holder_name, member_name, borrower_name];
  const texts = [title || book?.title, author || book?.author, ...names].filter(Boolean);
  return foldText(texts.join(' ')).includes(foldText(query));
}

function byBook(requests: Borrow[]): Map<string, Borrow[]> {
  const groups = new Map<string, Borrow[]>();
  requests.forEach((request) => {
    const uuid = bookUuidOf(request);
    if (uuid) groups.set(uuid, [...(groups.get(uuid) ?? []), request]);
  });
  return groups;
}

export function shownLists(lists: Lists, query: string) {
  const found = <Found extends Row>(rows: Found[]) => rows.filter((row) => matches(row, query));
  const requestsByBook = byBook(lists.handoverRequests);
  const isAskedFor = ({ uuid }: Book) => requestsByBook.has(uuid);
  const held = found(lists.heldBooks);
  return {
    toReturn: found(lists.toReturn),
    incomingRequests: found(lists.incomingRequests),
    sentRequests: found(lists.sentRequests),
    reservations: found(lists.reservations),
    heldBooks: [...held.filter(isAskedFor), ...held.filter((book) => !isAskedFor(book))],
    requestsByBook,
  };
}

/** An open sheet's record, from the latest answer: it may change while the sheet is open. */
export const latestOf = <Row extends { uuid: string }>(rows: Row[], opened: Row | null) =>
  rows.find(({ uuid }) => uuid === opened?.uuid) ?? opened;
