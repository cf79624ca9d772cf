import { chance, pick } from '../chance';
import type { Copy, Loan, LoanStatus, Reservation, Title, Wish } from '../tables';
import { copiesOfJourney, journeyLoans } from './journey';
import { daysAgo, uuidOf } from './rows';

/** The active members, the first one more often than the others. */
const READERS = [1, 1, 1, 2, 3, 4, 5, 6, 12, 13, 14, 15, 16, 17, 19, 20];
const PAST_LOANS = 190;

/** Loans that run now: title, borrower and for how many days. */
const RUNNING: [title: string, borrowerId: number, days: number, status?: LoanStatus][] = [
  ['Le Comte de Monte-Cristo', 1, 5],
  ['Traduit de la nuit', 1, 11],
  ['Notre-Dame de Paris', 2, 1],
  ['Bel-Ami', 4, 9],
  ["L'Enfant noir", 14, 6],
  ['Les Trois Mousquetaires', 13, 3],
  ['Une si longue lettre', 12, 8],
  ['Le Chien des Baskerville', 16, 2],
  ['Vingt mille lieues sous les mers', 5, 12],
  ['Lémuriens, mode d\'emploi', 20, 4, 'return_pending'],
  ['Contes', 19, 7],
  ['Annales du baccalauréat, série D', 17, 10],
  ['Cuisine malgache de tous les jours', 3, 1],
  ['Things Fall Apart', 15, 19, 'overdue'],
  ['Ny Baiboly', 6, 13],
];

const copyOf = (name: string, titles: Title[], copies: Copy[]) => {
  const title = titles.find((each) => each.title === name);
  return copies.find(({ bookUuid }) => bookUuid === title?.uuid);
};

/** Copies have been read for a year; some are being read now. */
export function seedLoans(titles: Title[], copies: Copy[]): Loan[] {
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
  const running = RUNNING.flatMap(([name, borrowerId, days, status = 'active']) => {
    const copy = copyOf(name, titles, copies);
    if (!copy) return [];
    const isDeclared = name === "L'Enfant noir";
    const row = loan(copy, borrowerId, days);
    return { ...row, status, is_retroactive: isDeclared, returned_at: null };
  });
  return [...past, ...running, ...journeyLoans(travelled)].map((row, index) => ({
    ...row,
    id: index + 1,
    uuid: uuidOf('1', index + 1),
  }));
}

/** Three members wait for the one copy of a title. */
export function seedReservations(titles: Title[]): Reservation[] {
  const bookUuid = titles.find(({ title }) => title === 'Bel-Ami')?.uuid ?? '';
  return [5, 14, 16].map((memberId, index) => ({
    id: index + 1,
    uuid: uuidOf('2', index + 1),
    bookUuid,
    memberId,
    status: 'waiting',
    copyId: null,
    expires_at: null,
    created_at: daysAgo(6 - index),
  }));
}

export const seedWishes = (titles: Title[]): Wish[] =>
  titles.slice(0, 200).flatMap(({ id, uuid }) =>
    [...new Set(READERS)]
      .filter((memberId) => chance(id, memberId, 31) > 0.94)
      .map((memberId) => ({ bookUuid: uuid, memberId })),
  );
