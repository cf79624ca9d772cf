import { accountById } from '../members/accounts';
import type { RelayPoint } from '../relayPoints/relayPoints';
import type { Store } from '../store';
import type { HandoverCode } from './borrows';
import { liveCode, withdrawCode } from './handoverCodes';
import { quotedTitle, settleNews, tell } from './tell';

/** A relay point closes, or loses its keeper: the readers on their way to it choose anew. */
export function endReturnsTo(store: Store, point: RelayPoint): void {
  const isThere = ({ returnTo }: HandoverCode) =>
    returnTo?.type === 'depot' && returnTo.id === point.id;
  endReturns(store, store.handoverCodes.filter(isThere), `« ${point.name} »`);
}

/** Ends returns that `receiver` can no longer take. */
export function endReturns(store: Store, codes: HandoverCode[], receiver: string): void {
  for (const code of codes.filter((each) => liveCode(store, each.copyId) === each)) {
    const loan = store.loans.find(({ id }) => id === code.loanId);
    const copy = store.copies.find(({ id }) => id === code.copyId);
    withdrawCode(store, code);
    if (!loan || !copy) continue;
    settleNews(store, loan);
    tell(store, [accountById(store, loan.borrowerId)], copy, {
      type: 'return_undone',
      title: 'Retour à refaire',
      body: `${receiver} ne peut plus recevoir ${quotedTitle(store, copy)}. Choisissez un relais.`,
      request: loan,
    });
  }
}
