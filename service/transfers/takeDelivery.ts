import type { Copy, Place } from '../books/books';
import { moveCopy, runningLoan } from '../lending/copyChanges';
import { lendersAt } from '../lending/lendersAt';
import type { Outcome } from '../lending/takeOver';
import type { Account } from '../members/members';
import { notify } from '../notifications/notify';
import type { Store } from '../store';
import { isOut } from './copiesUnderWay';
import type { CopyTransfer, RelayBatch } from './transfers';

const NOT_YOURS = 'Ce code est destiné à un autre membre.';
const OVER = "Ce code n'est plus valable. Demandez-en un nouveau.";

const refusal = (message: string): Outcome => ({ isDone: false, message });

const counted = (count: number) => `${count} livre${count > 1 ? 's' : ''}`;

export const copiesIn = (store: Store, copyIds: number[]) =>
  copyIds.flatMap((id) => store.copies.find((copy) => copy.id === id) ?? []);

/** Puts the copies at their new place, but for those that were lent or lost meanwhile. */
export function deliver(store: Store, copies: Copy[], to: Place): number {
  const there = copies.filter((copy) => !copy.withdrawal_status && !runningLoan(store, copy));
  there.forEach((copy) => moveCopy(store, copy, to));
  return there.length;
}

function receiveCopies(store: Store, member: Account, transfer: CopyTransfer): Outcome {
  if (!lendersAt(store, transfer.to).includes(member)) return refusal(NOT_YOURS);
  const { length } = transfer.copyIds;
  if (transfer.status !== 'done') {
    if (!isOut(transfer)) return refusal(OVER);
    transfer.status = 'done';
    const moved = deliver(store, copiesIn(store, transfer.copyIds), transfer.to);
    const giver = store.accounts.find(({ id }) => id === transfer.giverId);
    if (giver) {
      notify(store, giver, {
        type: transfer.kind === 'association' ? 'member_batch_receive' : 'transfer_parcel',
        title: 'Livres reçus',
        body: `${member.name} a bien reçu ${counted(moved)}.`,
      });
    }
  }
  // Read again, it only says once more what it did.
  return { isDone: true, transferred: length, message: `${counted(length)} : réception confirmée.` };
}

/** A batch between relay points: the receiver reads the first code, the sender the second. */
function confirmBatch(store: Store, member: Account, batch: RelayBatch, token: string): Outcome {
  const isSending = batch.codes.send?.token === token;
  const scannerAt: Place = { type: 'depot', id: isSending ? batch.toId : batch.fromId };
  if (!lendersAt(store, scannerAt).includes(member)) return refusal(NOT_YOURS);
  const { length } = batch.copyIds;
  const code = isSending ? batch.codes.send : batch.codes.receive;
  const isOver = !code || Date.parse(code.expires_at) <= Date.now();
  if (batch.status === (isSending ? 'pending' : 'accepted')) {
    if (isOver) return refusal(OVER);
    if (isSending) batch.status = 'accepted';
    else {
      Object.assign(batch, { status: 'completed', completed_at: new Date().toISOString() });
      deliver(store, copiesIn(store, batch.copyIds), { type: 'depot', id: batch.toId });
    }
    const otherAt: Place = { type: 'depot', id: isSending ? batch.fromId : batch.toId };
    lendersAt(store, otherAt).forEach((other) =>
      notify(store, other, {
        type: 'batch_receive',
        title: isSending ? 'Lot en route' : 'Lot reçu',
        body: `${member.name} a confirmé un lot de ${counted(length)}.`,
      }),
    );
  } else if (!['accepted', 'completed'].includes(batch.status)) return refusal(OVER);
  return {
    isDone: true,
    transferred: length,
    message: isSending ? "L'envoi du lot est confirmé." : 'La réception du lot est confirmée.',
  };
}

/** What comes of a scanned or typed code, when it is one of a transfer. */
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
