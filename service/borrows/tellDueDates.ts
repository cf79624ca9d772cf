import { daysUntil, formatDate } from '../../src/utils/dates';
import { isHandedOver } from '../books/catalogue';
import { accountById } from '../members/accounts';
import { markSettled } from '../notifications/notify';
import type { Store } from '../store';
import { lendings, loanState } from './loanRecords';
import { quotedTitle, tell } from './tell';

const day = (date: string | null) => formatDate(date, { weekday: undefined, year: undefined });

/** Reminds readers some days before a book is due, and tells them when it is late or its days of grace are over. */
export function tellDueDates(store: Store): void {
  const { reminder_days_before: before, relay_grace_days: grace } = store.settings;
  const days = [...before.split(',').map(Number), -1, -1 - grace];
  const due = new Set(
    store.loans.filter((loan) => {
      const known = loan.daysLeft;
      if (!isHandedOver(loan) || !loan.due_date) return false;
      const now = (loan.daysLeft = daysUntil(loan.due_date, Date.now()));
      return known !== undefined && days.some((each) => known > each && now <= each);
    }),
  );
  if (due.size === 0) return;
  for (const { loan, copy, entry } of lendings(store)) {
    if (!due.has(loan)) continue;
    const { status, relay_deadline: end } = loanState(store, loan, entry);
    if (status === 'return_pending') continue;
    const book = quotedTitle(store, copy);
    const was = `${book} était à rendre le ${day(loan.due_date)}`;
    const news = {
      active: {
        type: 'borrow_due',
        title: 'Bientôt à rendre',
        body: `${book} est à rendre le ${day(loan.due_date)}.`,
      },
      relay_pending: {
        type: 'relay_grace',
        title: "D'autres attendent ce livre",
        body: `Déposez-le à un relais avant le ${day(end)} : ${was}.`,
      },
      overdue: {
        type: 'borrow_overdue',
        title: 'Livre en retard',
        body: `Rapportez-le à un relais dès que possible : ${was}.`,
      },
    }[status as 'active' | 'relay_pending' | 'overdue'];
    // The administrators' notifications stay unread: they may still have to answer a wish for more time.
    markSettled(store, /./, [loan.uuid], loan.borrowerId);
    tell(store, [accountById(store, loan.borrowerId)], copy, { ...news, request: loan });
  }
}
