import { type KeptCopy, isAsked } from '../books/catalogue';
import { announceRequest } from '../borrows/copyChanges';
import { endRequest } from '../borrows/endRequest';
import { hideCode } from '../borrows/handoverCodes';
import { lendersTo } from '../borrows/lendersAt';
import { quotedTitle, tell } from '../borrows/tell';
import { accountById } from '../members/accounts';
import type { Store } from '../store';
import { type Request, tabOf } from './requests';

/** Why a decision could not be carried out; null when it was. */
type Refusal = string | null;

const now = () => new Date().toISOString();

export function remind(store: Store, { loan, copy }: Request): Refusal {
  if (copy.withdrawal_status) return "Aucun exemplaire n'est ciblé : il n'y a personne à relancer.";
  const borrower = accountById(store, loan.borrowerId);
  loan.request_reminder_at = now();
  tell(store, lendersTo(store, loan.borrowerId, copy.place), copy, {
    type: 'borrow_request_reminder',
    title: 'Une demande attend votre réponse',
    body: `${borrower?.name} aimerait toujours lire ${quotedTitle(store, copy)}.`,
    request: loan,
  });
  return null;
}

function freeCopy(store: Store, { loan, entry }: Request): KeptCopy | undefined {
  const asked = new Set(store.loans.filter(isAsked).map(({ copyId }) => copyId));
  const borrower = accountById(store, loan.borrowerId);
  return entry.free.find(({ id, keeper }) => !asked.has(id) && keeper.uuid !== borrower?.uuid);
}

/** The request keeps its date, and so its place in the queue. */
export function reassign(store: Store, request: Request): Refusal {
  const { loan } = request;
  // No tab lists a request that was just passed on: its new holder must have time to answer.
  if (!tabOf(request)) return 'Cette demande a déjà un nouveau détenteur.';
  const copy = freeCopy(store, request);
  if (!copy) return "Aucun autre exemplaire de ce livre n'est libre.";
  hideCode(store, loan);
  Object.assign(loan, {
    copyId: copy.id,
    reassigned_at: now(),
    holder_unavailable_at: null,
    holder_unavailable_reason: null,
    request_reminder_at: null,
  });
  announceRequest(store, copy, loan);
  tell(store, [accountById(store, loan.borrowerId)], copy, {
    type: 'borrow_reassigned',
    title: 'Votre demande avance',
    body: `Un autre exemplaire de ${quotedTitle(store, copy)} vous est destiné : ${copy.keeper.name}.`,
    request: loan,
  });
  return null;
}

export function close(store: Store, { loan, copy }: Request): Refusal {
  endRequest(store, loan, copy);
  return null;
}
