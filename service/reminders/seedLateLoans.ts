import type { Copy, Place } from '../books/books';
import type { Loan } from '../borrows/borrows';
import { daysAgo, uuidOf } from '../demoValues';
import type { Store } from '../store';

/** Enough for more than one page of reminders. */
const LATE_COUNT = 32;

/** The account ids from here on belong to members without another loan. */
const FIRST_BORROWER = 35;

const depot = (id: number): Place => ({ type: 'depot', id });
const member = (id: number): Place => ({ type: 'member', id });
const PLACES = [depot(5), depot(2), member(22), depot(4), member(21), member(23)];

const HOUR = 1 / 24;

/** Adds a copy to titles that have several, and lends it: from two days to two months overdue. */
export function seedLateLoans({ titles, copies, loans }: Store): void {
  const countOf = (uuid: string) => copies.filter(({ bookUuid }) => bookUuid === uuid).length;
  const several = titles.slice(1).filter(({ uuid }) => countOf(uuid) > 1);
  several.slice(0, LATE_COUNT).forEach(({ uuid: bookUuid }, index) => {
    const late = 2 + 1.9 * index;
    const copy: Copy = {
      id: 9101 + index,
      uuid: uuidOf('e', 9101 + index),
      bookUuid,
      place: PLACES[index % PLACES.length] as Place,
      condition_state: 'Bon état',
      condition_notes: null,
      withdrawal_status: null,
      withdrawal_reason: null,
      created_at: daysAgo(400),
    };
    const loan: Loan = {
      id: 1201 + index,
      uuid: uuidOf('1', 1201 + index),
      copyId: copy.id,
      borrowerId: FIRST_BORROWER + index,
      status: 'active',
      is_retroactive: false,
      created_at: daysAgo(late + 14),
      due_days: 14,
      due_date: daysAgo(late),
      returned_at: null,
      last_notified_at: index === LATE_COUNT - 1 ? daysAgo(HOUR) : null,
    };
    copies.push(copy);
    loans.push(loan);
  });
}
