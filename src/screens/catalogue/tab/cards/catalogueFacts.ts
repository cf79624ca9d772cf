import type { Book } from '../../../../api/books';
import { bookFacts } from '../../../../components/book/bookFacts';
import type { Translate } from '../../../../i18n/createTranslate';

const NEW_FOR = 4 * 24 * 3600 * 1000;

function isAvailable({ copies_available_count: count, is_borrowed: isBorrowed }: Book): boolean {
  const free = count === null || count === undefined || count === '' ? NaN : Number(count);
  return Number.isNaN(free) ? !isBorrowed : free > 0;
}

function isNew(createdAt?: string): boolean {
  const age = Date.now() - Date.parse(createdAt ?? '');
  return age > 0 && age < NEW_FOR;
}

function withdrawalText(status: string, t: Translate): string {
  if (status === 'lost') return t('catalogue.withdraw_lost');
  if (status === 'damaged') return t('catalogue.withdraw_damaged');
  return t('catalogue.withdrawn');
}

function distanceOf({ distance, distance_label: label }: Book): string | null {
  if (distance === null || distance === undefined) return null;
  return label ? `${label} · ${distance}` : String(distance);
}

/** What the catalogue says of a book, in the member's language. */
export function catalogueFacts(book: Book, t: Translate) {
  const facts = bookFacts(book);
  const isFree = isAvailable(book);
  const status = t(isFree ? 'catalogue.available' : 'catalogue.borrowed');
  return {
    ...facts,
    isAvailable: isFree,
    badge: status,
    status,
    withdrawal: facts.withdrawal && {
      icon: facts.withdrawal.icon,
      text: withdrawalText(book.withdrawal_status ?? '', t),
    },
    distance: distanceOf(book),
    isNew: isNew(book.created_at),
  };
}
