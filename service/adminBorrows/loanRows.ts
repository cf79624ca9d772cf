import type { AdminBorrowRow, AdminQueueMember } from '../../src/api/adminBorrows';
import { daysUntil } from '../../src/utils/dates';
import { type KeptCopy, isHandedOver, isOngoing } from '../books/catalogue';
import { keeperAt } from '../borrows/keeperAt';
import { type Lending, lendings, loanState } from '../borrows/loanRecords';
import { waitingFor } from '../borrows/nextInLine';
import { folded, wordsOf } from '../folded';
import { accountById, phoneDigits } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';

type OpenLoan = Lending & ReturnType<typeof loanState>;

/** Administrators see a lender's real name. Members may see a chosen one. */
const lenderName = (store: Store, { place, keeper }: KeptCopy) =>
  (place.type === 'member' && accountById(store, place.id)?.realName) || keeper.name;

const urgency = ({ loan }: OpenLoan) => loan.due_date ?? loan.created_at;

export function openLoans(store: Store, statuses: string[], search = ''): OpenLoan[] {
  const accounts = new Map(store.accounts.map((account) => [account.id, account]));
  const isNumber = /^[\d\s+().-]+$/.test(search);
  const words = isNumber ? [phoneDigits(search)] : wordsOf(search);
  const isSought = ({ loan, copy, entry: { title } }: Lending) => {
    if (words.length === 0) return true;
    const { realName = '', name = '', phone = '' } = accounts.get(loan.borrowerId) ?? {};
    const lender = `${lenderName(store, copy)} ${copy.keeper.name}`;
    const known = folded(
      `${title.title} ${title.author} ${realName} ${name} ${lender} ${phoneDigits(phone)}`,
    );
    return words.every((word) => known.includes(word));
  };
  return lendings(store)
    .filter(({ loan }) => isOngoing(loan))
    .map((lending) => ({
      ...lending,
      ...loanState(store, lending.loan, lending.entry),
    }))
    .filter((lending) => {
      // In its days of grace a book is not overdue yet, so it is also listed among the running loans.
      const isInGrace = lending.status === 'relay_pending' && statuses.includes('active');
      return (isInGrace || statuses.includes(lending.status)) && isSought(lending);
    })
    .sort((a, b) => urgency(a).localeCompare(urgency(b)));
}

type Contact = Pick<Account, 'name'> & {
  [Field in 'uuid' | 'email' | 'phone' | 'address' | 'city' | 'avatar_url']?: string | null;
} & { [Field in 'latitude' | 'longitude']?: number | null };

function holderOf(store: Store, { copy: { borrower, place, keeper } }: Lending): Contact {
  const member = borrower ?? keeperAt(store, place);
  if (member) return { ...member, name: member.realName };
  const point = store.relayPoints.find(({ id }) => place.type === 'depot' && id === place.id);
  return { ...(point ?? store.organization), uuid: null, name: keeper.name };
}

const othersWaiting = (store: Store, { loan, entry }: Lending): AdminQueueMember[] =>
  waitingFor(store, entry, loan.copyId)
    .filter(({ uuid }) => uuid !== loan.uuid)
    .map(({ uuid, memberId, status }, index) => ({
      borrow_uuid: uuid,
      borrower_name: accountById(store, memberId)?.realName,
      status,
      queue_position: index + 1,
    }));

export function loanRow(store: Store, open: OpenLoan): AdminBorrowRow {
  const { loan, copy, entry, status } = open;
  // Members read the days of grace; administrators the days before the due date.
  const left = open.days_left === null ? null : daysUntil(loan.due_date ?? '', Date.now());
  const borrower = accountById(store, loan.borrowerId);
  const holder = holderOf(store, open);
  const waiting = othersWaiting(store, open);
  const { title, author, cover_url } = entry.title;
  return {
    borrow_uuid: loan.uuid,
    borrow_status: status,
    title,
    author,
    cover_url,
    book_copy_uuid: copy.uuid,
    member_uuid: borrower?.uuid,
    member_name: borrower?.realName,
    member_phone: borrower?.phone,
    member_email: borrower?.email,
    member_address: borrower?.address,
    member_city: borrower?.city,
    member_latitude: borrower?.latitude,
    member_longitude: borrower?.longitude,
    member_avatar_url: borrower?.avatar_url,
    owner_name: holder.name,
    holder_uuid: holder.uuid,
    holder_phone: holder.phone,
    holder_email: holder.email,
    holder_address: holder.address,
    holder_city: holder.city,
    holder_latitude: holder.latitude,
    holder_longitude: holder.longitude,
    holder_avatar_url: holder.avatar_url,
    lender_name: lenderName(store, copy),
    accepted_at: isHandedOver(loan) ? loan.created_at : null,
    due_date: loan.due_date,
    ...(left !== null && { days_remaining: Math.max(0, left), days_overdue: Math.max(0, -left) }),
    admin_extended_count: loan.admin_extended_count ?? 0,
    admin_extended_days: loan.admin_extended_days ?? 0,
    queue_count: waiting.length,
    queue_members: waiting,
  };
}
