import type { Book } from '../../api/books';
import type { IconName } from '../../theme/iconName';

const isGiven = (value: unknown) => value !== null && value !== undefined && value !== '';

/** The first value that is set. The service also sends figures as text. */
const figure = (...values: unknown[]) => Number(values.find(isGiven)) || 0;

const WITHDRAWALS: Record<string, { icon: IconName; text: string }> = {
  lost: { icon: 'x-circle', text: 'Perdu' },
  damaged: { icon: 'alert-triangle', text: 'Endommagé' },
};
const WITHDRAWN = { icon: 'archive', text: 'Retiré' };

/** The service's answers name the same facts differently. */
export function bookFacts(book: Book) {
  const { copies_available_count: count, is_available: flag, withdrawal_status: left } = book;
  const free = isGiven(count) ? Number(count) : NaN;
  const isAvailable = Number.isNaN(free) ? flag !== false && flag !== 0 : free > 0;
  const status = isAvailable ? 'Disponible' : 'Emprunté';
  return {
    isAvailable,
    status,
    badge: free > 1 ? `${free} dispo.` : status,
    withdrawal: left ? (WITHDRAWALS[left] ?? WITHDRAWN) : null,
    rating: figure(book.rating, book.average_rating),
    reviews: figure(book.review_count, book.reviews_count),
    wishes: figure(book.wishlist_count),
    distance: [book.distance, book.distanceKm].find(isGiven) ?? null,
    place: book.distance_label || book.holder_name || book.depot_name || null,
    hasSummary: !!book.description?.trim(),
  };
}

export type BookFacts = ReturnType<typeof bookFacts>;
