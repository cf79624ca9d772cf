import type { Book } from '../../api/books';
import type { IconName } from '../../theme/iconName';

const isSet = (value: unknown) => value !== null && value !== undefined && value !== '';

const firstFigure = (...values: unknown[]) => Number(values.find(isSet)) || 0;

const WITHDRAWALS: Record<string, { icon: IconName; text: string }> = {
  lost: { icon: 'x-circle', text: 'Perdu' },
  damaged: { icon: 'alert-triangle', text: 'Endommagé' },
};
const WITHDRAWN = { icon: 'archive', text: 'Retiré' };

const freeCopies = ({ copies_available_count: count }: Book) =>
  isSet(count) ? Number(count) : NaN;

/** Without a count of free copies, the catalogue and a book's page go by the loans, other cards by `is_available`. */
export function isAvailable(book: Book): boolean {
  const free = freeCopies(book);
  return Number.isNaN(free) ? !book.is_borrowed : free > 0;
}

/** The service's answers name the same facts differently, and send some figures as text. */
export function bookFacts(book: Book) {
  const { is_available: flag, withdrawal_status: withdrawal } = book;
  const free = freeCopies(book);
  const isAvailable = Number.isNaN(free) ? flag !== false && flag !== 0 : free > 0;
  const status = isAvailable ? 'Disponible' : 'Emprunté';
  return {
    isAvailable,
    status,
    badge: free > 1 ? `${free} dispo.` : status,
    withdrawal: withdrawal ? (WITHDRAWALS[withdrawal] ?? WITHDRAWN) : null,
    rating: firstFigure(book.rating, book.average_rating),
    reviews: firstFigure(book.review_count, book.reviews_count),
    wishes: firstFigure(book.wishlist_count),
    distance: [book.distance, book.distanceKm].find(isSet) ?? null,
    place: book.distance_label || book.holder_name || book.depot_name || null,
    hasSummary: !!book.description?.trim(),
  };
}

export type BookFacts = ReturnType<typeof bookFacts>;
