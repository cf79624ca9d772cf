import type { Copy } from '../books/books';
import { accountById } from '../members/accounts';
import type { Store } from '../store';
import type { Loan } from './borrows';
import { hideCode } from './handoverCodes';
import { lendersTo } from './lendersAt';
import { quotedTitle, tell } from './tell';

export function giveUpRequest(store: Store, request: Loan, copy: Copy): void {
  hideCode(store, request);
  request.status = 'cancelled';
  const borrower = accountById(store, request.borrowerId);
  tell(store, lendersTo(store, request.borrowerId, copy.place), copy, {
    type: 'borrow_request_expired',
    title: 'Demande annulée',
    body: `${borrower?.name} ne demande plus ${quotedTitle(store, copy)}.`,
  });
}

/** Ends a request by decision of an administrator, and tells both sides. */
export function endRequest(store: Store, request: Loan, copy: Copy): void {
  hideCode(store, request);
  request.status = 'cancelled';
  const borrower = accountById(store, request.borrowerId);
  const book = quotedTitle(store, copy);
  const news = { type: 'borrow_request_expired', title: 'Demande clôturée' };
  tell(store, [borrower], copy, {
    ...news,
    body: `Votre demande de ${book} n'a pas abouti. Vous pouvez rejoindre la file d'attente.`,
  });
  tell(store, lendersTo(store, request.borrowerId, copy.place), copy, {
    ...news,
    body: `${borrower?.name} n'attend plus ${book}.`,
  });
}
