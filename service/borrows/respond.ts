import type { Copy } from '../books/books';
import { named } from '../http';
import { accountById } from '../members/accounts';
import type { Store } from '../store';
import type { Loan } from './borrows';
import { hideCode } from './handoverCodes';
import { quotedTitle, settleNews, tell } from './tell';

interface Answer {
  status?: Loan['status'];
  type: string;
  title: string;
  body: string;
}

const ANSWERS: Record<string, Answer> = {
  accept: {
    status: 'accepted',
    type: 'borrow_accepted',
    title: 'Demande acceptée',
    body: 'est à vous dès que vous vous rencontrez.',
  },
  reject: {
    status: 'cancelled',
    type: 'borrow_rejected',
    title: 'Demande refusée',
    body: 'ne peut pas vous être prêté.',
  },
  unavailable: {
    // An accepted request becomes pending again: administrators find only pending ones in their follow-up.
    status: 'pending',
    type: 'borrow_unavailable',
    title: 'Remise impossible pour le moment',
    body: "reste demandé et vous gardez votre place : l'administration cherche une solution.",
  },
};

export function respond(
  store: Store,
  request: Loan,
  copy: Copy,
  action: string,
  reason: string,
): boolean {
  const answer = named(ANSWERS, action);
  if (!answer) return false;
  const { status, body, ...news } = answer;
  const why = reason && ` Motif : ${reason}`;
  const book = quotedTitle(store, copy);
  if (status) request.status = status;
  settleNews(store, request);
  if (action === 'reject') request.rejected_at = new Date().toISOString();
  if (action !== 'accept') hideCode(store, request);
  const borrower = accountById(store, request.borrowerId);
  tell(store, [borrower], copy, { ...news, body: `${book} ${body}${why}`, request });
  if (action === 'unavailable') {
    request.holder_unavailable_at = new Date().toISOString();
    request.holder_unavailable_reason = reason || null;
    // The other administrators have no page for such requests.
    const followers = store.accounts.filter(({ role }) => role === 'super_admin');
    tell(store, followers, copy, {
      type: 'admin',
      title: 'Demande à suivre',
      body: `${borrower?.name} attend ${book}, que le détenteur ne peut pas remettre.${why}`,
      request,
    });
  }
  return true;
}
