import { type Context, Hono } from 'hono';

import type { Copy } from '../books/books';
import { entryOf } from '../books/catalogue';
import { conditionNamed } from '../cataloguing/bookFields';
import { logAction } from '../configuration/adminLog';
import { ok, readBody, refuse, rowInPath, textOrNull } from '../http';
import { isAdmin } from '../members/accounts';
import { type MemberEnv, isStaff, membersOnly, staffOnly } from '../signedIn';
import { cancelRequests, closeLoan, moveCopy, placeNamed, runningLoan } from './copyChanges';
import { tellNext } from './endRequest';
import { liveCode } from './handoverCodes';
import { lendersAt } from './lendersAt';

type C = Context<MemberEnv>;

const REFUSALS = {
  COPY_IN_MOVEMENT: "Cet exemplaire est en cours d'emprunt.",
  COPY_WITHDRAWN: 'Cet exemplaire est déjà retiré.',
};
const NO_PLACE = 'Choisissez le membre ou le point relais qui reçoit cet exemplaire.';

const refuseCopy = (c: C, code: keyof typeof REFUSALS) => refuse(c, 409, REFUSALS[code], { code });

function copyOf(c: C): Copy {
  const { title } = entryOf(c);
  const own = c.var.store.copies.filter(({ bookUuid }) => bookUuid === title.uuid);
  return rowInPath(c, own, 'copy', 'Exemplaire introuvable.');
}

/** The copy is lent, and its reader is showing the code that hands it over. */
const isInMovement = (c: C, copy: Copy) =>
  !!runningLoan(c.var.store, copy) && !!liveCode(c.var.store, copy.id);

const mayWithdraw = (c: C, copy: Copy) =>
  isStaff(c.var.member) || lendersAt(c.var.store, copy.place).includes(c.var.member);

export const copies = new Hono<MemberEnv>();
copies.use(membersOnly);

copies.patch('/:uuid/copies/:copy', staffOnly, async (c) => {
  const copy = copyOf(c);
  if (copy.withdrawal_status) return refuseCopy(c, 'COPY_WITHDRAWN');
  const body = await readBody(c);
  const condition = conditionNamed(body.condition_state);
  if (!condition) return refuse(c, 400, "Choisissez l'état du livre.");
  if (body.location_type !== undefined) {
    const { location_type: type, holder_id: holderId, depot_id: depotId } = body;
    const place = placeNamed(c.var.store, type, holderId, depotId);
    if (!place) return refuse(c, 400, NO_PLACE);
    if (runningLoan(c.var.store, copy)) return refuseCopy(c, 'COPY_IN_MOVEMENT');
    moveCopy(c.var.store, copy, place);
    tellNext(c.var.store, copy);
  }
  copy.condition_state = condition;
  copy.condition_notes = textOrNull(body.condition_notes);
  return ok(c);
});

copies.post('/:uuid/copies/:copy/transfer', staffOnly, async (c) => {
  const { store } = c.var;
  const copy = copyOf(c);
  if (copy.withdrawal_status) return refuseCopy(c, 'COPY_WITHDRAWN');
  if (isInMovement(c, copy)) return refuseCopy(c, 'COPY_IN_MOVEMENT');
  const body = await readBody(c);
  const { to_location_type: type, to_holder_id: holderId, to_depot_id: depotId } = body;
  const place = placeNamed(store, type, holderId, depotId);
  if (!place) return refuse(c, 400, NO_PLACE);
  const isClosed = closeLoan(store, copy);
  moveCopy(store, copy, place);
  tellNext(store, copy);
  return ok(c, { active_borrow_closed: isClosed });
});

copies.post('/:uuid/copies/:copy/withdraw', async (c) => {
  const { store } = c.var;
  const copy = copyOf(c);
  if (!mayWithdraw(c, copy)) {
    return refuse(c, 409, 'Vous ne pouvez retirer que les exemplaires que vous détenez.');
  }
  if (copy.withdrawal_status) return refuseCopy(c, 'COPY_WITHDRAWN');
  if (isInMovement(c, copy)) return refuseCopy(c, 'COPY_IN_MOVEMENT');
  const { status, reason } = await readBody(c);
  if (status !== 'lost' && status !== 'damaged' && status !== 'withdrawn') {
    return refuse(c, 400, 'Choisissez une raison.');
  }
  // Withdrawing ends the loan, and the lender would no longer know who has the copy: only the team may do so.
  if (status !== 'lost' && !isStaff(c.var.member) && runningLoan(store, copy)) {
    return refuseCopy(c, 'COPY_IN_MOVEMENT');
  }
  copy.withdrawal_status = status;
  copy.withdrawal_reason = textOrNull(reason);
  cancelRequests(store, copy);
  logAction(c, 'book_withdraw', entryOf(c).title.title);
  const message = 'Exemplaire retiré du catalogue';
  return ok(c, { active_borrow_closed: closeLoan(store, copy) }, { message });
});

const restore = (copy: Copy) =>
  Object.assign(copy, { withdrawal_status: null, withdrawal_reason: null });

copies.delete('/:uuid/copies/:copy/withdraw', (c) => {
  const copy = copyOf(c);
  if (!mayWithdraw(c, copy)) {
    return refuse(c, 409, 'Vous ne pouvez réintégrer que les exemplaires que vous détenez.');
  }
  if (!copy.withdrawal_status) return refuse(c, 409, 'Cet exemplaire est déjà au catalogue.');
  if (copy.withdrawal_status === 'lost') {
    return refuse(c, 409, 'Un exemplaire déclaré perdu ne peut pas être réintégré.');
  }
  restore(copy);
  logAction(c, 'book_reinstate', entryOf(c).title.title);
  return ok(c, undefined, { message: 'Exemplaire réintégré' });
});

/**
 * Puts the withdrawn copies of a title back into the catalogue: holders their own, administrators all. Lost copies
 * stay out, unless an administrator finds no others.
 */
copies.delete('/:uuid/withdraw', (c) => {
  const { title } = entryOf(c);
  const { store, member } = c.var;
  const withdrawn = store.copies.filter(
    (copy) =>
      copy.bookUuid === title.uuid &&
      copy.withdrawal_status &&
      (isAdmin(member) || lendersAt(store, copy.place).includes(member)),
  );
  const repaired = withdrawn.filter((copy) => copy.withdrawal_status !== 'lost');
  const back = repaired.length === 0 && isAdmin(c.var.member) ? withdrawn : repaired;
  if (back.length === 0) return refuse(c, 409, "Aucun exemplaire de ce livre n'est à réintégrer.");
  back.forEach(restore);
  logAction(c, 'book_reinstate', title.title);
  return ok(c, undefined, { message: 'Livre réintégré' });
});
