import type { Book } from '../../../api/books';
import type { Borrow, Reservation } from '../../../api/borrows';
import { matchesSearch } from './matchesSearch';

interface Lists {
  toReturn: Borrow[];
  sentRequests: Borrow[];
  reservations: Reservation[];
  handoverRequests: Borrow[];
  incomingRequests: Borrow[];
  heldBooks: Book[];
}

/** The requests to hand a book over, by title. */
function byBook(requests: Borrow[]): Map<string, Borrow[]> {
  const groups = new Map<string, Borrow[]>();
  requests.forEach((request) => {
    const uuid = request.book_uuid || request.book?.uuid;
    if (uuid) groups.set(uuid, [...(groups.get(uuid) ?? []), request]);
  });
  return groups;
}

function firstThose<Row>(rows: Row[], comeFirst: (row: Row) => boolean): Row[] {
  return [...rows.filter(comeFirst), ...rows.filter((row) => !comeFirst(row))];
}

/** The lists as the page shows them, all of them or what answers a search. */
export function shownLists(lists: Lists, searchText: string) {
  const query = searchText.trim().toLowerCase();
  const found = <Row extends Parameters<typeof matchesSearch>[0]>(rows: Row[]) =>
    query ? rows.filter((row) => matchesSearch(row, query)) : rows;

  const incomingByBook = byBook(lists.handoverRequests);
  const heldBooks = found(lists.heldBooks);
  const reservations = found(lists.reservations);
  const running = reservations.filter(({ status }) => ['confirmed', 'waiting'].includes(status));
  return {
    toReturn: found(lists.toReturn),
    sentRequests: found(lists.sentRequests),
    incomingRequests: found(lists.incomingRequests),
    reservations,
    runningReservations: firstThose(running, ({ status }) => status === 'confirmed'),
    incomingByBook,
    heldBooksSorted: firstThose(heldBooks, ({ uuid }) => incomingByBook.has(uuid)),
  };
}

export type ShownLists = ReturnType<typeof shownLists>;
