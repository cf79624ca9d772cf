import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';

import type { QueuePlace } from '../../src/api/borrows';
import { estimatedDate } from '../bookQueue';
import { kilometresTo } from '../bookRecords';
import { type CatalogueEntry, type KeptCopy, catalogue } from '../catalogue';
import { ok, okPage, readBody, refuse } from '../http';
import { BORROW_REFUSALS, borrowRefusal } from '../lending/borrowRefusal';
import { announceRequest } from '../lending/copyChanges';
import { requestsTo } from '../lending/requestsTo';
import { type MemberEnv, membersOnly } from '../signedIn';
import { newId, pinnedPosition } from '../store';
import type { Account, Loan } from '../tables';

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

export const borrows = new Hono<MemberEnv>();
borrows.use(membersOnly);

borrows.post('/', async (c) => {
  const { store, member } = c.var;
  const { bookUuid, dueDays, copyUuid } = await readBody(c);
  const entry = catalogue(store).find(({ title }) => title.uuid === bookUuid);
  if (!entry) return refuse(c, 404, 'Livre introuvable.');
  const { borrow_duration_min: least = 3, borrow_duration_max: most = 30 } = member;
  const days = Number(dueDays);
  if (!Number.isInteger(days) || days < least || days > most) {
    return refuse(c, 400, `Durée entre ${least} et ${most} jours`);
  }
  const code = borrowRefusal(store, entry, member, copyUuid ? String(copyUuid) : '');
  if (code) return refuse(c, 409, BORROW_REFUSALS[code], { code });
  const copy = chooseCopy(entry, member, copyUuid);
  if (!copy) return refuse(c, 409, 'Vous détenez déjà ce livre.');

  const request: Loan = {
    id: newId(store),
    uuid: randomUUID(),
    copyId: copy.id,
    borrowerId: member.id,
    status: 'pending',
    is_retroactive: false,
    created_at: new Date().toISOString(),
    due_days: days,
    due_date: null,
    returned_at: null,
  };
  store.loans.push(request);
  announceRequest(store, copy, request);
  const rank = entry.queue.length + 1;
  // No rank for whoever is the next to get a copy that is there.
  const isNext = rank <= entry.free.length && waitingFor(entry, copy) === 0;
  return ok<QueuePlace>(c, {
    queuePosition: isNext ? null : rank,
    estimatedDate: estimatedDate(entry, rank),
  });
});

borrows.get('/requests', (c) => okPage(c, requestsTo(c.var.store, c.var.member)));
