import type { Book } from '../../src/api/books';
import { bookPage } from '../bookPage';
import { catalogue, inCirculation } from '../catalogue';
import type { Store } from '../store';
import type { Account } from '../tables';
import { keeperAt } from './lendersAt';

/** The titles that a member keeps a copy of, at home or at the own relay point, in their order. */
export const heldBooks = (store: Store, member: Account): Book[] =>
  catalogue(store)
    .flatMap((entry) => {
      const own = entry.copies.filter(({ place }) => keeperAt(store, place) === member);
      if (own.length === 0) return [];
      const around = inCirculation(entry.copies);
      const withdrawn = own.every((copy) => copy.withdrawal_status) ? own[0] : undefined;
      return {
        ...bookPage(entry, member),
        copy_count: around.length,
        active_borrows: around.filter(({ loan }) => loan).length,
        withdrawal_status: withdrawn?.withdrawal_status ?? null,
        withdrawal_reason: withdrawn?.withdrawal_reason ?? null,
      };
    })
    .sort((a, b) => a.title.localeCompare(b.title, 'fr'));
