import { isAsked } from '../books/catalogue';
import type { Store } from '../store';
import { batchedCopies, isOut } from './copiesUnderWay';

/** Copies that are promised to a receiver, so that a relay point cannot send them elsewhere. */
export const promisedCopies = (store: Store): Set<number> =>
  new Set([
    ...store.copyTransfers.filter(isOut).flatMap(({ copyIds }) => copyIds),
    ...batchedCopies(store),
    ...store.relayTransfers
      .filter(({ status }) => status === 'pending')
      .map(({ copyId }) => copyId),
    ...store.loans.filter(isAsked).map(({ copyId }) => copyId),
  ]);
