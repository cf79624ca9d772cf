import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';

import type { DepotTransfer } from '../../src/api/transfers';
import { copiesAt, keptCopies } from '../books/catalogue';
import { ok, readBody, refuse, textOrNull } from '../http';
import { moveCopy } from '../lending/copyChanges';
import { lendersAt } from '../lending/lendersAt';
import { notify } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import { promisedCopies } from './copiesUnderWay';
import { checkManager, destinationOf, pointById, relayPointOf } from './relayPointOf';
import { copiesIn, copiesLeft, isAt } from './takeDelivery';

/** One book offered by a relay point to another, which takes it or not. */
export const relayTransfers = new Hono<MemberEnv>();

relayTransfers.get('/:id/transfers', membersOnly, (c) => {
  const { store } = c.var;
  const point = relayPointOf(c);
  const nameOf = (id: number) => pointById(c, id)?.name ?? '';
  const rows = store.relayTransfers.filter(({ fromId, toId }) => [fromId, toId].includes(point.id));
  return ok<DepotTransfer[]>(
    c,
    rows.map(({ copyId, fromId, toId, ...row }) => {
      const [copy] = copiesIn(store, [copyId]);
      const title = store.titles.find(({ uuid }) => uuid === copy?.bookUuid);
      return {
        ...row,
        to_depot_id: toId,
        from_depot_name: nameOf(fromId),
        to_depot_name: nameOf(toId),
        book_title: title?.title ?? '',
        author: title?.author ?? '',
      };
    }),
  );
});

relayTransfers.post('/:id/transfers', membersOnly, async (c) => {
  const { store, member } = c.var;
  const from = relayPointOf(c);
  const { bookUuid, toDepotId, note } = await readBody(c);
  const to = destinationOf(c, from, toDepotId);
  const promised = promisedCopies(store);
  const copy = copiesAt(keptCopies(store), { type: 'depot', id: from.id }).find(
    ({ id, title, isFree }) => title.uuid === bookUuid && isFree && !promised.has(id),
  );
  if (!copy) return refuse(c, 409, "Ce livre n'est plus disponible dans votre dépôt.");
  store.relayTransfers.push({
    uuid: randomUUID(),
    copyId: copy.id,
    fromId: from.id,
    toId: to.id,
    status: 'pending',
    initiator_note: textOrNull(note),
    created_at: new Date().toISOString(),
  });
  lendersAt(store, { type: 'depot', id: to.id }).forEach((receiver) =>
    notify(store, receiver, {
      type: 'batch_receive',
      title: 'Transfert proposé',
      body: `${member.name} vous propose « ${copy.title.title} ».`,
    }),
  );
  return ok(c, undefined, { message: `Transfert proposé à ${to.name}.` });
});

relayTransfers.patch('/transfers/:uuid/respond', membersOnly, async (c) => {
  const { store } = c.var;
  const row = store.relayTransfers.find(({ uuid }) => uuid === c.req.param('uuid'));
  if (!row) return refuse(c, 404, 'Transfert introuvable.');
  checkManager(c, pointById(c, row.toId));
  const { action } = await readBody(c);
  if (action !== 'accept' && action !== 'reject') return refuse(c, 400, 'Réponse inconnue.');
  if (row.status !== 'pending') return refuse(c, 409, "Ce transfert n'est plus en attente.");
  if (action === 'reject') {
    row.status = 'rejected';
    return ok(c, undefined, { message: 'Transfert refusé.' });
  }
  const [copy] = copiesLeft(store, [row.copyId], isAt(row.fromId));
  if (!copy) {
    row.status = 'cancelled';
    return refuse(c, 409, "Ce livre n'est plus disponible.");
  }
  row.status = 'accepted';
  moveCopy(store, copy, { type: 'depot', id: row.toId });
  return ok(c, undefined, { message: 'Transfert accepté.' });
});
