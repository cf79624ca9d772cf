import { isAsked, isHandedOver } from '../catalogue';
import { type Store, accountById, notify } from '../store';
import type { Copy, Loan, Place } from '../tables';
import { lendersAt } from './lendersAt';

const titleOf = (store: Store, copy: Copy) =>
  store.titles.find(({ uuid }) => uuid === copy.bookUuid)?.title ?? '';

/** The place that a request names; nothing when it names none, or nobody is there any more. */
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
        ? store.relayPoints.find((point) => point.id === depotId && point.is_active)
        : undefined;
  return place && { type: type as 'member' | 'depot', id: place.id };
}

/** Tells whoever hands the copy over that a member asks for it. */
export function announceRequest(store: Store, copy: Copy, request: Loan): void {
  const borrower = accountById(store, request.borrowerId);
  lendersAt(store, copy.place).forEach((lender) =>
    notify(store, lender, {
      type: 'borrow_request',
      title: "Demande d'emprunt",
      body: `${borrower?.name} aimerait lire « ${titleOf(store, copy)} ».`,
      data: { bookUuid: copy.bookUuid, borrowUuid: request.uuid },
    }),
  );
}

const requestsFor = (store: Store, copy: Copy) =>
  store.loans.filter((loan) => loan.copyId === copy.id && isAsked(loan));

/** Puts a copy somewhere else; the requests for it go to whoever has it now. */
export function moveCopy(store: Store, copy: Copy, to: Place): void {
  const created_at = new Date().toISOString();
  store.moves.push({ copyId: copy.id, from: copy.place, to, created_at });
  copy.place = to;
  requestsFor(store, copy).forEach((request) => announceRequest(store, copy, request));
}

/** Ends a copy's running loan without the borrower; false when there is none. */
export function closeLoan(store: Store, copy: Copy): boolean {
  const loan = store.loans.find((each) => each.copyId === copy.id && isHandedOver(each));
  const borrower = loan && accountById(store, loan.borrowerId);
  if (!loan || !borrower) return false;
  Object.assign(loan, { status: 'returned', returned_at: new Date().toISOString() });
  notify(store, borrower, {
    type: 'return_confirmed',
    title: 'Emprunt clôturé',
    body: `Votre emprunt de « ${titleOf(store, copy)} » a été clôturé par l'équipe.`,
    data: { bookUuid: copy.bookUuid, borrowUuid: loan.uuid },
  });
  return true;
}

/** Nobody can get the copy any more. */
export function cancelRequests(store: Store, copy: Copy): void {
  requestsFor(store, copy).forEach((request) => {
    request.status = 'cancelled';
    const member = accountById(store, request.borrowerId);
    if (!member) return;
    notify(store, member, {
      type: 'borrow_unavailable',
      title: 'Demande annulée',
      body: `L'exemplaire de « ${titleOf(store, copy)} » que vous attendiez a été retiré.`,
      data: { bookUuid: copy.bookUuid },
    });
  });
}
