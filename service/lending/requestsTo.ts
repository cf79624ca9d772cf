import { isAsked, keptCopies } from '../catalogue';
import { type Store, accountById } from '../store';
import type { Account } from '../tables';
import { lendersAt } from './lendersAt';

/** The requests for the copies that a member hands over, the oldest first. */
export function requestsTo(store: Store, member: Account) {
  const copies = new Map(keptCopies(store).map((copy) => [copy.id, copy]));
  return store.loans.filter(isAsked).flatMap((request) => {
    const copy = copies.get(request.copyId);
    if (!copy || !lendersAt(store, copy.place).includes(member)) return [];
    const { title, keeper } = copy;
    const borrower = accountById(store, request.borrowerId);
    return {
      uuid: request.uuid,
      status: request.status,
      created_at: request.created_at,
      book_uuid: title.uuid,
      title: title.title,
      author: title.author,
      cover_url: title.cover_url,
      depot_name: keeper.type === 'depot' ? keeper.name : null,
      borrower_uuid: borrower?.uuid ?? null,
      borrower_name: borrower?.name ?? null,
      borrower_phone: borrower?.phone ?? null,
      borrower_city: borrower?.city ?? null,
      borrower_avatar_url: borrower?.avatar_url ?? null,
    };
  });
}
