import type { Loan } from '../borrows/borrows';
import { daysAgo } from '../demoValues';
import type { Copy, Move, Place, Title } from './books';

const TRAVELLED = 'Les Misérables';

/** The loans of each copy. One borrower has HTML in the name, which the map must show as text. */
const LOANS: [borrowerId: number, daysAgo: number, daysKept: number][][] = [
  [
    [23, 330, 24],
    [1, 250, 12],
    [11, 160, 9],
    [14, 70, 15],
  ],
  [
    [22, 290, 20],
    [24, 120, 31],
  ],
];

const depot = (id: number): Place => ({ type: 'depot', id });
const HOME: Place = { type: 'member', id: 16 };

/** Where the second copy went between its loans. */
const MOVES: [from: Place, to: Place, daysAgo: number][] = [
  [{ type: 'unknown' }, depot(2), 350],
  [depot(2), HOME, 220],
  [HOME, depot(1), 60],
];

export function copiesOfJourney(titles: Title[], copies: Copy[]): Copy[] {
  const title = titles.find((each) => each.title === TRAVELLED);
  return copies.filter(({ bookUuid }) => bookUuid === title?.uuid);
}

export const journeyLoans = (copies: Copy[]): Omit<Loan, 'id' | 'uuid'>[] =>
  copies.flatMap((copy, index) =>
    (LOANS[index] ?? []).map(([borrowerId, begun, kept]) => ({
      copyId: copy.id,
      borrowerId,
      status: 'returned',
      is_retroactive: false,
      created_at: daysAgo(begun),
      due_days: 14,
      due_date: daysAgo(begun - 14),
      returned_at: daysAgo(begun - kept),
    })),
  );

export function seedMoves(titles: Title[], copies: Copy[]): Move[] {
  const copy = copiesOfJourney(titles, copies)[1];
  if (!copy) return [];
  return MOVES.map(([from, to, days]) => ({
    copyId: copy.id,
    from,
    to,
    created_at: daysAgo(days),
  }));
}
