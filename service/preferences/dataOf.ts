import { copiesAt, keptCopies } from '../books/catalogue';
import { borrowedBy } from '../borrows/loanRecords';
import { ownRecord } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import { preferencesOf } from './preferencesOf';

/** All data about a member that the member can download. Nothing in it is about others. */
export const dataOf = (store: Store, member: Account) => ({
  exported_at: new Date().toISOString(),
  profile: ownRecord(store, member),
  preferences: preferencesOf(store, member),
  books: copiesAt(keptCopies(store), { type: 'member', id: member.id }).map(
    ({ title: { title, author, isbn } }) => ({ title, author, isbn }),
  ),
  borrows: borrowedBy(store, member).map(
    ({ title, author, status, created_at, due_date, returned_at }) => ({
      title,
      author,
      status,
      created_at,
      due_date,
      returned_at,
    }),
  ),
  reviews: store.reviews
    .filter(({ memberId }) => memberId === member.id)
    .map(({ bookUuid, ext_title, title, body, rating, created_at }) => ({
      book: store.titles.find(({ uuid }) => uuid === bookUuid)?.title ?? ext_title,
      title,
      body,
      rating,
      created_at,
    })),
});
