import { type Context, Hono } from 'hono';

import type { Reservation as SentReservation } from '../../src/api/borrows';
import { bestCopy } from '../books/bookRecords';
import { catalogue, inCirculation, keptFor } from '../books/catalogue';
import { ok, readBody, refuse, stop } from '../http';
import type { Account } from '../members/members';
import { markSettled } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { convertReservation, reserve } from './addLoan';
import { BORROW_REFUSALS, hasAsked, quotaRefusal } from './borrowRefusal';
import type { Reservation } from './borrows';
import { announceRequest } from './copyChanges';
import { lendersAt } from './lendersAt';
import { settleQueues, tellMember } from './settleQueues';
import { quotedTitle } from './tell';

function reservationsOf(store: Store, member: Account): SentReservation[] {
  const entries = new Map(catalogue(store).map((entry) => [entry.title.uuid, entry]));
  return store.reservations
    .filter(({ memberId }) => memberId === member.id)
    .flatMap(({ uuid, bookUuid, status, copyId, expires_at, created_at }) => {
      const entry = entries.get(bookUuid);
      if (!entry) return [];
      const { title, copies, queue } = entry;
      const copy = copies.find(({ id }) => id === copyId) ?? bestCopy(entry);
      return {
        uuid,
        status,
        title: title.title,
        author: title.author,
        cover_url: title.cover_url,
        owner_name: copy?.keeper.name ?? null,
        queue_position: queue.findIndex((row) => row.uuid === uuid) + 1 || null,
        expires_at,
        created_at,
      };
    })
    .sort((a, b) => b.created_at.localeCompare(a.created_at));
}

const NOT_YOUR_TURN = "Cette réservation n'est plus à confirmer.";

function reservationOf(c: Context<MemberEnv>): Reservation {
  const row = c.var.store.reservations.find(({ uuid }) => uuid === c.req.param('uuid'));
  return row ?? stop(c, 409, 'Réservation introuvable.');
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
  markSettled(c.var.store, /^reservation/, [row.bookUuid], row.memberId);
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

/** The lender of the copy passes over a member who does not come for it. */
reservations.post('/:uuid/skip', (c) => {
  const { store, member } = c.var;
  const row = reservationOf(c);
  const copy = store.copies.find(({ id }) => id === row.copyId);
  if (row.status !== 'confirmed' || !copy) return refuse(c, 409, NOT_YOUR_TURN);
  if (!lendersAt(store, copy.place).includes(member)) {
    return refuse(c, 409, 'Cet exemplaire est gardé par un autre membre.');
  }
  row.status = 'expired';
  const body = `${quotedTitle(store, copy)} n'a pas été retiré. Vous pouvez le demander de nouveau.`;
  tellMember(store, row, 'Votre tour est passé', body);
  settleQueues(store);
  return ok(c, { nextNotified: keptFor(store).has(copy.id) });
});
