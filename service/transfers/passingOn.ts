import { type Context, Hono } from 'hono';

import type { QrPayload } from '../../src/api/handovers';
import { counted } from '../../src/utils/counted';
import type { Copy, Place } from '../books/books';
import { placeNamed, runningLoan } from '../borrows/copyChanges';
import { lendersAt } from '../borrows/lendersAt';
import { ok, readBody, stop } from '../http';
import { accountById } from '../members/accounts';
import type { Account } from '../members/members';
import { notify } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { batchedCopies, knownTransfer, startTransfer, transferOf } from './copiesUnderWay';
import { titlesIn } from './relayBatches';
import type { CopyTransfer } from './transfers';

type C = Context<MemberEnv>;

const MOST_COPIES = 20;

export function receiverNamed(store: Store, type: unknown, id: unknown): Place | undefined {
  if (type === 'org') return { type: 'unknown' };
  return placeNamed(store, type, id, id);
}

/** The copies that the request names. Ends the request when the member cannot pass them on. */
function ownCopies(c: C, uuids: unknown): Copy[] {
  const { store, member } = c.var;
  const named = Array.isArray(uuids) ? [...new Set(uuids)] : [];
  const copies = named.flatMap((uuid) => store.copies.find((copy) => copy.uuid === uuid) ?? []);
  if (copies.length === 0 || copies.length < named.length) stop(c, 409, 'Exemplaire introuvable.');
  if (copies.length > MOST_COPIES) stop(c, 409, `Maximum ${MOST_COPIES} livres par transfert.`);
  if (copies.some(({ place }) => !lendersAt(store, place).includes(member))) {
    stop(c, 409, "Un des exemplaires n'est pas chez vous : seul son détenteur peut le transférer.");
  }
  if (copies.some((copy) => copy.withdrawal_status)) {
    stop(c, 409, 'Un des exemplaires est déjà retiré.', { code: 'COPY_WITHDRAWN' });
  }
  const batched = batchedCopies(store);
  const [title] = titlesIn(
    store,
    copies.map(({ id }) => id).filter((id) => batched.has(id)),
  );
  if (title) stop(c, 409, `« ${title} » fait déjà partie d'un lot pour un autre relais.`);
  return copies;
}

async function begin(c: C, kindOf: (body: Record<string, unknown>) => CopyTransfer['kind']) {
  const { store, member } = c.var;
  const body = await readBody(c);
  const kind = kindOf(body);
  const to = receiverNamed(store, body.toType, body.toId);
  if (!to) return stop(c, 409, "Ce récepteur n'est pas disponible : choisissez-en un autre.");
  if (to.type === 'member' && to.id === member.id) stop(c, 409, 'Ces livres sont déjà chez vous.');
  const copies = ownCopies(c, body.copyUuids);
  const wanted = { kind, giverId: member.id, copyIds: copies.map(({ id }) => id), to };
  const known = knownTransfer(store, wanted);
  if (known) return { transfer: known, copies, isNew: false };

  const others = copies.flatMap(({ id }) => transferOf(store, id) ?? []);
  // A code to show can be replaced by a new one. The code of a parcel cannot: it may be in the post.
  const sent = others.find((other) => other.kind !== 'handover');
  if (sent) {
    const [title] = titlesIn(
      store,
      wanted.copyIds.filter((id) => sent.copyIds.includes(id)),
    );
    stop(
      c,
      409,
      `« ${title} » est déjà dans un colis : son récepteur doit d'abord valider le code reçu.`,
    );
  }
  const isLent = (copy: Copy) => !!runningLoan(store, copy);
  if (copies.some(isLent))
    stop(c, 409, 'Un des exemplaires est emprunté.', { code: 'COPY_IN_MOVEMENT' });
  others.forEach((other) => (other.status = 'cancelled'));
  return { transfer: startTransfer(store, wanted), copies, isNew: true };
}

function tellReceivers(store: Store, giver: Account, { to, copyIds }: CopyTransfer): void {
  const books = counted(copyIds.length, 'livre');
  lendersAt(store, to).forEach((receiver) =>
    notify(store, receiver, {
      type: 'transfer_parcel',
      title: 'Colis en route',
      body: `${giver.name} vous envoie ${books}. Validez le code reçu à l'arrivée du colis.`,
    }),
  );
}

/** Members pass on the copies that they hold, with a code that the receiver scans or types in. */
export const passingOn = new Hono<MemberEnv>();

passingOn.post('/handover', membersOnly, async (c) => {
  const { store } = c.var;
  const { transfer, copies } = await begin(c, () => 'handover');
  const receiver = transfer.to.type === 'member' && accountById(store, transfer.to.id);
  const [only, ...others] = copies;
  const title = store.titles.find(({ uuid }) => uuid === only?.bookUuid)?.title;
  return ok<QrPayload>(c, {
    token: transfer.token,
    expiresAt: transfer.expires_at,
    instruction: `Montrez ce QR ${receiver ? `à ${receiver.name}` : 'au récepteur'} pour confirmer le transfert.`,
    ...(others.length === 0 && { bookTitle: title }),
  });
});

passingOn.post('/parcel', membersOnly, async (c) => {
  const { transfer, isNew } = await begin(c, ({ transferType }) =>
    transferType === 'national' ? 'national' : 'regional',
  );
  if (isNew) tellReceivers(c.var.store, c.var.member, transfer);
  return ok(c, { transfer_code: transfer.token, expires_at: transfer.expires_at });
});
