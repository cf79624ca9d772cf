import { counted } from '../../src/utils/counted';
import type { Copy, Place } from '../books/books';
import { moveCopy, runningLoan } from '../borrows/copyChanges';
import { tellNext } from '../borrows/endRequest';
import { lendersAt } from '../borrows/lendersAt';
import type { Outcome } from '../borrows/takeOver';
import type { Account } from '../members/members';
import { notify } from '../notifications/notify';
import type { Store } from '../store';
import { isOut } from './copiesUnderWay';
import { tellRelayPoint } from './relayPointOf';
import type { CopyTransfer, RelayBatch } from './transfers';

const NOT_YOURS = 'Ce code est destiné à un autre membre.';
const OVER = "Ce code n'est plus valable. Demandez-en un nouveau.";

const refusal = (message: string): Outcome => ({ isDone: false, message });

function callOff(transfer: CopyTransfer | RelayBatch): Outcome {
  transfer.status = 'cancelled';
  return refusal('Ces livres ne sont plus disponibles : le transfert est annulé.');
}

export const copiesIn = (store: Store, copyIds: number[]) =>
  copyIds.flatMap((id) => store.copies.find((copy) => copy.id === id) ?? []);

/** The copies of a transfer, without those that were lent, lost or moved since it began. */
export const copiesLeft = (store: Store, copyIds: number[], isThere: (place: Place) => boolean) =>
  copiesIn(store, copyIds).filter(
    (copy) => !copy.withdrawal_status && !runningLoan(store, copy) && isThere(copy.place),
  );

export const isAt = (pointId: number) => (place: Place) =>
  place.type === 'depot' && place.id === pointId;

/** Members who were told to fetch a copy at its old place hear of the new one. */
export function bringTo(store: Store, copies: Copy[], to: Place): void {
  copies.forEach((copy) => moveCopy(store, copy, to));
  copies.forEach((copy) => tellNext(store, copy));
}

const idsOf = (copies: Copy[]) => copies.map(({ id }) => id);

function receiveCopies(store: Store, member: Account, transfer: CopyTransfer): Outcome {
  if (!lendersAt(store, transfer.to).includes(member)) return refusal(NOT_YOURS);
  if (!isOut(transfer)) return refusal(OVER);
  const giver = store.accounts.find(({ id }) => id === transfer.giverId);
  const copies = copiesLeft(
    store,
    transfer.copyIds,
    (place) => !!giver && lendersAt(store, place).includes(giver),
  );
  if (copies.length === 0) return callOff(transfer);
  Object.assign(transfer, { status: 'done', copyIds: idsOf(copies) });
  bringTo(store, copies, transfer.to);
  const received = counted(copies.length, 'livre');
  if (giver) {
    notify(store, giver, {
      type: transfer.kind === 'association' ? 'member_batch_receive' : 'transfer_parcel',
      title: 'Livres reçus',
      body: `${member.name} a bien reçu ${received}.`,
    });
  }
  return {
    isDone: true,
    transferred: copies.length,
    message: `${received} : réception confirmée.`,
  };
}

/** The receiver scans the sender's code when the batch leaves, the sender scans the receiver's when it has arrived. */
function confirmBatch(store: Store, member: Account, batch: RelayBatch, token: string): Outcome {
  const isSending = batch.codes.send?.token === token;
  const scannerAt: Place = { type: 'depot', id: isSending ? batch.toId : batch.fromId };
  if (!lendersAt(store, scannerAt).includes(member)) return refusal(NOT_YOURS);
  const code = isSending ? batch.codes.send : batch.codes.receive;
  const isExpired = !code || Date.parse(code.expires_at) <= Date.now();
  const isDue = batch.status === (isSending ? 'pending' : 'accepted');
  if (isExpired || !isDue) return refusal(OVER);
  const copies = copiesLeft(store, batch.copyIds, isAt(batch.fromId));
  if (copies.length === 0) return callOff(batch);
  batch.copyIds = idsOf(copies);
  if (isSending) batch.status = 'accepted';
  else {
    Object.assign(batch, { status: 'completed', completed_at: new Date().toISOString() });
    bringTo(store, copies, { type: 'depot', id: batch.toId });
  }
  tellRelayPoint(
    store,
    isSending ? batch.fromId : batch.toId,
    isSending ? 'Lot en route' : 'Lot reçu',
    `${member.name} a confirmé un lot de ${counted(copies.length, 'livre')}.`,
  );
  return {
    isDone: true,
    transferred: isSending ? 0 : batch.copyIds.length,
    message: isSending
      ? "L'envoi du lot est confirmé. Quand les livres sont arrivés, montrez le QR de réception : le lot est sous « Historique » dans vos transferts."
      : 'La réception du lot est confirmée.',
  };
}

/** Null when the scanned or typed code is not that of a transfer. */
export function takeDelivery(store: Store, member: Account, typed: string): Outcome | null {
  const token = typed.trim();
  const transfer = store.copyTransfers.find(
    (each) => each.token === token || each.token === token.toUpperCase(),
  );
  if (transfer) return receiveCopies(store, member, transfer);
  const batch = store.relayBatches.find(({ codes: { send, receive } }) =>
    [send?.token, receive?.token].includes(token),
  );
  return batch ? confirmBatch(store, member, batch, token) : null;
}
