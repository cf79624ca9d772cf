/*
 * Builds the member data sent in lists and profiles, in a full form with counts and rating or a
 * short one. The reader's access, from `showsProfileTo`, picks between them.
 */
import type { MemberSummary } from '../../src/api/members';
import { tookPlace } from '../books/catalogue';
import { ratingOf } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import { showsProfileTo } from './friendship';

/** A member's full summary. For other members take `summaryFor`, which respects their privacy. */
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

/**
 * The reader comes first here, whereas `showsProfileTo` takes the reader last; both are accounts,
 * so the compiler would not notice a swap. Hidden fields are absent from the result, not null.
 */
export function summaryFor(reader: Account, store: Store, account: Account): MemberSummary {
  const { id, uuid, name, pseudo, avatar_url } = account;
  return showsProfileTo(store, account, reader)
    ? summary(store, account)
    : { id, uuid, name, pseudo, avatar_url };
}
