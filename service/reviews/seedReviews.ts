/*
 * Derives demo reviews from the returned loans, so each one comes from a member who has had the
 * book. Most titles get a short line without text, while the one named in LONG_TITLE gets the
 * written reviews of LONG.
 */
import type { Copy, Title } from '../books/books';
import type { Loan } from '../borrows/borrows';
import { chance, pick, uuidOf } from '../demoValues';
import type { StoredReview } from './reviews';

const SHORT: Record<number, string[]> = {
  3: ['Agréable', 'Pas mal du tout', 'Un peu long'],
  4: ['Très bonne lecture', 'Je recommande', 'Une belle surprise'],
  5: ['Un coup de cœur', 'À lire absolument', 'Je le relirai'],
};

const LONG_TITLE = 'Les Misérables';
/**
 * Keyed by account id. An entry appears only if that member has a returned loan of the title.
 */
const LONG: Record<number, Pick<StoredReview, 'title' | 'rating' | 'body' | 'likedBy'>> = {
  1: {
    title: 'Mille pages, et pas une de trop',
    rating: 5,
    body: "Je l'ai lu dans le taxi-be pendant deux semaines. J'ai raté mon arrêt trois fois.",
    likedBy: [2, 3, 4, 11, 14, 16, 23],
  },
  11: {
    title: 'Gavroche vaut le détour',
    rating: 4,
    body: "Les chapitres sur les égouts m'ont perdue, les barricades m'ont rattrapée.",
    likedBy: [1, 14],
  },
  14: { title: 'Long, mais quel souffle', rating: 4, body: null, likedBy: [] },
  23: {
    title: 'Un livre qui voyage bien',
    rating: 5,
    body: "Reçu à Toamasina, rendu à Antananarivo. L'évêque et les chandeliers : à lire aux enfants.",
    likedBy: [1],
  },
};

export function seedReviews(titles: Title[], copies: Copy[], loans: Loan[]): StoredReview[] {
  const bookOf = new Map(copies.map(({ id, bookUuid }) => [id, bookUuid]));
  const longUuid = titles.find(({ title }) => title === LONG_TITLE)?.uuid;
  const reviews = new Map<string, StoredReview>();
  for (const { id, copyId, borrowerId, status, returned_at: returnedAt } of loans) {
    const bookUuid = bookOf.get(copyId);
    const long = bookUuid === longUuid ? LONG[borrowerId] : undefined;
    // For the long title, borrowers without an entry stay silent. For other books a draw below 0.5
    // does.
    const isSilent = bookUuid === longUuid ? !long : chance(id, 41) < 0.5;
    if (!bookUuid || status !== 'returned' || isSilent) continue;
    // The exponent favours high ratings: a draw of 0.25 gives 5 - 0 = 5, 0.5 gives 5 - 1 = 4 and
    // 0.9 gives 5 - 2 = 3. Draws from 0 to below 1 stay within the keys of SHORT.
    const rating = 5 - Math.floor(3 * chance(id, 42) ** 1.5);
    // The key allows one review per book and member, so a later loan of the same book replaces the
    // earlier review. The long entry is spread last, to override the drawn title and rating.
    reviews.set(`${bookUuid} ${borrowerId}`, {
      uuid: uuidOf('4', id),
      bookUuid,
      memberId: borrowerId,
      rating,
      title: pick(SHORT[rating] ?? [''], id, 43),
      body: null,
      likedBy: [],
      created_at: returnedAt ?? '',
      ...long,
    });
  }
  return [...reviews.values()];
}
