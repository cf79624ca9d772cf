import { DAY } from '../../src/utils/durations';
import type { Copy, Place } from '../books/books';
import { isAsked, isHandedOver, keepers } from '../books/catalogue';
import { accountById } from '../members/accounts';
import type { Account } from '../members/members';
import { earnExperience } from '../rewards/earn';
import type { Store } from '../store';
import { BORROW_REFUSALS, isAtLimit } from './borrowRefusal';
import type { Loan } from './borrows';
import { moveCopy, runningLoan } from './copyChanges';
import { tellNext } from './endRequest';
import { withdrawCode } from './handoverCodes';
import { lendersAt } from './lendersAt';
import { quotedTitle, settleNews, tell } from './tell';

const isSame = (one: Place, other: Place) => JSON.stringify(one) === JSON.stringify(other);

/** Ends a loan. From now on the copy can be borrowed at the place `to`. The member who ends it, `by`, is not told. */
export function bringBack(store: Store, loan: Loan, copy: Copy, to: Place, by?: Account): void {
  const returned_at = new Date().toISOString();
  const lenders = lendersAt(store, copy.place);
  const borrower = accountById(store, loan.borrowerId);
  Object.assign(loan, { status: 'returned', returned_at });
  settleNews(store, loan);
  if (!isSame(copy.place, to)) moveCopy(store, copy, to, returned_at);
  const receivers = lendersAt(store, to);
  const others = [...lenders, ...receivers].filter((member) => member !== borrower);
  const isToTell = (member?: Account) => member !== by;
  const book = quotedTitle(store, copy);
  const news = { type: 'return_confirmed', title: 'Retour confirmé', request: loan };
  const over = `Votre emprunt de ${book} est terminé.`;
  tell(store, [borrower].filter(isToTell), copy, { ...news, body: over });
  // Names the new place: the copy may not be back with its lender.
  const back = `${borrower?.name} a rendu ${book} : ${keepers(store)(to).name}.`;
  tell(store, [...new Set(others)].filter(isToTell), copy, { ...news, body: back });
  tellNext(store, copy);
}

/** Begins a loan, as the copy is handed over by its lender or by its last reader, whose loan ends. */
export function begin(store: Store, loan: Loan, copy: Copy): void {
  const now = new Date();
  const before = runningLoan(store, copy);
  if (before) {
    Object.assign(before, { status: 'returned', returned_at: now.toISOString() });
    settleNews(store, before);
  }
  settleNews(store, loan);
  Object.assign(loan, {
    status: 'active',
    requested_at: loan.created_at,
    created_at: now.toISOString(),
    due_date: new Date(now.getTime() + loan.due_days * DAY).toISOString(),
  });
  earnExperience(store, loan);
}

const NOT_VALID = "Ce code n'est pas valable ou a expiré. Demandez à en voir un nouveau.";

export interface Outcome {
  isDone: boolean;
  message: string;
  transferred?: number;
}

export function takeOver(store: Store, member: Account, token: string): Outcome {
  const refusal = (message: string): Outcome => ({ isDone: false, message });
  const code = store.handoverCodes.find((each) => each.token === token);
  const loan = store.loans.find(({ id }) => id === code?.loanId);
  const copy = store.copies.find(({ id }) => id === code?.copyId);
  if (!code || !loan || !copy) return refusal(NOT_VALID);
  if (code.scannerId !== member.id) return refusal('Ce code est destiné à un autre membre.');
  const isExpired = Date.parse(code.expires_at) <= Date.now();
  const isDue = code.returnTo ? isHandedOver(loan) : isAsked(loan);
  if (isExpired || !isDue) return refusal(NOT_VALID);
  if (!code.returnTo && isAtLimit(store, member)) return refusal(BORROW_REFUSALS.QUOTA_REACHED);
  withdrawCode(store, code);
  if (code.returnTo) bringBack(store, loan, copy, code.returnTo, member);
  else begin(store, loan, copy);
  const book = quotedTitle(store, copy);
  const message = code.returnTo
    ? `Retour de ${book} confirmé.`
    : `${book} est à vous pour ${loan.due_days} jours. Bonne lecture !`;
  return { isDone: true, message } satisfies Outcome;
}
