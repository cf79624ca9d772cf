import { counted } from '../../src/utils/counted';
import { formatDate } from '../../src/utils/dates';
import { DAY } from '../../src/utils/durations';
import type { Copy, Place } from '../books/books';
import { catalogue, entryWith, isAsked, isHandedOver } from '../books/catalogue';
import type { Loan } from '../borrows/borrows';
import { closeLoan, placeNamed, runningLoan } from '../borrows/copyChanges';
import { endRequest } from '../borrows/endRequest';
import { liveCode, withdrawCode } from '../borrows/handoverCodes';
import { nextInLine, waitingFor } from '../borrows/nextInLine';
import { tellMember } from '../borrows/settleQueues';
import { begin, bringBack } from '../borrows/takeOver';
import { quotedTitle, settleNews, tell } from '../borrows/tell';
import { accountById } from '../members/accounts';
import type { Store } from '../store';
import { copiesUnderWay } from '../transfers/copiesUnderWay';

export interface Outcome {
  done?: string;
  refusal?: string;
}

const tellDueDate = (store: Store, loan: Loan, copy: Copy, title: string) =>
  tell(store, [accountById(store, loan.borrowerId)], copy, {
    type: 'borrow_reassigned',
    title,
    body: `${quotedTitle(store, copy)} est à rendre le ${formatDate(loan.due_date, { weekday: undefined })}.`,
    request: loan,
  });

const OVER: Outcome = { refusal: 'Cet emprunt est déjà clôturé.' };

export function extend(store: Store, loan: Loan, copy: Copy, days: number): Outcome {
  const { max_extensions_admin: most } = store.settings;
  const { admin_extended_count: count = 0, admin_extended_days: before = 0 } = loan;
  if (!isHandedOver(loan) || liveCode(store, copy.id)?.returnTo) {
    return { refusal: 'Prolongation impossible : le livre est rendu, ou son retour est en cours.' };
  }
  if (most === 0) return { refusal: 'La configuration ne permet aucune prolongation.' };
  if (count >= most) return { refusal: `Cet emprunt a déjà été prolongé ${most} fois.` };
  const due = new Date(Date.parse(loan.due_date ?? new Date().toISOString()) + days * DAY);
  Object.assign(loan, {
    due_date: due.toISOString(),
    admin_extended_count: count + 1,
    admin_extended_days: before + days,
    // This settles the borrower's own request for more time, so they may ask again.
    extension_days: undefined,
  });
  settleNews(store, loan);
  tellDueDate(store, loan, copy, 'Votre emprunt est prolongé');
  return { done: `Emprunt prolongé de ${counted(days, 'jour')}.` };
}

/** The place that an administrator chose for a returned copy. Without a choice it goes to its lender. */
export function destinationNamed(
  store: Store,
  copy: Copy,
  depotId: unknown,
  memberUuid: unknown,
): Place | undefined {
  if (depotId) return placeNamed(store, 'depot', null, depotId);
  if (!memberUuid) return copy.place;
  const member = store.accounts.find(({ uuid }) => uuid === memberUuid);
  return member?.is_relay_member ? placeNamed(store, 'member', member.id, null) : undefined;
}

export function forceClose(store: Store, loan: Loan, copy: Copy, to: Place): Outcome {
  if (isHandedOver(loan)) {
    withdrawCode(store, liveCode(store, copy.id));
    bringBack(store, loan, copy, to);
    return { done: 'Emprunt clôturé.' };
  }
  if (!isAsked(loan)) return OVER;
  endRequest(store, loan, copy);
  return { done: 'Demande annulée.' };
}

function hindrance(store: Store, loan: Loan, copy: Copy): string | undefined {
  const running = runningLoan(store, copy);
  if (!isHandedOver(loan) && !isAsked(loan)) return OVER.refusal;
  if (copy.withdrawal_status) return 'Cet exemplaire a été retiré du catalogue.';
  if (copiesUnderWay(store).has(copy.id))
    return 'Cet exemplaire est en route vers un autre relais.';
  if (!running || running === loan) return undefined;
  const reader = accountById(store, running.borrowerId)?.realName;
  return `Cet exemplaire est encore chez ${reader} : clôturez d'abord cet emprunt.`;
}

/** Records without a scan that the borrower has the book. The time to return it starts anew. */
export function transferToBorrower(store: Store, loan: Loan, copy: Copy): Outcome {
  const refusal = hindrance(store, loan, copy);
  if (refusal) return { refusal };
  withdrawCode(store, liveCode(store, copy.id));
  if (isHandedOver(loan)) {
    loan.due_date = new Date(Date.now() + loan.due_days * DAY).toISOString();
  } else begin(store, loan, copy);
  tellDueDate(store, loan, copy, 'Votre emprunt commence');
  return { done: "L'emprunt est actif : le livre est chez l'emprunteur." };
}

export function transferToNext(store: Store, loan: Loan, copy: Copy): Outcome {
  const isNext = ({ uuid }: { uuid: string }) => uuid !== loan.uuid;
  const refusal =
    hindrance(store, loan, copy) ??
    (waitingFor(store, entryWith(store, copy), copy.id).some(isNext)
      ? undefined
      : "Personne d'autre n'attend ce livre.");
  if (refusal) return { refusal };
  withdrawCode(store, liveCode(store, copy.id));
  if (isAsked(loan)) endRequest(store, loan, copy);
  const next = nextInLine(store, entryWith(store, copy), copy);
  if (!next) return OVER;
  closeLoan(store, copy);
  begin(store, next, copy);
  tellDueDate(store, next, copy, 'Votre emprunt commence');
  return { done: `Le livre est maintenant chez ${accountById(store, next.borrowerId)?.realName}.` };
}

export function eject(store: Store, entryUuid: string) {
  const isMeant = ({ uuid }: { uuid: string }) => uuid === entryUuid;
  const entry = catalogue(store).find(({ queue }) => queue.some(isMeant));
  const member = accountById(store, entry?.queue.find(isMeant)?.memberId ?? 0);
  if (!entry || !member) return undefined;
  const request = store.loans.find(isMeant);
  const copy = store.copies.find(({ id }) => id === request?.copyId);
  const reservation = store.reservations.find(isMeant);
  if (request && copy) endRequest(store, request, copy);
  if (reservation) {
    reservation.status = 'cancelled';
    const body = `L'équipe a retiré votre réservation de ${quotedTitle(store, reservation)}.`;
    tellMember(store, reservation, "Vous n'êtes plus dans la file", body);
  }
  return { name: member.realName, left: entry.queue.length - 1 };
}
