import { randomBytes, randomUUID } from 'node:crypto';
import { Hono } from 'hono';

import type { QrPayload } from '../../src/api/handovers';
import type { BatchType, DepotTransferBatch } from '../../src/api/transfers';
import { counted } from '../../src/utils/counted';
import { DAY, HOUR } from '../../src/utils/durations';
import { copiesAt, keptCopies } from '../books/catalogue';
import { settingOf } from '../configuration/settings';
import { ok, readBody, refuse, rowInPath, textOrNull } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { promisedCopies } from './promisedCopies';
import {
  checkManager,
  destinationOf,
  pointById,
  relayPointOf,
  tellRelayPoint,
} from './relayPointOf';
import { copiesIn } from './takeDelivery';
import type { RelayBatch } from './transfers';

const CODE_HOURS = 7 * 24;

const TYPES: BatchType[] = ['urbain', 'regional', 'interregional', 'national'];
const isType = (type: unknown): type is BatchType => TYPES.includes(type as BatchType);

const isPast = (time: string, grace = 0) => Date.parse(time) + grace <= Date.now();

export const titlesIn = (store: Store, copyIds: number[]) =>
  copiesIn(store, copyIds).map(
    ({ bookUuid }) => store.titles.find(({ uuid }) => uuid === bookUuid)?.title ?? '',
  );

/**
 * A batch that nobody has confirmed ends one day after its deadline. One that has left does not: its relay points are
 * reminded every week, since nobody can borrow the books until their arrival is confirmed.
 */
export function followBatches(store: Store): void {
  const tellBoth = ({ fromId, toId, copyIds }: RelayBatch, title: string, news: string) => {
    const body = `Le lot de ${counted(copyIds.length, 'livre')} ${news}`;
    [fromId, toId].forEach((id) => tellRelayPoint(store, id, title, body));
  };
  for (const batch of store.relayBatches) {
    const { status, reminded_at: last } = batch;
    if (!isPast(batch.expires_at, DAY)) continue;
    if (status === 'pending') {
      batch.status = 'expired';
      const news = "n'a pas été confirmé à temps : il reste à son relais de départ.";
      tellBoth(batch, 'Lot expiré', news);
    } else if (status === 'accepted' && (!last || isPast(last, 7 * DAY))) {
      batch.reminded_at = new Date().toISOString();
      const news = 'est en route, et son arrivée reste à confirmer avec le QR de réception.';
      tellBoth(batch, 'Lot à confirmer', news);
    }
  }
}

export const relayBatches = new Hono<MemberEnv>();

relayBatches.get('/depots/:id/batch-transfers', membersOnly, (c) => {
  const { store } = c.var;
  const point = relayPointOf(c);
  const nameOf = (id: number) => pointById(c, id)?.name ?? '';
  const rows = store.relayBatches.filter(({ fromId, toId }) => [fromId, toId].includes(point.id));
  return ok<DepotTransferBatch[]>(
    c,
    rows.map((batch) => {
      const { codes: _, reminded_at: __, copyIds, fromId, toId, ...row } = batch;
      return {
        ...row,
        to_depot_id: toId,
        from_depot_name: nameOf(fromId),
        to_depot_name: nameOf(toId),
        item_count: copyIds.length,
        book_titles: titlesIn(store, copyIds),
      };
    }),
  );
});

relayBatches.post('/depots/:id/batch-transfers', membersOnly, async (c) => {
  const { store, member } = c.var;
  const from = relayPointOf(c);
  const { copyUuids, toDepotId, transferType, note } = await readBody(c);
  const to = destinationOf(c, from, toDepotId);
  if (!isType(transferType)) return refuse(c, 400, 'Choisissez un type de transfert.');
  const named = Array.isArray(copyUuids) ? copyUuids : [];
  const promised = promisedCopies(store);
  const copies = copiesAt(keptCopies(store), { type: 'depot', id: from.id }).filter(
    ({ id, uuid, isFree }) => named.includes(uuid) && isFree && !promised.has(id),
  );
  if (copies.length === 0 || copies.length < named.length) {
    return refuse(c, 409, "Un des livres choisis n'est plus disponible dans votre dépôt.");
  }
  const days = settingOf(store, `transfer_delay_${transferType}`);
  store.relayBatches.push({
    uuid: randomUUID(),
    copyIds: copies.map(({ id }) => id),
    fromId: from.id,
    toId: to.id,
    status: 'pending',
    transfer_type: transferType,
    initiator_note: textOrNull(note),
    receiver_note: null,
    created_at: new Date().toISOString(),
    expires_at: new Date(Date.now() + days * DAY).toISOString(),
    completed_at: null,
    codes: {},
  });
  const news = `${member.name} prépare un lot de ${copies.length} livre(s) pour ${to.name}.`;
  tellRelayPoint(store, to.id, 'Lot à recevoir', news);
  return ok(c, undefined, { message: `Lot créé pour ${to.name}.` });
});

relayBatches.delete('/depots/batch-transfers/:uuid', membersOnly, (c) => {
  const { store, member } = c.var;
  const batch = rowInPath(c, store.relayBatches, 'uuid', 'Lot introuvable.');
  checkManager(c, pointById(c, batch.fromId));
  if (batch.status !== 'pending') return refuse(c, 409, 'Ce lot ne peut plus être annulé.');
  batch.status = 'cancelled';
  const news = `${member.name} a annulé un lot de ${batch.copyIds.length} livre(s).`;
  tellRelayPoint(store, batch.toId, 'Lot annulé', news);
  return ok(c, undefined, { message: 'Lot annulé.' });
});

/** The sender shows one code, the receiver another. Each stays the same while valid: it may have gone out by message. */
relayBatches.post('/qr/batches/:uuid/:phase{send|receive}', membersOnly, (c) => {
  const { store } = c.var;
  const batch = rowInPath(c, store.relayBatches, 'uuid', 'Lot introuvable.');
  const phase = c.req.param('phase') as 'send' | 'receive';
  const [from, to] = [pointById(c, batch.fromId), pointById(c, batch.toId)];
  checkManager(c, phase === 'send' ? from : to);
  const isDue =
    phase === 'send'
      ? batch.status === 'pending' && !isPast(batch.expires_at)
      : batch.status === 'accepted';
  if (!isDue) return refuse(c, 409, "Ce lot n'attend pas ce code.");
  const known = batch.codes[phase];
  const end = Date.now() + CODE_HOURS * HOUR;
  const code =
    known && !isPast(known.expires_at)
      ? known
      : {
          token: randomBytes(18).toString('base64url'),
          expires_at: new Date(
            phase === 'send' ? Math.min(end, Date.parse(batch.expires_at)) : end,
          ).toISOString(),
        };
  batch.codes[phase] = code;
  return ok<QrPayload>(c, {
    token: code.token,
    expiresAt: code.expires_at,
    fromDepot: from?.name,
    toDepot: to?.name,
    itemCount: batch.copyIds.length,
  });
});
