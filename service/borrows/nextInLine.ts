import type { Copy } from '../books/books';
import type { CatalogueEntry } from '../books/catalogue';
import type { Store } from '../store';
import { convertReservation } from './addLoan';
import type { Loan } from './borrows';
import { liveCode } from './handoverCodes';

/** The queue for a lent copy, without those who are to get another one: it is there, or its reader shows them a code. */
export const waitingFor = (store: Store, { queue, copies }: CatalogueEntry, lentId: number) =>
  queue.filter(({ id, copyId }) => {
    if (copyId === null || copyId === lentId) return true;
    const isThere = copies.some((copy) => copy.id === copyId && copy.isThere);
    return !isThere && liveCode(store, copyId)?.loanId !== id;
  });

/** The request of the first in line for a title. It is moved to `copy`, the one that is passed on. */
export function nextInLine(store: Store, entry: CatalogueEntry, copy: Copy): Loan | undefined {
  const [first] = waitingFor(store, entry, copy.id);
  const request = store.loans.find(({ uuid }) => uuid === first?.uuid);
  if (request) request.copyId = copy.id;
  const reservation = store.reservations.find(({ uuid }) => uuid === first?.uuid);
  return request ?? (reservation && convertReservation(store, reservation, copy));
}
