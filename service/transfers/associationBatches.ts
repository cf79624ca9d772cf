import { Hono } from 'hono';

import type { ActiveRelays, EligibleOrgBook, MemberBatchDetail } from '../../src/api/transfers';
import type { Copy, Title } from '../books/books';
import { catalogue, copiesAt, keptCopies } from '../books/catalogue';
import { lendersAt } from '../borrows/lendersAt';
import { addCopies } from '../cataloguing/addTitle';
import { logAction } from '../configuration/adminLog';
import { ok, readBody, refuse, rowInPath } from '../http';
import { notify } from '../notifications/notify';
import { adminsOnly, type MemberEnv } from '../signedIn';
import type { Store } from '../store';
import { knownTransfer, startTransfer, transferOf } from './copiesUnderWay';
import { receiverNamed } from './passingOn';
import type { CopyTransfer } from './transfers';

const freeAtOffice = (store: Store) =>
  copiesAt(keptCopies(store), { type: 'unknown' }).filter(
    ({ id, isFree }) => isFree && !transferOf(store, id),
  );

/** Old titles without a copy in the tables. Each stands for one book at the head office. */
const withoutCopy = (store: Store): Title[] =>
  catalogue(store)
    .filter(({ copies }) => copies.length === 0)
    .map(({ title }) => title);

const batchRecord = (store: Store, batch: CopyTransfer): MemberBatchDetail => ({
  uuid: batch.uuid,
  itemCount: batch.copyIds.length,
  toMemberName: lendersAt(store, batch.to)
    .map(({ name }) => name)
    .join(', '),
  qrToken: batch.token,
  qrExpiresAt: batch.expires_at,
});

export const associationBatches = new Hono<MemberEnv>();
associationBatches.use(adminsOnly);

associationBatches.get('/eligible-org-books', (c) => {
  const { store } = c.var;
  const copies = freeAtOffice(store).map(({ uuid, title, condition_state }) => ({
    copyUuid: uuid,
    bookUuid: title.uuid,
    title: title.title,
    author: title.author ?? '',
    conditionState: condition_state,
    source: 'copy',
    coverUrl: title.cover_url,
  }));
  const titles = withoutCopy(store).map((title) => ({
    bookUuid: title.uuid,
    title: title.title,
    author: title.author ?? '',
    source: 'legacy_book',
    coverUrl: title.cover_url,
  }));
  const rows = [...copies, ...titles].sort((a, b) => a.title.localeCompare(b.title, 'fr'));
  const all = copiesAt(keptCopies(store), { type: 'unknown' });
  const diagnostic = rows.length === 0 && {
    message: 'Tous les exemplaires du siège sont empruntés, réservés ou déjà dans un lot.',
    stats: {
      'Exemplaires au siège': all.length,
      'Dans un lot': all.filter(({ id }) => transferOf(store, id)).length,
    },
    hint: "Un lot que personne ne reçoit libère ses exemplaires au bout d'une semaine.",
  };
  return ok<EligibleOrgBook[]>(c, rows, diagnostic ? { diagnostic } : {});
});

associationBatches.get('/active-relays', (c) => {
  const { store } = c.var;
  const copies = keptCopies(store);
  const points = store.relayPoints.filter(
    ({ is_active: isActive, member_id: id }) => isActive && id,
  );
  const members = store.accounts.filter(
    ({ is_relay_member: isRelay, status, id }) =>
      isRelay && status === 'active' && id !== c.var.member.id,
  );
  return ok<ActiveRelays>(c, {
    depots: points.map(({ id, name, city, address }) => ({
      id,
      name,
      city,
      address,
      bookCount: copiesAt(copies, { type: 'depot', id }).length,
    })),
    members: members.map(({ id, uuid, name, city, avatar_url, relay_depot_id: pointId }) => ({
      id,
      uuid,
      name,
      city,
      avatarUrl: avatar_url,
      relayDepotName: store.relayPoints.find((point) => point.id === pointId)?.name,
    })),
  });
});

associationBatches.post('/create-org-batch', async (c) => {
  const { store, member } = c.var;
  const { items, toType, toId } = await readBody(c);
  const to = toType === 'org' ? undefined : receiverNamed(store, toType, toId);
  if (!to || to.type === 'unknown') return refuse(c, 400, 'Choisissez un destinataire.');
  const wanted = (Array.isArray(items) ? items : []) as { copyUuid?: string; bookUuid?: string }[];
  const copiesNamed = () =>
    wanted.flatMap(
      ({ copyUuid, bookUuid }) =>
        store.copies.find((copy) =>
          copyUuid ? copy.uuid === copyUuid : copy.bookUuid === bookUuid,
        ) ?? [],
    );
  const asBatch = (copies: Copy[]) => ({
    kind: 'association' as const,
    giverId: member.id,
    copyIds: copies.map(({ id }) => id),
    to,
  });
  const known = knownTransfer(store, asBatch(copiesNamed()));
  if (known) return ok(c, batchRecord(store, known));

  const free = freeAtOffice(store);
  const titles = withoutCopy(store);
  const isThere = wanted.every(({ copyUuid, bookUuid }) =>
    copyUuid
      ? free.some(({ uuid }) => uuid === copyUuid)
      : titles.some(({ uuid }) => uuid === bookUuid),
  );
  if (wanted.length === 0 || !isThere) {
    return refuse(c, 409, "Un des exemplaires choisis n'est plus disponible. Actualisez la liste.");
  }
  for (const { copyUuid, bookUuid } of wanted) {
    const title = titles.find(({ uuid }) => uuid === bookUuid);
    if (!copyUuid && title) addCopies(store, title, { type: 'unknown' }, 'Bon état');
  }
  const batch = startTransfer(store, asBatch(copiesNamed()));
  lendersAt(store, to).forEach((receiver) =>
    notify(store, receiver, {
      type: 'member_batch_receive',
      title: 'Livres à recevoir',
      body: `${member.name} vous remet ${batch.copyIds.length} livre(s). Touchez « Valider » dans « Mes livres » et scannez le code.`,
    }),
  );
  const record = batchRecord(store, batch);
  logAction(c, 'transfer_batch', record.toMemberName);
  return ok(c, record);
});

associationBatches.get('/mine', (c) => {
  const { store, member } = c.var;
  const own = store.copyTransfers.filter(
    ({ kind, giverId }) => kind === 'association' && giverId === member.id,
  );
  return ok<MemberBatchDetail[]>(
    c,
    own.map((batch) => batchRecord(store, batch)),
  );
});

associationBatches.delete('/:uuid', (c) => {
  const batches = c.var.store.copyTransfers.filter(({ kind }) => kind === 'association');
  const batch = rowInPath(c, batches, 'uuid', 'Lot introuvable.');
  if (batch.status === 'done') return refuse(c, 409, 'Ce lot a déjà été reçu.');
  if (batch.status === 'cancelled') return refuse(c, 409, 'Ce lot a déjà été annulé.');
  logAction(c, 'cancel_batch', batchRecord(c.var.store, batch).toMemberName);
  batch.status = 'cancelled';
  lendersAt(c.var.store, batch.to).forEach((receiver) =>
    notify(c.var.store, receiver, {
      type: 'member_batch_receive',
      title: 'Lot annulé',
      body: `${c.var.member.name} ne vous remettra pas les ${batch.copyIds.length} livre(s) annoncés.`,
    }),
  );
  return ok(c, undefined, { message: 'Lot annulé.' });
});
