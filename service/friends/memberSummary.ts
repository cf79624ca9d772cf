import type { MemberSummary } from '../../src/api/members';
import { tookPlace } from '../books/catalogue';
import { ratingOf } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import { showsProfileTo } from './friendship';

/** A member as another one sees them in lists. */
export function summary(store: Store, account: Account, reader: Account): MemberSummary {
  const { id, uuid, name, pseudo, avatar_url, city, role } = account;
  if (!showsProfileTo(store, account, reader)) return { id, uuid, name, pseudo, avatar_url };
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
  };
}
