import type { Context } from 'hono';

import type { Copy } from '../books/books';
import { isHandedOver } from '../books/catalogue';
import { stop } from '../http';
import type { MemberEnv } from '../signedIn';
import type { Loan } from './borrows';

type C = Context<MemberEnv>;

export function loanOf(c: C): { loan: Loan; copy: Copy } {
  const { loans, copies } = c.var.store;
  const loan = loans.find(({ uuid }) => uuid === c.req.param('uuid'));
  const copy = copies.find(({ id }) => id === loan?.copyId);
  return loan && copy ? { loan, copy } : stop(c, 409, 'Emprunt introuvable.');
}

export function ownLoanOf(c: C) {
  const { loan, copy } = loanOf(c);
  if (loan.borrowerId !== c.var.member.id) return stop(c, 409, "Cet emprunt n'est pas le vôtre.");
  return isHandedOver(loan) ? { loan, copy } : stop(c, 409, "Cet emprunt n'est plus en cours.");
}
