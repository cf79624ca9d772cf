import type { Book } from '../../src/api/books';
import type { Copy, Loan } from '../tables';

const bookUuid = (id: number) => `b0000000-0000-4000-8000-${String(id).padStart(12, '0')}`;

const TITLES: [title: string, author: string][] = [
  ['Les Misérables', 'Victor Hugo'],
  ['Le Comte de Monte-Cristo', 'Alexandre Dumas'],
  ['Madame Bovary', 'Gustave Flaubert'],
  ['Germinal', 'Émile Zola'],
  ['Candide', 'Voltaire'],
  ['Le Tour du monde en quatre-vingts jours', 'Jules Verne'],
  ['Vingt mille lieues sous les mers', 'Jules Verne'],
  ['Les Fleurs du mal', 'Charles Baudelaire'],
  ['Presque-songes', 'Jean-Joseph Rabearivelo'],
  ['Traduit de la nuit', 'Jean-Joseph Rabearivelo'],
  ['Fables', 'Jean de La Fontaine'],
  ['Bel-Ami', 'Guy de Maupassant'],
  ['Le Rouge et le Noir', 'Stendhal'],
  ['Cyrano de Bergerac', 'Edmond Rostand'],
  ['Arsène Lupin, gentleman cambrioleur', 'Maurice Leblanc'],
  ['Le Mystère de la chambre jaune', 'Gaston Leroux'],
  ['Contes', 'Charles Perrault'],
  ['Lettres persanes', 'Montesquieu'],
];

export const seedBooks = (): Book[] =>
  TITLES.map(([title, author], index) => ({ uuid: bookUuid(index + 1), title, author }));

/** Who holds the copies, over and over: mostly the second member and the relay. */
const HOLDERS = [2, 3, 2, 4, 3, 1];

export const seedCopies = (): Copy[] =>
  TITLES.map((_, index) => ({
    id: index + 1,
    uuid: `e0000000-0000-4000-8000-${String(index + 1).padStart(12, '0')}`,
    bookUuid: bookUuid(index + 1),
    holderId: HOLDERS[index % HOLDERS.length] ?? 2,
  }));

/** Copy, borrower and, once it is over, how many days ago the loan ended. */
const LOANS: [copyId: number, borrowerId: number, daysAgo?: number][] = [
  [1, 1, 200],
  [2, 1, 160],
  [4, 11, 150],
  [9, 1, 120],
  [5, 2, 90],
  [10, 4, 75],
  [1, 11, 60],
  [14, 2, 41],
  [7, 1, 30],
  [3, 4, 12],
  [6, 1],
  [12, 1],
];

export const seedLoans = (): Loan[] =>
  LOANS.map(([copyId, borrowerId, daysAgo], index) => ({
    id: index + 1,
    copyId,
    borrowerId,
    returned_at: daysAgo
      ? new Date(Date.now() - daysAgo * 24 * 3600 * 1000).toISOString()
      : null,
  }));
