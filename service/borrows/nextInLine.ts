import type { Copy } from '../books/books';
import type { CatalogueEntry } from '../books/catalogue';
import type { Store } from '../store';
import { convertReservation } from './addLoan';
import type { Loan } from './borrows';
import { liveCode } from './handoverCodes';

/**
 * The queue for a lent copy. It leaves out members who are about to get another copy: the keeper can hand that one
 * over, or its reader is showing them a code.
 */
export const waitingFor = (store: Store, { queue, copies }: CatalogueEntry, lentId: number) =>
  queue.filter(({ id, copyId, status, holder_unavailable_at: notSince }) => {
    if (copyId === null || copyId === lentId) return true;
    const isRefused = status === 'pending' && !!notSince;
    const isReady = copies.some(
      ({ id: other, isThere, keeper }) => other === copyId && isThere && keeper.isOpen,
    );
    return (isRefused || !isReady) && liveCode(store, copyId)?.loanId !== id;
  });

/** The request of the first in line for a title, moved to the `copy` that is passed on. */
export function nextInLine(store: Store, entry: CatalogueEntry, copy: Copy): Loan | undefined {
  const [first] = waitingFor(store, entry, copy.id);
  const request = store.loans.find(({ uuid }) => uuid === first?.uuid);
  if (request && request.copyId !== copy.id) {
    const unsaid = { holder_unavailable_at: null, holder_unavailable_reason: null };
    Object.assign(request, { copyId: copy.id, ...unsaid });
  }
  const reservation = store.reservations.find(({ uuid }) => uuid === first?.uuid);
  return request ?? (reservation && convertReservation(store, reservation, copy));
}
