import { type Context, Hono } from 'hono';

import { isAsked, keptCopies } from '../books/catalogue';
import { ok, readTexts, refuse } from '../http';
import { accountById } from '../members/accounts';
import { type MemberEnv, membersOnly } from '../signedIn';
import { takeDelivery } from '../transfers/takeDelivery';
import { codePayload, issueCode } from './handoverCodes';
import { lendersTo } from './lendersAt';
import { loanOf } from './loanOf';
import { takeOver } from './takeOver';

/** The codes that one member shows and the other scans. */
export const handovers = new Hono<MemberEnv>();

// The app has one path each for homes, relay points and the head office. All give the same code.
handovers.post('/qr/borrows/:uuid/:kind{(peer-|relay-)?handover}', membersOnly, (c) => {
  const { store, member } = c.var;
  const { loan, copy } = loanOf(c);
  const borrower = accountById(store, loan.borrowerId);
  const isLender = lendersTo(store, loan.borrowerId, copy.place).includes(member);
  if (!borrower || !isLender || !isAsked(loan)) {
    return refuse(c, 409, "Cette demande n'est plus en attente chez vous.");
  }
  if (borrower.status !== 'active') {
    return refuse(c, 409, `${borrower.name} ne peut pas emprunter pour le moment.`);
  }
  const kept = keptCopies(store).find(({ id }) => id === copy.id);
  const { borrower: reader, isThere, keptFor = borrower.id } = kept ?? {};
  if (!isThere || keptFor !== borrower.id) {
    const why = reader ? `encore chez ${reader.name}` : 'réservé à un autre membre';
    return refuse(c, 409, `Cet exemplaire est ${why}.`);
  }
  const handover = { loanId: loan.id, copyId: copy.id, scannerId: borrower.id, returnTo: null };
  const instruction = `Montrez ce QR à ${borrower.name} pour confirmer la remise.`;
  return ok(c, codePayload(store, issueCode(store, handover), copy, instruction));
});

/** Does what a scanned code stands for: a loan, a return, or a transfer of copies. */
const takeCode = (c: Context<MemberEnv>, token: string) => {
  const { store, member } = c.var;
  const {
    isDone,
    message,
    transferred = 1,
  } = takeDelivery(store, member, token) ?? takeOver(store, member, token);
  if (!isDone) return refuse(c, 409, message);
  return ok(c, { transferred }, { message });
};

handovers.post('/qr/scan', membersOnly, async (c) =>
  takeCode(c, (await readTexts(c, 'token')).token),
);

/** For codes that are typed in, not scanned. */
handovers.post('/transfers/validate', membersOnly, async (c) => {
  const { transferCode, token } = await readTexts(c, 'transferCode', 'token');
  return takeCode(c, transferCode || token);
});
