import { type Context, Hono } from 'hono';
import { HTTPException } from 'hono/http-exception';

import { catalogue, inCirculation } from '../catalogue';
import { ok, readBody, refuse } from '../http';
import { BORROW_REFUSALS, hasAsked, quotaRefusal } from '../lending/borrowRefusal';
import { announceRequest } from '../lending/copyChanges';
import { lendersAt } from '../lending/lendersAt';
import { convertReservation } from '../lending/addLoan';
import { reservationsOf } from '../lending/reservationRecords';
import { reserve } from '../lending/reserve';
import { settleQueues } from '../lending/settleQueues';
import { quotedTitle, tell } from '../lending/tell';
import { type MemberEnv, membersOnly } from '../signedIn';
import { accountById } from '../store';
import type { Reservation } from '../tables';

const NOT_YOUR_TURN = "Cette réservation n'est plus à confirmer.";

/** The reservation that the path names; ends the request when there is none. */
function reservationOf(c: Context<MemberEnv>): Reservation {
  const row = c.var.store.reservations.find(({ uuid }) => uuid === c.req.param('uuid'));
  if (!row) throw new HTTPException(409, { res: refuse(c, 409, 'Réservation introuvable.') });
  return row;
}

export const reservations = new Hono<MemberEnv>();
reservations.use(membersOnly);

reservations.get('/mine', (c) => ok(c, reservationsOf(c.var.store, c.var.member)));

reservations.post('/', async (c) => {
  const { store, member } = c.var;
  const { bookUuid } = await readBody(c);
  const entry = catalogue(store).find(({ title }) => title.uuid === bookUuid);
  if (!entry) return refuse(c, 404, 'Livre introuvable.');
  if (hasAsked(entry, member)) {
    return refuse(c, 409, BORROW_REFUSALS.ALREADY_REQUESTED, { code: 'ALREADY_REQUESTED' });
  }
  if (entry.free.length > 0) {
    return refuse(c, 409, "Un exemplaire vient de se libérer : demandez l'emprunt.");
  }
  if (inCirculation(entry.copies).some(({ keeper }) => keeper.uuid === member.uuid)) {
    return refuse(c, 409, 'Vous détenez déjà ce livre.');
  }
  reserve(store, member, entry.title);
  return ok(c);
});

reservations.patch('/:uuid/cancel', (c) => {
  const row = reservationOf(c);
  const isOpen = row.status === 'waiting' || row.status === 'confirmed';
  if (row.memberId !== c.var.member.id || !isOpen) {
    return refuse(c, 409, "Cette réservation n'est plus en cours.");
  }
  row.status = 'cancelled';
  return ok(c);
});

reservations.patch('/:uuid/confirm', (c) => {
  const { store, member } = c.var;
  const row = reservationOf(c);
  const copy = store.copies.find(({ id }) => id === row.copyId);
  if (row.memberId !== member.id || row.status !== 'confirmed' || !copy) {
    return refuse(c, 409, NOT_YOUR_TURN);
  }
  const code = quotaRefusal(store, member);
  if (code) return refuse(c, 409, BORROW_REFUSALS[code], { code });
  announceRequest(store, copy, convertReservation(store, row, copy));
  return ok(c);
});

/** Whoever keeps the copy passes over a member who does not come. */
reservations.post('/:uuid/skip', (c) => {
  const { store, member } = c.var;
  const row = reservationOf(c);
  const copy = store.copies.find(({ id }) => id === row.copyId);
  if (row.status !== 'confirmed' || !copy) return refuse(c, 409, NOT_YOUR_TURN);
  if (!lendersAt(store, copy.place).includes(member)) {
    return refuse(c, 409, 'Cet exemplaire est gardé par un autre membre.');
  }
  row.status = 'expired';
  tell(store, [accountById(store, row.memberId)], copy, {
    type: 'reservation',
    title: 'Votre tour est passé',
    body: `${quotedTitle(store, copy)} n'a pas été retiré. Vous pouvez rejoindre la file.`,
  });
  settleQueues(store);
  const isKept = store.reservations.some(
    ({ status, copyId }) => status === 'confirmed' && copyId === copy.id,
  );
  return ok(c, { nextNotified: isKept });
});
