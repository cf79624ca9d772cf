import type { Copy } from '../books/books';
import type { Loan } from '../borrows/borrows';
import { chance, daysAgo, uuidOf } from '../demoValues';
import type { Store } from '../store';

/** Titles whose holder cannot hand them over now, and why. */
const PASSED_ON: [title: string, reason?: string][] = [
  ["L'Affaire Lerouge", "Je suis en déplacement jusqu'à la fin du mois."],
  ['Les Malheurs de Sophie', 'Le livre est resté chez ma sœur, à Moramanga.'],
  ['Ikotofetsy sy Imahaka'],
  ["L'Origine des espèces", "Je n'ai pas encore fini de le lire."],
  ['Physiologie du goût'],
  ['Nour, 1947', 'Mon téléphone ne capte pas en ce moment, rappelez la semaine prochaine.'],
];

const UNANSWERED = [
  "L'Interférence",
  'Physique-chimie, seconde',
  "Ny Tantaran'ny Andriana",
  'Rabearivelo, une vie brève',
  'Dessiner la ville en dix minutes',
  "Cent problèmes d'échecs",
  'Le Livre des ohabolana',
  'Les Religions du monde expliquées aux enfants',
  'Le Code du travail en clair',
  'Bien manger avec peu',
  'Ourika',
  'Paul et Virginie',
];

/** Titles that were asked for before their copy was lost or given away. */
const WITHOUT_COPY = ['Heidi', 'Heidi', "Discours sur l'histoire universelle"];

const ENDED_COUNT = 26;

/** The members without books of their own. */
const FIRST_BORROWER = 25;
const BORROWERS = 50;

/**
 * Requests that need an administrator, and some ended ones. They are for copies of neighbours, so the
 * demo accounts have none of them to answer.
 */
export function seedStuckRequests({ titles, copies }: Store): Loan[] {
  const copyOf = (name: string, isThere: (copy: Copy) => boolean) => {
    const uuid = titles.find(({ title }) => title === name)?.uuid;
    const own = copies.filter((copy) => copy.bookUuid === uuid);
    return (own.find(isThere) ?? own[0]) as Copy;
  };
  const isWithNeighbour = ({ place }: Copy) => place.type === 'member' && place.id >= 12;
  const waiting = (days: number, more: Partial<Loan> = {}) => ({
    created_at: daysAgo(days),
    status: 'pending' as const,
    ...more,
  });

  const passedOn = PASSED_ON.map(([title, holder_unavailable_reason = null], n) => ({
    copy: copyOf(title, isWithNeighbour),
    ...waiting(4 + 3.3 * n, {
      holder_unavailable_at: daysAgo(1 + 3 * n),
      holder_unavailable_reason,
    }),
  }));
  // Twice each, so that they fill more than a page.
  const unanswered = [...UNANSWERED, ...UNANSWERED].map((title, n) => ({
    copy: copyOf(title, isWithNeighbour),
    ...waiting(6 + 1.4 * n, { request_reminder_at: n % 5 === 1 ? daysAgo(2 + n / 4) : null }),
  }));
  const withoutCopy = WITHOUT_COPY.map((title, n) => ({
    copy: copyOf(title, ({ withdrawal_status: status }) => !!status),
    ...waiting(9 + 6 * n),
  }));
  const ended = Array.from({ length: ENDED_COUNT }, (_, n) => {
    const end = daysAgo(2 + 2.5 * n);
    return {
      copy: copyOf(UNANSWERED[n % UNANSWERED.length] as string, isWithNeighbour),
      created_at: daysAgo(2 + 2.5 * n + 3 + 20 * chance(n, 31)),
      status: 'cancelled' as const,
      ...(n % 3 === 0 && { expired_at: end }),
      ...(n % 3 === 1 && { rejected_at: end }),
    };
  });
  return [...passedOn, ...unanswered, ...withoutCopy, ...ended].map(({ copy, ...row }, n) => ({
    id: 3001 + n,
    uuid: uuidOf('1', 3001 + n),
    copyId: copy.id,
    borrowerId: FIRST_BORROWER + ((7 * n) % BORROWERS),
    is_retroactive: false,
    due_days: 14,
    due_date: null,
    returned_at: null,
    ...row,
  }));
}
