import { Hono } from 'hono';

import { isAsked, keptCopies } from '../catalogue';
import { ok, readTexts, refuse } from '../http';
import { codePayload, issueCode } from '../lending/handoverCodes';
import { lendersTo } from '../lending/lendersAt';
import { takeOver } from '../lending/takeOver';
import { loanOf } from '../loanOf';
import { type MemberEnv, membersOnly } from '../signedIn';
import { accountById } from '../store';

/** The codes that one member shows and the other scans. */
export const qr = new Hono<MemberEnv>();
qr.use(membersOnly);

// At home, at a relay point or at the head office: whoever lends the copy shows the same code.
qr.post('/borrows/:uuid/:kind{(peer-|relay-)?handover}', (c) => {
  const { store, member } = c.var;
  const { loan, copy } = loanOf(c);
  const borrower = accountById(store, loan.borrowerId);
  const isLender = lendersTo(store, loan.borrowerId, copy.place).includes(member);
  if (!borrower || !isLender || !isAsked(loan)) {
    return refuse(c, 409, "Cette demande n'est plus en attente chez vous.");
  }
  const { borrower: reader, isFree } = keptCopies(store).find(({ id }) => id === copy.id) ?? {};
  if (!isFree) {
    const why = reader ? `encore chez ${reader.name}` : 'réservé à un autre membre';
    return refuse(c, 409, `Cet exemplaire est ${why}.`);
  }
  const handover = { loanId: loan.id, copyId: copy.id, scannerId: borrower.id, returnTo: null };
  const instruction = `Montrez ce QR à ${borrower.name} pour confirmer la remise.`;
  return ok(c, codePayload(store, issueCode(store, handover), copy, instruction));
});

qr.post('/scan', async (c) => {
  const { token } = await readTexts(c, 'token');
  const { isDone, message } = takeOver(c.var.store, c.var.member, token);
  return isDone ? ok(c, { transferred: 1 }, { message }) : refuse(c, 409, message);
});
