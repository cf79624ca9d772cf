import type { Copy, Title } from '../books/books';
import { daysAgo, uuidOf } from '../demoValues';
import type { HandoverCode, Loan, Reservation } from './borrows';

type Row = [title: string, borrowerId: number, daysAgo: number, more?: Partial<Loan>];

const asked = { status: 'pending' } as const;

const extended = (count: number, days: number, begun: number) => ({
  admin_extended_count: count,
  admin_extended_days: days,
  due_date: daysAgo(begun - 14 - days),
});

/** Loans and requests for the first copy of a title, for fourteen days each. */
const LOANS: Row[] = [
  // The first member sees every state.
  ['Le Comte de Monte-Cristo', 1, 5],
  ['Traduit de la nuit', 1, 11],
  ["Lamba, l'art du tissage", 1, 16, { is_retroactive: true, original_lender_name: 'Tante Noro' }],
  ['Le Rouge et le Noir', 1, 15],
  ['Le Grand Meaulnes', 1, 1, { pickup_depot_id: 1 }],
  ['Premiers secours à la maison', 1, 8],
  ['Les Fleurs du mal', 1, 1.5, asked],
  ['Fixer un budget à deux', 1, 4, { ...asked, holder_unavailable_at: daysAgo(3) }],
  ['Flore des Hautes Terres', 1, 2, { status: 'accepted' }],

  ['Notre-Dame de Paris', 2, 1],
  ['Cuisine malgache de tous les jours', 3, 1],
  ['Sans famille', 3, 6],
  ['Bel-Ami', 4, 9],
  ['Vingt mille lieues sous les mers', 5, 12, extended(1, 7, 12)],
  ['Ny Baiboly', 6, 13, extended(2, 14, 13)],
  ['Alice au pays des merveilles', 11, 0, asked],
  ['Le Tour du monde en quatre-vingts jours', 11, 2, asked],
  ['Double assassinat dans la rue Morgue', 14, 3, asked],

  ["L'Enfant noir", 14, 6, { is_retroactive: true }],
  ['Les Trois Mousquetaires', 13, 3],
  ['Une si longue lettre', 12, 8],
  ['Le Chien des Baskerville', 16, 2],
  ["Lémuriens, mode d'emploi", 20, 4],
  ['Contes', 19, 7],
  ['Annales du baccalauréat, série D', 17, 10],
  ['Things Fall Apart', 15, 19],

  // Asked for at the first relay point.
  ['Batouala', 14, 2.2, asked],
  ['Batouala', 16, 1.1, asked],
  ['Jouer du valiha', 12, 5, asked],
];

/** Who waits for a title, the first in line first. */
const QUEUES: Record<string, number[]> = {
  'Bel-Ami': [5, 14, 16],
  'Traduit de la nuit': [2, 14],
  'Le Rouge et le Noir': [4, 11, 12, 14, 15, 16, 17],
  'Sans famille': [14, 16],
  'Une si longue lettre': [1],
  'Annales du baccalauréat, série D': [12, 16, 1],
  Frankenstein: [1, 14],
  'Presque-songes': [4, 14],
};

const HOURS_TO_CONFIRM: Record<string, number> = { Frankenstein: 20, 'Presque-songes': 30 };

const CANCELLED: Record<string, number> = { 'Silence à Soarano': 1 };

/** On its way back to the first relay point. */
const RETURNING = 'Premiers secours à la maison';

/** Open loans, queues and returns, chosen so that the demo accounts have something to do. */
export function seedCirculation(titles: Title[], copies: Copy[]) {
  const uuids = new Map(titles.map(({ title, uuid }) => [title, uuid]));
  const copyOf = (title: string) =>
    copies.find(({ bookUuid }) => bookUuid === uuids.get(title)) as Copy;

  const loans = LOANS.map(([title, borrowerId, days, more = {}], index): Loan => ({
    id: 1001 + index,
    uuid: uuidOf('1', 1001 + index),
    copyId: copyOf(title).id,
    borrowerId,
    status: 'active',
    is_retroactive: false,
    created_at: daysAgo(days),
    due_days: 14,
    due_date: more.status ? null : daysAgo(days - 14),
    returned_at: null,
    ...more,
  }));

  const places = Object.entries(QUEUES).flatMap(([title, memberIds]) =>
    memberIds.map((memberId, index) => {
      const hours = index === 0 ? HOURS_TO_CONFIRM[title] : undefined;
      return {
        title,
        memberId,
        status: hours ? ('confirmed' as const) : ('waiting' as const),
        copyId: hours ? copyOf(title).id : null,
        expires_at: hours ? daysAgo(-hours / 24) : null,
        created_at: daysAgo(9 - index),
      };
    }),
  );
  const cancelled = Object.entries(CANCELLED).map(([title, memberId]) => ({
    title,
    memberId,
    status: 'cancelled' as const,
    copyId: null,
    expires_at: null,
    created_at: daysAgo(20),
  }));
  const reservations = [...places, ...cancelled].map(({ title, ...row }, index): Reservation => ({
    id: index + 1,
    uuid: uuidOf('2', index + 1),
    bookUuid: uuids.get(title) ?? '',
    ...row,
  }));

  const returning = loans.find(({ copyId }) => copyId === copyOf(RETURNING).id);
  const handoverCodes: HandoverCode[] = [
    {
      token: 'retour-en-cours-de-demonstration',
      copyId: returning?.copyId ?? 0,
      loanId: returning?.id ?? 0,
      scannerId: 3,
      returnTo: { type: 'depot', id: 1 },
      issued_at: daysAgo(0.2),
      expires_at: daysAgo(-0.8),
    },
  ];
  return { loans, reservations, handoverCodes };
}
