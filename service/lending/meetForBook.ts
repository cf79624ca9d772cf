import { isHandedOver, isOpen } from '../catalogue';
import type { Store } from '../store';
import type { Account } from '../tables';
import { lendersTo } from './lendersAt';

/** Two members have a book to hand over, so they may write to each other without being friends. */
export function meetForBook(store: Store, one: Account, other: Account): boolean {
  const places = new Map(store.copies.map(({ id, place }) => [id, place]));
  const readers = new Map(
    store.loans.filter(isHandedOver).map(({ copyId, borrowerId }) => [copyId, borrowerId]),
  );
  const meets = (borrower: Account, holder: Account) =>
    store.loans
      .filter((loan) => isOpen(loan) && loan.borrowerId === borrower.id)
      .some(({ copyId }) => {
        const place = places.get(copyId);
        const isLender = place && lendersTo(store, borrower.id, place).includes(holder);
        return isLender || readers.get(copyId) === holder.id;
      });
  return meets(one, other) || meets(other, one);
}
