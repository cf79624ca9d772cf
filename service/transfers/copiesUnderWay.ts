import { randomBytes, randomInt, randomUUID } from 'node:crypto';

import type { Place } from '../books/books';
import type { Store } from '../store';
import type { CopyTransfer, RelayBatch } from './transfers';

const HOUR = 3600 * 1000;
/** Without letters and digits that are mistaken for one another. */
const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

const HOURS: Record<CopyTransfer['kind'], number> = {
  handover: 24,
  regional: 7 * 24,
  national: 30 * 24,
  association: 7 * 24,
};

export const isOut = ({ status, expires_at }: CopyTransfer) =>
  status === 'open' && Date.parse(expires_at) > Date.now();

/** The transfer for which a copy waits to be taken over; when its code ends, the copy is free of it. */
export const transferOf = (store: Store, copyId: number) =>
  store.copyTransfers.find((transfer) => isOut(transfer) && transfer.copyIds.includes(copyId));

/** Copies that have left their place and are not yet at the next: nobody can borrow them. */
export function copiesUnderWay(store: Store): Set<number> {
  const sent = store.copyTransfers.filter((each) => isOut(each) && each.kind === 'association');
  const shipped = store.relayBatches.filter(({ status }) => status === 'accepted');
  return new Set([...sent, ...shipped].flatMap(({ copyIds }) => copyIds));
}

/** A batch that nobody has confirmed stays in sight for a day after its time. */
export const stateOf = ({ status, expires_at }: RelayBatch) =>
  status === 'pending' && Date.parse(expires_at) + 24 * HOUR <= Date.now() ? 'expired' : status;

export const isOnItsWay = (batch: RelayBatch) => ['pending', 'accepted'].includes(stateOf(batch));

/** Copies that a relay point has put together for another one. */
export const batchedCopies = (store: Store): Set<number> =>
  new Set(store.relayBatches.filter(isOnItsWay).flatMap(({ copyIds }) => copyIds));

/** Copies that have a receiver already: a relay point sends them nowhere else. */
export const promisedCopies = (store: Store): Set<number> =>
  new Set([
    ...store.copyTransfers.filter(isOut).flatMap(({ copyIds }) => copyIds),
    ...batchedCopies(store),
    ...store.relayTransfers.filter(({ status }) => status === 'pending').map(({ copyId }) => copyId),
  ]);

const keyOf = (copyIds: number[], to: Place) =>
  JSON.stringify([[...copyIds].sort((a, b) => a - b), to]);

type Wanted = Pick<CopyTransfer, 'kind' | 'giverId' | 'copyIds' | 'to'>;

/**
 * The same books for the same receiver: whoever lost sight of a code finds it by asking for it once
 * more.
 */
export const knownTransfer = (store: Store, { kind, giverId, copyIds, to }: Wanted) =>
  store.copyTransfers.find(
    (each) =>
      isOut(each) &&
      each.kind === kind &&
      each.giverId === giverId &&
      keyOf(each.copyIds, each.to) === keyOf(copyIds, to),
  );

/** Makes the code with which copies change hands. */
export function startTransfer(store: Store, wanted: Wanted): CopyTransfer {
  const { kind } = wanted;
  const isTyped = kind === 'regional' || kind === 'national';
  const transfer: CopyTransfer = {
    ...wanted,
    uuid: randomUUID(),
    token: isTyped
      ? Array.from({ length: 6 }, () => LETTERS[randomInt(LETTERS.length)]).join('')
      : randomBytes(18).toString('base64url'),
    expires_at: new Date(Date.now() + HOURS[kind] * HOUR).toISOString(),
    status: 'open',
  };
  store.copyTransfers.push(transfer);
  return transfer;
}
