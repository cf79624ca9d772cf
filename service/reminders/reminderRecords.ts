import type { BorrowReminder } from '../../src/api/reminders';
import { counted } from '../../src/utils/counted';
import { daysUntil, formatDate } from '../../src/utils/dates';
import { openLoans } from '../adminBorrows/loanRows';
import type { CatalogueEntry } from '../books/catalogue';
import type { Loan } from '../borrows/borrows';
import { waitingFor } from '../borrows/nextInLine';
import { accountById } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';

/** `late` is in calendar days, negative before the due date. */
export interface DueLoan {
  loan: Loan;
  borrower: Account;
  entry: CatalogueEntry;
  due: string;
  /** The book is late, but may still be brought to a relay point before it counts as overdue. */
  isInGrace: boolean;
  late: number;
}

/** Taken from the administrators' list of loans, to agree with it. */
export const dueLoans = (store: Store): DueLoan[] =>
  openLoans(store, ['active', 'relay_pending', 'overdue'])
    .flatMap(({ loan, copy: { borrower }, entry, relay_deadline: graceEnd }) => {
      const due = graceEnd ?? loan.due_date;
      return due && borrower
        ? { loan, borrower, entry, due, isInGrace: !!graceEnd, late: -daysUntil(due, Date.now()) }
        : [];
    })
    .sort((a, b) => a.due.localeCompare(b.due));

/** Begins with what to do: a notification shows its first lines only. */
export function reminderText(store: Store, { loan, entry, due, isInGrace, late }: DueLoan): string {
  const { title } = entry;
  const queue = waitingFor(store, entry, loan.copyId);
  const next = queue[0] && accountById(store, queue[0].memberId);
  const book = `« ${title.title} »`;
  const task =
    next && !isInGrace ? `Transmettez ${book} à ${next.name}` : `Déposez ${book} à un relais`;
  const date = formatDate(due, { weekday: undefined });
  const others = `${counted(queue.length, 'membre')} ${queue.length > 1 ? "l'attendent" : "l'attend"}.`;
  return [
    late > 0
      ? `${task} dès que possible : il était à rendre le ${date}.`
      : `${task} d'ici le ${date}.`,
    ...(next ? [others] : []),
  ].join('\n');
}

export const reminderLetter = (store: Store, row: DueLoan): string =>
  [
    `Bonjour ${row.borrower.name} !`,
    reminderText(store, row),
    'Bonne lecture, et à bientôt chez Tezi Varandel.',
  ].join('\n');

export const mailSubject = ({ entry }: DueLoan) => `Rappel de retour : « ${entry.title.title} »`;

export function reminderRecord(store: Store, row: DueLoan): BorrowReminder {
  const { loan, borrower, entry, late } = row;
  return {
    borrow_uuid: loan.uuid,
    borrow_status: late > 0 ? 'overdue' : 'active',
    days_overdue: Math.max(0, late),
    days_remaining: -late,
    due_date: row.due,
    title: entry.title.title,
    author: entry.title.author ?? '',
    queue_count: waitingFor(store, entry, loan.copyId).length,
    member_name: borrower.realName,
    member_phone: borrower.phone,
    member_city: borrower.city ?? '',
    member_email: borrower.email ?? '',
    email_available: !!borrower.email,
    email_subject: mailSubject(row),
    facebook_message: reminderLetter(store, row),
    facebook_profile: borrower.facebook_profile ?? null,
    last_notified_at: loan.last_notified_at ?? null,
  };
}
