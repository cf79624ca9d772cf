import type { Borrow, BorrowStatus } from '../../src/api/borrows';
import type { Store } from '../store';
import type { Loan, LoanStatus } from '../tables';
import { liveCode } from './handoverCodes';

const DAY = 24 * 3600 * 1000;

/** A loan that members still see. */
export type StandingLoan = Loan & { status: Exclude<LoanStatus, 'cancelled'> };
export const isStanding = (loan: Loan): loan is StandingLoan => loan.status !== 'cancelled';

const isPast = (time: string) => Date.parse(time) <= Date.now();

/** What a loan has become by now; a late book that members wait for is brought to a relay point. */
export function loanState(store: Store, loan: StandingLoan, isAwaited: boolean) {
  const { status, due_date: due, copyId } = loan;
  const state = (now: BorrowStatus, end = due) => ({
    status: now,
    relay_deadline: now === 'relay_pending' ? end : null,
    days_left: end ? Math.ceil((Date.parse(end) - Date.now()) / DAY) : null,
  });
  if (status !== 'active') return { ...state(status), days_left: null } satisfies Partial<Borrow>;
  if (liveCode(store, copyId)?.returnTo) return state('return_pending');
  if (!due || !isPast(due)) return state('active');
  const { relay_grace_days: days } = store.settings;
  const graceEnd = new Date(Date.parse(due) + days * DAY).toISOString();
  return isAwaited && !isPast(graceEnd) ? state('relay_pending', graceEnd) : state('overdue');
}
