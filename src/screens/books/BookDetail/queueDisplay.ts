import type { Book, BookQueue } from '../../../api/books';
import { numericDate } from '../../../utils/dates';

/** What the member would get by asking for the title now. */
export type QueueDisplay =
  { kind: 'available' } | { kind: 'queue'; position: number; dateStr: string | null };

function freeNow(book: Book | null, freeCopies: number): number {
  const count = book?.copies_available_count ?? '';
  if (count !== '' && !Number.isNaN(Number(count))) return Number(count);
  return Math.max(freeCopies, book?.is_available ? 1 : 0);
}

/** Null for a title that has neither a free copy nor a queue. */
export function queueDisplay(
  book: Book | null,
  freeCopies: number,
  queue: Partial<BookQueue> | null | undefined,
): QueueDisplay | null {
  const { userPosition, totalInQueue = 0, estimatedDate } = queue ?? {};
  if (totalInQueue === 0) return freeNow(book, freeCopies) > 0 ? { kind: 'available' } : null;
  const position = Math.max(0, Number(userPosition)) || totalInQueue + 1;
  return { kind: 'queue', position, dateStr: numericDate(estimatedDate) || null };
}
