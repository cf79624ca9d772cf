import type { Book, BookQueue } from '../../../api/books';
import { numericDate } from '../../../utils/dates';

/** What the member would get by asking for the title now. */
export type QueueDisplay =
  { kind: 'available' } | { kind: 'queue'; position: number; dateStr: string | null };

function isFreeNow(book: Book | null, freeCopies: number): boolean {
  const count = book?.copies_available_count ?? '';
  if (count !== '' && !Number.isNaN(Number(count))) return Number(count) > 0;
  return freeCopies > 0 || !!book?.is_available;
}

/** Null for a title that has neither a free copy nor a queue. */
export function queueDisplay(
  book: Book | null,
  freeCopies: number,
  queue: Partial<BookQueue> | null | undefined,
): QueueDisplay | null {
  const { userPosition, totalInQueue = 0, estimatedDate } = queue ?? {};
  if (totalInQueue === 0) return isFreeNow(book, freeCopies) ? { kind: 'available' } : null;
  const position = Math.max(0, Number(userPosition)) || totalInQueue + 1;
  return { kind: 'queue', position, dateStr: numericDate(estimatedDate) || null };
}
