import { randomUUID } from 'node:crypto';
import { Hono } from 'hono';

import type { DepotTransfer } from '../../src/api/transfers';
import { copiesAt, keptCopies } from '../books/catalogue';
import { ok, readBody, refuse, rowInPath, textOrNull } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import { promisedCopies } from './promisedCopies';
import { titlesIn } from './relayBatches';
import {
  checkManager,
  destinationOf,
  pointById,
  relayPointOf,
  tellRelayPoint,
} from './relayPointOf';
import { bringTo, copiesIn, copiesLeft, isAt } from './takeDelivery';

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
  const news = `${member.name} vous propose « ${copy.title.title} ».`;
  tellRelayPoint(store, to.id, 'Transfert proposé', news);
  return ok(c, undefined, { message: `Transfert proposé à ${to.name}.` });
});

relayTransfers.patch('/transfers/:uuid/respond', membersOnly, async (c) => {
  const { store, member } = c.var;
  const row = rowInPath(c, store.relayTransfers, 'uuid', 'Transfert introuvable.');
  checkManager(c, pointById(c, row.toId));
  const { action, note } = await readBody(c);
  if (action !== 'accept' && action !== 'reject') return refuse(c, 400, 'Réponse inconnue.');
  if (row.status !== 'pending') return refuse(c, 409, "Ce transfert n'est plus en attente.");
  const settle = (status: 'accepted' | 'rejected', did: string) => {
    row.status = status;
    const [title] = titlesIn(store, [row.copyId]);
    const news = [`${member.name} a ${did} « ${title} ».`, textOrNull(note)];
    tellRelayPoint(store, row.fromId, `Transfert ${did}`, news.filter(Boolean).join(' '));
    return ok(c, undefined, { message: `Transfert ${did}.` });
  };
  if (action === 'reject') return settle('rejected', 'refusé');
  const [copy] = copiesLeft(store, [row.copyId], isAt(row.fromId));
  if (!copy) {
    row.status = 'cancelled';
    return refuse(c, 409, "Ce livre n'est plus disponible.");
  }
  bringTo(store, [copy], { type: 'depot', id: row.toId });
  return settle('accepted', 'accepté');
});
