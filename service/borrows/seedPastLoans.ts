import type { Copy, Title } from '../books/books';
import { copiesOfJourney, journeyLoans } from '../books/seedJourney';
import { chance, daysAgo, pick, uuidOf } from '../demoValues';
import { READERS } from '../members/seedAccounts';
import type { Loan } from './borrows';

const PAST_LOANS = 190;

export function seedPastLoans(titles: Title[], copies: Copy[]): Loan[] {
  const known = copies.filter(({ bookUuid }) => bookUuid <= uuidOf('b', 200));
  const loan = (copy: Copy, borrowerId: number, begun: number) => ({
    copyId: copy.id,
    borrowerId,
    is_retroactive: false,
    created_at: daysAgo(begun),
    due_days: 14,
    due_date: daysAgo(begun - 14),
  });
  const travelled = copiesOfJourney(titles, copies);
  /** How many days ago each copy came back last. Those of `seedJourney.ts` get no further loans here. */
  const back = new Map(travelled.map((copy) => [copy, -Infinity]));
  const past = Array.from({ length: PAST_LOANS }, (_, n) => {
    const begun = 40 + 1.8 * (PAST_LOANS - n);
    const kept = 4 + 15 * chance(n, 23);
    // The exponent makes some copies popular and leaves others hardly read.
    let choice = Math.floor(chance(n, 21) ** 1.6 * known.length);
    const isOut = () => (back.get(known[choice] as Copy) ?? Infinity) < begun;
    while (isOut()) choice = (choice + 1) % known.length;
    const copy = known[choice] as Copy;
    back.set(copy, begun - kept);
    const others = READERS.filter((id) => copy.place.type !== 'member' || copy.place.id !== id);
    return {
      ...loan(copy, pick(others, n, 22), begun),
      requested_at: daysAgo(begun + 0.5 + 6 * chance(n, 24)),
      status: 'returned' as const,
      returned_at: daysAgo(begun - kept),
    };
  });
  return [...past, ...journeyLoans(travelled)].map((row, index) => ({
    ...row,
    id: index + 1,
    uuid: uuidOf('1', index + 1),
  }));
}
