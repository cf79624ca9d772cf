import type { Copy, Title, Wish } from '../books/books';
import { copiesOfJourney, journeyLoans } from '../books/seedJourney';
import { chance, daysAgo, pick, uuidOf } from '../demoValues';
import type { Loan } from './lending';

/** The active members, the first one more often than the others. */
const READERS = [1, 1, 1, 2, 3, 4, 5, 6, 12, 13, 14, 15, 16, 17, 19, 20];
const PAST_LOANS = 190;

/** Copies have been read for a year. */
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
  /** How many days ago each copy came back for the last time: never, for those told elsewhere. */
  const back = new Map(travelled.map((copy) => [copy, -Infinity]));
  const past = Array.from({ length: PAST_LOANS }, (_, n) => {
    const begun = 40 + 1.8 * (PAST_LOANS - n);
    const kept = 4 + 15 * chance(n, 23);
    // The power makes some copies much read and others hardly ever.
    let choice = Math.floor(chance(n, 21) ** 1.6 * known.length);
    const isOut = () => (back.get(known[choice] as Copy) ?? Infinity) < begun;
    while (isOut()) choice = (choice + 1) % known.length;
    const copy = known[choice] as Copy;
    back.set(copy, begun - kept);
    const others = READERS.filter((id) => copy.place.type !== 'member' || copy.place.id !== id);
    return {
      ...loan(copy, pick(others, n, 22), begun),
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

export const seedWishes = (titles: Title[]): Wish[] =>
  titles.slice(0, 200).flatMap(({ id, uuid }) =>
    [...new Set(READERS)]
      .filter((memberId) => chance(id, memberId, 31) > 0.94)
      .map((memberId) => ({ bookUuid: uuid, memberId })),
  );
