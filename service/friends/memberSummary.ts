import type { MemberSummary } from '../../src/api/members';
import { tookPlace } from '../books/catalogue';
import type { Account } from '../members/members';
import type { Store } from '../store';

/** How a member keeps to the dates, of five: two and a half where every return was late. */
function ratingOf(store: Store, { id }: Account): number {
  const returned = store.loans.filter((loan) => loan.borrowerId === id && loan.status === 'returned');
  const late = returned.filter(({ due_date: due, returned_at: back }) => due && back && back > due);
  return returned.length === 0 ? 0 : Math.round(50 - (25 * late.length) / returned.length) / 10;
}

/** A member as others see them in lists. */
export function summary(store: Store, account: Account) {
  const { id, uuid, name, pseudo, avatar_url, city, role } = account;
  return {
    id,
    uuid,
    name,
    pseudo,
    avatar_url,
    city,
    role,
    is_relay_member: account.is_relay_member ? 1 : 0,
    is_contributor: account.is_contributor ? 1 : 0,
    total_borrows: store.loans.filter((loan) => loan.borrowerId === id && tookPlace(loan)).length,
    review_count: store.reviews.filter(({ memberId }) => memberId === id).length,
    rating: ratingOf(store, account),
  } satisfies MemberSummary;
}
