import { type Context, Hono } from 'hono';

import type { Place } from '../books/books';
import { entryWith } from '../books/catalogue';
import { ok, readBody, readTexts, refuse } from '../http';
import { accountById, isAdmin } from '../members/accounts';
import { type MemberEnv, membersOnly } from '../signedIn';
import { codePayload, issueCode, liveCode, withdrawCode } from './handoverCodes';
import { ownLoanOf } from './loanOf';
import { loanState } from './loanRecords';
import { nextInLine, waitingFor } from './nextInLine';
import { returnPayload, returnReceiver, startReturn } from './returns';
import { bringBack } from './takeOver';
import { quotedTitle, tell } from './tell';

type C = Context<MemberEnv>;

const EXTENSIONS = [3, 7, 14];

/** What borrowers do with a book that they have: return it, pass it on, keep it longer. */
export const loans = new Hono<MemberEnv>();
loans.use(membersOnly);

loans.patch('/:uuid/return', async (c) => {
  const { store, member } = c.var;
  const { loan, copy } = ownLoanOf(c);
  const { returnToType, returnToId } = await readTexts(c, 'returnToType', 'returnToId');
  const receiver = returnReceiver(store, member, returnToType, returnToId);
  if (typeof receiver === 'string') return refuse(c, 409, receiver);
  const code = startReturn(store, member, loan, copy, receiver);
  return ok(c, {
    ...returnPayload(store, code, copy),
    redirectedFromOrg: !!receiver.isRedirected,
  });
});

loans.get('/:uuid/return-qr', (c) => {
  const { store } = c.var;
  const { copy } = ownLoanOf(c);
  const code = liveCode(store, copy.id);
  return ok(c, { qr: code ? returnPayload(store, code, copy) : null });
});

loans.post('/:uuid/transfer-to-next-qr', (c) => {
  const { store, member } = c.var;
  const { loan, copy } = ownLoanOf(c);
  const entry = entryWith(store, copy);
  const { status } = loanState(store, loan, entry);
  if (status === 'return_pending') return refuse(c, 409, 'Un retour est déjà en cours.');
  if (status === 'relay_pending') {
    return refuse(c, 409, 'La date de retour est passée : déposez le livre à un relais.');
  }
  const next = nextInLine(store, entry, copy);
  const borrower = next && accountById(store, next.borrowerId);
  if (!borrower) return refuse(c, 409, "Personne n'attend ce livre.");
  const before = liveCode(store, copy.id);
  const handover = { loanId: next.id, copyId: copy.id, scannerId: borrower.id, returnTo: null };
  const code = issueCode(store, handover);
  if (code !== before) {
    tell(store, [borrower], copy, {
      type: 'borrow_reassigned',
      title: 'Votre tour est venu',
      body: `${member.name} vous remet ${quotedTitle(store, copy)}. Scannez son QR.`,
      request: next,
    });
  }
  const instruction = `Montrez ce QR à ${borrower.name} pour confirmer le transfert du livre.`;
  return ok(c, {
    ...codePayload(store, code, copy, instruction),
    borrowUuid: next.uuid,
    nextBorrowerName: borrower.name,
  });
});

/** Ends a relay member's loan without a scan: there is nobody else to take the book. */
function closeAlone(c: C, to: Place | null, message: string) {
  const { store, member } = c.var;
  const { loan, copy } = ownLoanOf(c);
  if (!member.is_relay_member) return refuse(c, 409, 'Réservé aux membres relais.');
  if (!to) return refuse(c, 409, "Vous n'avez pas de point relais en service.");
  withdrawCode(store, liveCode(store, copy.id));
  bringBack(store, loan, copy, to, member);
  return ok(c, undefined, { message });
}

loans.post('/:uuid/self-return', (c) => {
  const { store, member } = c.var;
  const point = store.relayPoints.find(({ id }) => id === member.relay_depot_id);
  const to = point?.is_active ? { type: 'depot' as const, id: point.id } : null;
  return closeAlone(c, to, 'Livre remis en stock chez vous.');
});

loans.post('/:uuid/self-close', (c) => {
  const { store } = c.var;
  const { copy } = ownLoanOf(c);
  const { length } = waitingFor(store, entryWith(store, copy), copy.id);
  if (length > 0) return refuse(c, 409, `${length} membre(s) attendent ce livre.`);
  const home = { type: 'member' as const, id: c.var.member.id };
  return closeAlone(c, home, "Emprunt clôturé — vous êtes détenteur de l'exemplaire.");
});

loans.post('/:uuid/extend', async (c) => {
  const { store, member } = c.var;
  const { loan, copy } = ownLoanOf(c);
  const days = Number((await readBody(c)).extraDays);
  if (!EXTENSIONS.includes(days)) return refuse(c, 400, 'Choisissez 3, 7 ou 14 jours.');
  const { status } = loanState(store, loan, entryWith(store, copy));
  if (status !== 'active' && status !== 'overdue') {
    return refuse(c, 409, 'Ce livre est déjà attendu à un relais.');
  }
  // The same request again, after a lost answer.
  if (loan.extension_days === days) return ok(c);
  loan.extension_days = days;
  tell(store, store.accounts.filter(isAdmin), copy, {
    type: 'admin',
    title: "Demande d'extension",
    body: `${member.name} aimerait garder ${quotedTitle(store, copy)} ${days} jours de plus.`,
    request: loan,
  });
  return ok(c);
});
