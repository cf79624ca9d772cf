import { accountById } from '../members/accounts';
import type { RelayPoint } from '../relayPoints/relayPoints';
import type { Store } from '../store';
import { liveCode, withdrawCode } from './handoverCodes';
import { quotedTitle, tell } from './tell';

/** A relay point closes, or loses its keeper: the readers on their way to it choose anew. */
export function endReturnsTo(store: Store, point: RelayPoint): void {
  const codes = store.handoverCodes.filter(
    (code) =>
      code.returnTo?.type === 'depot' &&
      code.returnTo.id === point.id &&
      liveCode(store, code.copyId) === code,
  );
  for (const code of codes) {
    const loan = store.loans.find(({ id }) => id === code.loanId);
    const copy = store.copies.find(({ id }) => id === code.copyId);
    withdrawCode(store, code);
    if (!loan || !copy) continue;
    tell(store, [accountById(store, loan.borrowerId)], copy, {
      type: 'return_undone',
      title: 'Retour à refaire',
      body: `« ${point.name} » ne peut plus recevoir ${quotedTitle(store, copy)}. Choisissez un relais.`,
      request: loan,
    });
  }
}
