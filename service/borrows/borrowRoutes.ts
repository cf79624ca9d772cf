import { Hono } from 'hono';

import type { QueuePlace } from '../../src/api/borrows';
import { pinnedPosition } from '../../src/utils/positions';
import { kilometresTo } from '../books/bookRecords';
import { type CatalogueEntry, type KeptCopy, catalogue, isAsked } from '../books/catalogue';
import { ok, okPage, readBody, readTexts, refuse } from '../http';
import { loanDays } from '../members/accounts';
import type { Account } from '../members/members';
import { type MemberEnv, membersOnly } from '../signedIn';
import { addLoan } from './addLoan';
import { estimatedDate } from './bookQueue';
import { BORROW_REFUSALS, borrowRefusal } from './borrowRefusal';
import { announceRequest } from './copyChanges';
import { giveUpRequest } from './endRequest';
import { lendersTo } from './lendersAt';
import { loanOf } from './loanOf';
import { borrowedBy, holdingsOf, requestsTo } from './loanRecords';
import { respond } from './respond';

const waitingFor = ({ queue }: CatalogueEntry, copy: KeptCopy) =>
  queue.filter(({ copyId }) => copyId === copy.id).length;

/** The free copy that a member gets soonest: fewest requests first, then the nearest. */
function chooseCopy(entry: CatalogueEntry, member: Account, copyUuid: unknown) {
  const from = pinnedPosition(member);
  const kilometres = (copy: KeptCopy) =>
    from ? Math.min(kilometresTo(copy, from), Number.MAX_VALUE) : 0;
  return entry.free
    .filter(({ keeper, uuid }) => keeper.uuid !== member.uuid && (!copyUuid || uuid === copyUuid))
    .sort(
      (a, b) => waitingFor(entry, a) - waitingFor(entry, b) || kilometres(a) - kilometres(b),
    )[0];
}

export const borrowRoutes = new Hono<MemberEnv>();
borrowRoutes.use(membersOnly);

borrowRoutes.post('/', async (c) => {
  const { store, member } = c.var;
  const { bookUuid, dueDays, copyUuid } = await readBody(c);
  const entry = catalogue(store).find(({ title }) => title.uuid === bookUuid);
  if (!entry) return refuse(c, 404, 'Livre introuvable.');
  const { least, most } = loanDays(store);
  const days = Number(dueDays);
  if (!Number.isInteger(days) || days < least || days > most) {
    return refuse(c, 400, `Durée entre ${least} et ${most} jours`);
  }
  const code = borrowRefusal(store, entry, member, copyUuid ? String(copyUuid) : '');
  if (code) {
    const reason = code === 'BORROWS_PAUSED' && store.pause.reason;
    return refuse(c, 409, reason || BORROW_REFUSALS[code], { code });
  }
  const copy = chooseCopy(entry, member, copyUuid);
  if (!copy) return refuse(c, 409, 'Vous détenez déjà ce livre.');

  const request = addLoan(store, copy, { borrowerId: member.id, due_days: days });
  announceRequest(store, copy, request);
  const rank = entry.queue.length + 1;
  const isNext = waitingFor(entry, copy) === 0;
  return ok<QueuePlace>(c, {
    queuePosition: isNext ? null : rank,
    estimatedDate: estimatedDate(store, entry, rank),
  });
});

borrowRoutes.get('/mine', (c) => {
  const status = c.req.query('status');
  const own = borrowedBy(c.var.store, c.var.member);
  return okPage(c, status ? own.filter((loan) => loan.status === status) : own);
});

for (const path of ['/requests', '/incoming-requests']) {
  borrowRoutes.get(path, (c) => okPage(c, requestsTo(c.var.store, c.var.member)));
}

borrowRoutes.get('/holdings', (c) => ok(c, holdingsOf(c.var.store, c.var.member)));

const OVER = "Cette demande n'est plus en attente.";

borrowRoutes.patch('/:uuid/cancel', (c) => {
  const { store, member } = c.var;
  const { loan, copy } = loanOf(c);
  if (loan.borrowerId !== member.id || !isAsked(loan)) return refuse(c, 409, OVER);
  giveUpRequest(store, loan, copy);
  return ok(c);
});

borrowRoutes.patch('/:uuid/respond', async (c) => {
  const { store, member } = c.var;
  const { loan, copy } = loanOf(c);
  const isLender = lendersTo(store, loan.borrowerId, copy.place).includes(member);
  if (!isLender || !isAsked(loan)) return refuse(c, 409, OVER);
  const { action, reason } = await readTexts(c, 'action', 'reason');
  if (!respond(store, loan, copy, action, reason)) return refuse(c, 400, 'Réponse inconnue.');
  return ok(c);
});
