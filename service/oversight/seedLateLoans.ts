import type { Copy, Place } from '../books/books';
import { isOpen } from '../books/catalogue';
import { daysAgo, uuidOf } from '../demoValues';
import type { Loan } from '../lending/lending';
import type { Store } from '../store';

const FIRST_READER = 25;
const LATE = 33;
/** In how many days the last ones are to be given back. */
const DUE_SOON = [1, 2, 4];
/** Not the well-known ones at the beginning, about which the other screens tell. */
const TITLES = 15;
const FIRST_COPY = 9101;
const FIRST_LOAN = 2001;

/** Whose books they are. */
const LENDERS: Place[] = [
  { type: 'unknown' },
  { type: 'member', id: 14 },
  { type: 'member', id: 16 },
  { type: 'depot', id: 2 },
];

/** How often administrators gave these more time already, and how many days in all. */
const EXTENDED: Record<number, [count: number, days: number]> = { 1: [1, 7], 2: [2, 21], 33: [1, 14] };

/**
 * Members who keep a book too long, and some who must think of it soon. Each has a copy of its own,
 * so that what the catalogue has to lend stays the same.
 */
export function seedLateLoans({ titles, copies, loans, reservations }: Store): void {
  const asked = new Set(loans.filter(isOpen).map(({ copyId }) => copyId));
  const awaited = new Set(reservations.map(({ bookUuid }) => bookUuid));
  const quiet = titles
    .filter(({ uuid }) => {
      const own = copies.filter(({ bookUuid }) => bookUuid === uuid);
      return own.length > 1 && !awaited.has(uuid) && !own.some(({ id }) => asked.has(id));
    })
    .slice(-TITLES);

  const daysLate = Array.from({ length: LATE }, (_, index) => 1 + 2 * index);
  [...daysLate, ...DUE_SOON.map((days) => -days)].forEach((late, index) => {
    const [count, days] = EXTENDED[index] ?? [0, 0];
    const copy: Copy = {
      id: FIRST_COPY + index,
      uuid: uuidOf('e', FIRST_COPY + index),
      bookUuid: quiet[index % quiet.length]?.uuid ?? '',
      place: LENDERS[index % LENDERS.length] as Place,
      condition_state: 'Bon état',
      condition_notes: null,
      withdrawal_status: null,
      withdrawal_reason: null,
      created_at: daysAgo(400),
    };
    const loan: Loan = {
      id: FIRST_LOAN + index,
      uuid: uuidOf('1', FIRST_LOAN + index),
      copyId: copy.id,
      borrowerId: FIRST_READER + index,
      status: 'active',
      is_retroactive: false,
      created_at: daysAgo(14 + days + late),
      due_days: 14,
      due_date: daysAgo(late),
      returned_at: null,
      ...(count > 0 && { admin_extended_count: count, admin_extended_days: days }),
    };
    copies.push(copy);
    loans.push(loan);
  });
}
