import type { Copy } from '../books/books';
import { entryWith, keptCopies } from '../books/catalogue';
import { accountById } from '../members/accounts';
import type { Store } from '../store';
import type { Loan } from './borrows';
import { runningLoan } from './copyChanges';
import { hideCode, liveCode } from './handoverCodes';
import { lendersTo } from './lendersAt';
import { quotedTitle, settleNews, tell } from './tell';

const nextFor = (store: Store, copy: Copy) =>
  entryWith(store, copy).queue.find(({ copyId }) => copyId === copy.id || copyId === null);

/** Tells the member whose request is next that the copy is there. `settleQueues` tells those with a reservation. */
export function tellNext(store: Store, copy: Copy): void {
  const next = nextFor(store, copy);
  const request = store.loans.find(({ uuid }) => uuid === next?.uuid);
  const { isThere, keeper } = keptCopies(store).find(({ id }) => id === copy.id) ?? {};
  if (!request || !isThere || !keeper?.isOpen) return;
  tell(store, [accountById(store, request.borrowerId)], copy, {
    type: 'borrow_reassigned',
    title: "C'est votre tour !",
    body: `${quotedTitle(store, copy)} vous attend : ${keeper.name}.`,
    request,
  });
}

function cancel(store: Store, request: Loan, copy: Copy): void {
  const wasNext = nextFor(store, copy)?.uuid === request.uuid;
  hideCode(store, request);
  request.status = 'cancelled';
  settleNews(store, request);
  if (wasNext) tellNext(store, copy);
}

export function giveUpRequest(store: Store, request: Loan, copy: Copy): void {
  // A reader who is showing this member the code for the book is told too: nobody will scan it.
  const isExpected = liveCode(store, copy.id)?.loanId === request.id;
  const readerId = (isExpected && runningLoan(store, copy)?.borrowerId) || 0;
  cancel(store, request, copy);
  const borrower = accountById(store, request.borrowerId);
  const lenders = lendersTo(store, request.borrowerId, copy.place);
  tell(store, [...lenders, accountById(store, readerId)], copy, {
    type: 'borrow_request_expired',
    title: 'Demande annulée',
    body: `${borrower?.name} ne demande plus ${quotedTitle(store, copy)}.`,
  });
}

/** Ends a request by decision of an administrator, and tells both sides. */
export function endRequest(store: Store, request: Loan, copy: Copy): void {
  cancel(store, request, copy);
  const borrower = accountById(store, request.borrowerId);
  const book = quotedTitle(store, copy);
  const news = { type: 'borrow_request_expired', title: 'Demande clôturée' };
  tell(store, [borrower], copy, { ...news, body: `L'équipe a retiré votre demande de ${book}.` });
  tell(store, lendersTo(store, request.borrowerId, copy.place), copy, {
    ...news,
    body: `${borrower?.name} n'attend plus ${book}.`,
  });
}
