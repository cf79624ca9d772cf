import type { Book } from '../../../../api/books';
import type { IconName } from '../../../../feedback/Icon';
import type { TranslationKey } from '../../../../i18n/fr';

const NEW_FOR = 4 * 24 * 3600 * 1000;

/** Figures come as numbers or as numeric text; anything else counts for nothing. */
const figure = (...values: unknown[]): number => {
  const given = values.find((value) => value !== null && value !== undefined);
  return Number(given) || 0;
};

function isAvailable({ copies_available_count: free, is_borrowed: isBorrowed }: Book): boolean {
  const count = free === null || free === undefined || free === '' ? NaN : Number(free);
  return Number.isNaN(count) ? !isBorrowed : count > 0;
}

function isNew(createdAt?: string): boolean {
  const age = Date.now() - Date.parse(createdAt ?? '');
  return age > 0 && age < NEW_FOR;
}

interface Withdrawal {
  icon: IconName;
  text: TranslationKey;
}

function withdrawalOf(status: Book['withdrawal_status']): Withdrawal | null {
  if (!status) return null;
  if (status === 'lost') return { icon: 'x-circle', text: 'catalogue.withdraw_lost' };
  if (status === 'damaged') return { icon: 'alert-triangle', text: 'catalogue.withdraw_damaged' };
  return { icon: 'archive', text: 'catalogue.withdrawn' };
}

function distanceOf({ distance, distance_label: label }: Book): string | null {
  if (distance === null || distance === undefined) return null;
  return label ? `${label} · ${distance}` : String(distance);
}

/** What a card says of a book, whichever fields the service has filled. */
export const bookFacts = (book: Book) => ({
  isAvailable: isAvailable(book),
  isNew: isNew(book.created_at),
  withdrawal: withdrawalOf(book.withdrawal_status),
  distance: distanceOf(book),
  rating: figure(book.rating, book.average_rating),
  reviews: figure(book.review_count, book.reviews_count),
  wishes: figure(book.wishlist_count),
  hasSummary: !!book.description?.trim(),
});
