import { randomBytes, randomInt, randomUUID } from 'node:crypto';

import { HOUR } from '../../src/utils/durations';
import type { Place } from '../books/books';
import type { Store } from '../store';
import type { CopyTransfer, RelayBatch } from './transfers';

/** For codes that are typed in: without O and 0, I and 1, which look alike. */
const LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';

const HOURS: Record<CopyTransfer['kind'], number> = {
  handover: 24,
  regional: 7 * 24,
  national: 30 * 24,
  association: 7 * 24,
};

export const isOut = ({ status, expires_at }: CopyTransfer) =>
  status === 'open' && Date.parse(expires_at) > Date.now();

export const transferOf = (store: Store, copyId: number) =>
  store.copyTransfers.find((transfer) => isOut(transfer) && transfer.copyIds.includes(copyId));

/** Copies that have been sent and not yet received: nobody can borrow them. */
export function copiesUnderWay(store: Store): Set<number> {
  const sent = store.copyTransfers.filter((each) => isOut(each) && each.kind === 'association');
  const shipped = store.relayBatches.filter(({ status }) => status === 'accepted');
  return new Set([...sent, ...shipped].flatMap(({ copyIds }) => copyIds));
}

export const isOnItsWay = ({ status }: RelayBatch) => ['pending', 'accepted'].includes(status);

export const batchedCopies = (store: Store): Set<number> =>
  new Set(store.relayBatches.filter(isOnItsWay).flatMap(({ copyIds }) => copyIds));

const keyOf = (copyIds: number[], to: Place) =>
  JSON.stringify([[...copyIds].sort((a, b) => a - b), to]);

type Wanted = Pick<CopyTransfer, 'kind' | 'giverId' | 'copyIds' | 'to'>;

/**
 * An open transfer of the same copies to the same receiver. A giver who has lost sight of the code asks
 * again, and gets the same one.
 */
export const knownTransfer = (store: Store, { kind, giverId, copyIds, to }: Wanted) =>
  store.copyTransfers.find(
    (each) =>
      isOut(each) &&
      each.kind === kind &&
      each.giverId === giverId &&
      keyOf(each.copyIds, each.to) === keyOf(copyIds, to),
  );

export function startTransfer(store: Store, wanted: Wanted): CopyTransfer {
  const { kind } = wanted;
  const isTyped = kind === 'regional' || kind === 'national';
  const transfer: CopyTransfer = {
    ...wanted,
    uuid: randomUUID(),
    created_at: new Date().toISOString(),
    token: isTyped
      ? Array.from({ length: 6 }, () => LETTERS[randomInt(LETTERS.length)]).join('')
      : randomBytes(18).toString('base64url'),
    expires_at: new Date(Date.now() + HOURS[kind] * HOUR).toISOString(),
    status: 'open',
  };
  store.copyTransfers.push(transfer);
  return transfer;
}
