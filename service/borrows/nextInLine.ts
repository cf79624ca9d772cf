import type { Copy } from '../books/books';
import type { CatalogueEntry } from '../books/catalogue';
import type { Store } from '../store';
import { convertReservation } from './addLoan';
import type { Loan } from './borrows';
import { hideCode } from './handoverCodes';

/** The request of the first in line for a title. It is moved to `copy`, the one that is passed on. */
export function nextInLine(store: Store, { queue }: CatalogueEntry, copy: Copy): Loan | undefined {
  const [first] = queue;
  const request = store.loans.find(({ uuid }) => uuid === first?.uuid);
  if (request && request.copyId !== copy.id) {
    hideCode(store, request);
    request.copyId = copy.id;
  }
  const reservation = store.reservations.find(({ uuid }) => uuid === first?.uuid);
  return request ?? (reservation && convertReservation(store, reservation, copy));
}
