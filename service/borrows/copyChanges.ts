import type { Copy, Place } from '../books/books';
import { isAsked, isHandedOver } from '../books/catalogue';
import { accountById } from '../members/accounts';
import { isInService } from '../relayPoints/inService';
import type { Store } from '../store';
import type { Loan } from './borrows';
import { hideCode } from './handoverCodes';
import { lendersTo } from './lendersAt';
import { quotedTitle, settleNews, tell } from './tell';

/** The place that a request names. Undefined when it names none, or one that is not in service. */
export function placeNamed(
  store: Store,
  type: unknown,
  holderId: unknown,
  depotId: unknown,
): Place | undefined {
  if (type === 'unknown') return { type };
  const place =
    type === 'member'
      ? store.accounts.find(({ id, status }) => id === holderId && status === 'active')
      : type === 'depot'
        ? store.relayPoints.find((point) => point.id === depotId && isInService(store, point))
        : undefined;
  return place && { type: type as 'member' | 'depot', id: place.id };
}

export function announceRequest(store: Store, copy: Copy, request: Loan): void {
  const borrower = accountById(store, request.borrowerId);
  settleNews(store, request);
  tell(store, lendersTo(store, request.borrowerId, copy.place), copy, {
    type: 'borrow_request',
    title: "Demande d'emprunt",
    body: `${borrower?.name} aimerait lire ${quotedTitle(store, copy)}.`,
    request,
  });
}

const requestsFor = (store: Store, copy: Copy) =>
  store.loans.filter((loan) => loan.copyId === copy.id && isAsked(loan));

/** A member who now has a copy at home needs no other: their requests and reservations for the title end. */
function endWaiting(store: Store, { bookUuid }: Copy, memberId: number): void {
  const copyIds = store.copies.filter((copy) => copy.bookUuid === bookUuid).map(({ id }) => id);
  store.loans
    .filter((loan) => isAsked(loan) && loan.borrowerId === memberId)
    .filter(({ copyId }) => copyIds.includes(copyId))
    .forEach((request) => (request.status = 'cancelled'));
  store.reservations
    .filter((row) => row.bookUuid === bookUuid && row.memberId === memberId)
    .filter(({ status }) => status === 'waiting' || status === 'confirmed')
    .forEach((row) => (row.status = 'converted'));
}

/** The lenders at the new place are told of the open requests. */
export function moveCopy(
  store: Store,
  copy: Copy,
  to: Place,
  created_at = new Date().toISOString(),
): void {
  store.moves.push({ copyId: copy.id, from: copy.place, to, created_at });
  copy.place = to;
  if (to.type === 'member') endWaiting(store, copy, to.id);
  for (const request of requestsFor(store, copy)) {
    // The former lender could not hand the copy over; the new one may.
    Object.assign(request, { holder_unavailable_at: null, holder_unavailable_reason: null });
    hideCode(store, request);
    announceRequest(store, copy, request);
  }
}

export const runningLoan = (store: Store, copy: Copy) =>
  store.loans.find((loan) => loan.copyId === copy.id && isHandedOver(loan));

/** Ends a copy's running loan without the borrower; false when there is none. */
export function closeLoan(store: Store, copy: Copy): boolean {
  const loan = runningLoan(store, copy);
  if (!loan) return false;
  // A lost book must not count as read.
  const status = copy.withdrawal_status === 'lost' ? 'cancelled' : 'returned';
  Object.assign(loan, { status, returned_at: new Date().toISOString() });
  settleNews(store, loan);
  tell(store, [accountById(store, loan.borrowerId)], copy, {
    type: 'return_confirmed',
    title: 'Emprunt clôturé',
    body: `Votre emprunt de ${quotedTitle(store, copy)} a été clôturé par l'équipe.`,
    request: loan,
  });
  return true;
}

/** For a copy that leaves the catalogue. With a title's last copy, its queue ends too. */
export function cancelRequests(store: Store, copy: Copy): void {
  const { copies, reservations } = store;
  const isLast = copies.every((each) => each.bookUuid !== copy.bookUuid || each.withdrawal_status);
  const queue = reservations.filter(
    ({ bookUuid, status }) =>
      isLast && bookUuid === copy.bookUuid && ['waiting', 'confirmed'].includes(status),
  );
  const requests = requestsFor(store, copy);
  [...requests, ...queue].forEach((row) => (row.status = 'cancelled'));
  for (const request of requests) {
    settleNews(store, request);
    hideCode(store, request);
  }
  const memberIds = [
    ...requests.map(({ borrowerId }) => borrowerId),
    ...queue.map(({ memberId }) => memberId),
  ];
  tell(
    store,
    memberIds.map((id) => accountById(store, id)),
    copy,
    {
      type: 'borrow_unavailable',
      title: 'Demande annulée',
      body: `L'exemplaire de ${quotedTitle(store, copy)} que vous attendiez a été retiré.`,
    },
  );
}
