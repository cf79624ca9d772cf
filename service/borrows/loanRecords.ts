import type { Borrow, BorrowStatus } from '../../src/api/borrows';
import { daysUntil } from '../../src/utils/dates';
import { DAY } from '../../src/utils/durations';
import {
  type CatalogueEntry,
  HEAD_OFFICE,
  type KeptCopy,
  catalogue,
  isAsked,
  isOngoing,
} from '../books/catalogue';
import { accountById } from '../members/accounts';
import type { Account } from '../members/members';
import { addressOf } from '../preferences/preferencesOf';
import type { Store } from '../store';
import type { Loan, LoanStatus } from './borrows';
import { liveCode } from './handoverCodes';
import { keeperAt } from './keeperAt';
import { lendersTo } from './lendersAt';
import { waitingFor } from './nextInLine';

/** A loan or request that was not cancelled: members see no others. */
type StandingLoan = Loan & { status: Exclude<LoanStatus, 'cancelled'> };
const isStanding = (loan: Loan): loan is StandingLoan => loan.status !== 'cancelled';

/** A book may be returned until the end of its last day. */
const isPast = (time: string) => daysUntil(time, Date.now()) < 0;

/**
 * A loan's status as of now. A late book that others wait for may be brought to a relay point during
 * some days of grace, before it counts as overdue.
 */
export function loanState(store: Store, loan: StandingLoan, entry: CatalogueEntry) {
  const { status, due_date: due, copyId } = loan;
  const state = (now: BorrowStatus, end = due) => ({
    status: now,
    relay_deadline: now === 'relay_pending' ? end : null,
    days_left: end ? daysUntil(end, Date.now()) : null,
  });
  if (status !== 'active') return { ...state(status), days_left: null } satisfies Partial<Borrow>;
  if (liveCode(store, copyId)?.returnTo) return state('return_pending');
  if (!due || !isPast(due)) return state('active');
  const { relay_grace_days: days } = store.settings;
  const graceEnd = new Date(Date.parse(due) + days * DAY).toISOString();
  const isAwaited = waitingFor(store, entry, copyId).length > 0;
  return isAwaited && !isPast(graceEnd) ? state('relay_pending', graceEnd) : state('overdue');
}

export interface Lending {
  loan: StandingLoan;
  copy: KeptCopy;
  entry: CatalogueEntry;
}

export function lendings(store: Store): Lending[] {
  const entries = catalogue(store).flatMap((entry) =>
    entry.copies.map((copy) => [copy.id, { copy, entry }] as const),
  );
  const shelf = new Map(entries);
  return store.loans.filter(isStanding).flatMap((loan) => {
    const found = shelf.get(loan.copyId);
    return found ? { loan, ...found } : [];
  });
}

function loanRecord(store: Store, { loan, entry }: Lending) {
  const { uuid, title, author, cover_url } = entry.title;
  return {
    uuid: loan.uuid,
    ...loanState(store, loan, entry),
    book_uuid: uuid,
    book: { uuid, title, author },
    title,
    author,
    cover_url,
    created_at: loan.created_at,
    due_date: loan.due_date,
    returned_at: loan.returned_at,
    is_retroactive: Number(loan.is_retroactive),
    original_lender_name: loan.original_lender_name ?? null,
    holder_unavailable_at: loan.holder_unavailable_at ?? null,
  } satisfies Borrow;
}

/** The lender of a copy, and its holder now: the member who will hand it over. */
function holderFields(store: Store, { loan, copy }: Lending): Partial<Borrow> {
  const keeper = keeperAt(store, copy.place);
  const isAway =
    isAsked(loan) && !!keeper && (keeper.status !== 'active' || keeper.id === loan.borrowerId);
  // Administrators hand over the copies of a suspended keeper, and a copy that its own keeper wants to borrow.
  const lender = isAway || keeper?.id === loan.borrowerId ? undefined : keeper;
  const place = isAway ? HEAD_OFFICE : copy.keeper.name;
  const holder = (isAsked(loan) && copy.borrower) || lender;
  return {
    owner_name: lender?.name ?? place,
    owner_uuid: lender?.uuid ?? null,
    holder_name: holder?.name ?? place,
    holder_uuid: holder?.uuid ?? null,
    holder_phone: isOngoing(loan) ? (holder?.phone ?? store.organization.phone) : null,
    holder_avatar_url: holder?.avatar_url ?? null,
    holder_is_org: !holder,
  };
}

function borrowedRecord(store: Store, member: Account, lending: Lending): Borrow {
  const { loan, copy, entry } = lending;
  const waiting = waitingFor(store, entry, copy.id).length;
  const rank = entry.queue.findIndex(({ uuid }) => uuid === loan.uuid) + 1;
  const depotId = isAsked(loan) && copy.place.type === 'depot' ? copy.place.id : null;
  return {
    ...loanRecord(store, lending),
    // The borrower sees an accepted request as pending until the book is handed over.
    ...(loan.status === 'accepted' && { status: 'pending' }),
    ...holderFields(store, lending),
    depot_name: copy.keeper.type === 'depot' ? copy.keeper.name : null,
    pickup_depot_id: loan.pickup_depot_id ?? depotId,
    queue_position: rank || null,
    // With 0, the loan's main button in the app leads straight to the return; without the field, to all choices.
    ...((waiting > 0 || copy.place.type === 'member') && { queue_count: waiting }),
    ...(loan.status === 'active' && {
      can_self_keep: member.is_relay_member && waiting === 0 ? 1 : 0,
      self_keep_queue_count: waiting,
    }),
  };
}

/** What a member has borrowed or asked for: first what is still open, then the latest. */
export function borrowedBy(store: Store, member: Account): Borrow[] {
  const timeOf = ({ loan }: Lending) => loan.returned_at ?? loan.created_at;
  return lendings(store)
    .filter(({ loan }) => loan.borrowerId === member.id)
    .sort(
      (a, b) =>
        Number(isOngoing(b.loan)) - Number(isOngoing(a.loan)) || timeOf(b).localeCompare(timeOf(a)),
    )
    .map((lending) => borrowedRecord(store, member, lending));
}

function lentRecord(store: Store, lending: Lending): Borrow {
  const { loan, copy } = lending;
  const borrower = accountById(store, loan.borrowerId);
  return {
    ...loanRecord(store, lending),
    depot_name: copy.keeper.type === 'depot' ? copy.keeper.name : null,
    borrower_uuid: borrower?.uuid ?? null,
    borrower_user_uuid: borrower?.uuid ?? null,
    borrower_name: borrower?.name ?? null,
    borrower_phone: borrower?.phone ?? null,
    borrower_address: borrower ? addressOf(store, borrower) : null,
    borrower_city: borrower?.city ?? null,
    borrower_avatar_url: borrower?.avatar_url ?? null,
  };
}

const lentBy = (store: Store, member: Account) =>
  lendings(store)
    // A withdrawn copy cannot be handed over.
    .filter(({ loan, copy }) => !isAsked(loan) || !copy.withdrawal_status)
    .filter(({ loan, copy }) => lendersTo(store, loan.borrowerId, copy.place).includes(member));

/** The requests that a member can answer by handing the copy over, the oldest first. */
export const requestsTo = (store: Store, member: Account): Borrow[] =>
  lentBy(store, member)
    .filter(({ loan, copy }) => isAsked(loan) && !copy.loan)
    .sort((a, b) => a.loan.created_at.localeCompare(b.loan.created_at))
    .map((lending) => lentRecord(store, lending));

/** The lender's open loans. The app expects all as "accepted": those without a due date are still to hand over. */
export const holdingsOf = (store: Store, member: Account): Borrow[] =>
  lentBy(store, member)
    .filter(({ loan }) => isOngoing(loan))
    .map((lending) => ({ ...lentRecord(store, lending), status: 'accepted' }));
