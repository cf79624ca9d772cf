import { type Context, Hono } from 'hono';

import type { AdminBorrowRow } from '../../src/api/adminBorrows';
import { loanOf } from '../borrows/loanOf';
import { titleOf } from '../borrows/tell';
import { logAction } from '../configuration/adminLog';
import { ok, pageOf, readBody, refuse } from '../http';
import { type MemberEnv, adminsOnly, superAdminsOnly } from '../signedIn';
import type { Store, Subject } from '../store';
import {
  type Outcome,
  destinationNamed,
  eject,
  extend,
  forceClose,
  transferToBorrower,
  transferToNext,
} from './forcedActions';
import { loanRow, openLoans } from './loanRows';
import { noteOn } from './noteOn';
import { report } from './report';

const MOST_DAYS = 60;

const sought = (c: Context<MemberEnv>) =>
  openLoans(c.var.store, (c.req.query('status') ?? 'active').split(','), c.req.query('search'));

const routes = new Hono<MemberEnv>();

routes.get('/', adminsOnly, (c) => {
  const { rows, pagination } = pageOf(c, sought(c));
  return ok<AdminBorrowRow[]>(
    c,
    rows.map((open) => loanRow(c.var.store, open)),
    { pagination },
  );
});

routes.get('/active/export.pdf', adminsOnly, (c) => {
  const rows = sought(c).map((open) => loanRow(c.var.store, open));
  return c.body(report(rows), 200, { 'Content-Type': 'application/pdf' });
});

type Decision = (
  store: Store,
  found: ReturnType<typeof loanOf>,
  body: Record<string, unknown>,
) => Outcome;

const settle = (action: string, decide: Decision) => async (c: Context<MemberEnv>) => {
  const found = loanOf(c);
  const body = await readBody(c);
  const { done, refusal } = decide(c.var.store, found, body);
  if (refusal) return refuse(c, 409, refusal);
  noteOn(c, found.loan, body.note);
  logAction(c, action, titleOf(c.var.store, found.copy));
  return ok(c, undefined, { message: done });
};

const extending: Decision = (store, { loan, copy }, { extraDays }) => {
  const days = Number(extraDays);
  const isPossible = Number.isInteger(days) && days >= 1 && days <= MOST_DAYS;
  if (!isPossible) return { refusal: `Entrez un nombre de jours entre 1 et ${MOST_DAYS}.` };
  return extend(store, loan, copy, days);
};

const closing: Decision = (store, { loan, copy }, { depotId, destinationMemberUuid: member }) => {
  const to = destinationNamed(store, copy, depotId, member);
  if (!to) return { refusal: "Cette destination n'est plus en service : choisissez-en une autre." };
  return forceClose(store, loan, copy, to);
};

const transferring: Decision = (store, { loan, copy }, { action }) => {
  if (action === 'transfer_to_borrower') return transferToBorrower(store, loan, copy);
  if (action === 'transfer_to_next') return transferToNext(store, loan, copy);
  return { refusal: 'Sélectionnez une action de transfert.' };
};

routes.patch('/:uuid/extend', adminsOnly, settle('extend_borrow', extending));
routes.post('/:uuid/force-close', superAdminsOnly, settle('close_borrow', closing));
routes.post('/:uuid/force-transfer', superAdminsOnly, settle('transfer_borrow', transferring));

routes.post('/queue/eject', superAdminsOnly, async (c) => {
  const { entryUuid } = await readBody(c);
  const ejected = eject(c.var.store, String(entryUuid));
  if (!ejected) return refuse(c, 409, "Ce membre n'est plus dans la file d'attente.");
  logAction(c, 'eject_borrow', ejected.name);
  return ok(c, { queue_count: ejected.left }, { message: "Membre retiré de la file d'attente." });
});

/** All loans of the association, and what administrators do where members cannot help themselves. */
export const adminBorrows: Subject = { routes: [['/api/admin/borrows', routes]] };
