import { isReservedFor, type Book, type BookQueue } from '../../../api/books';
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
  const { userPosition, totalInQueue = 0, estimatedDate, queueMembers } = queue ?? {};
  const ownRank = Math.max(0, Number(userPosition));
  // Copies that are kept for members do not count as free.
  const served = queueMembers?.filter(isReservedFor).length ?? 0;
  if (!ownRank && freeNow(book, freeCopies) > totalInQueue - served) return { kind: 'available' };
  if (totalInQueue === 0) return null;
  const position = ownRank || totalInQueue + 1;
  return { kind: 'queue', position, dateStr: numericDate(estimatedDate) || null };
}
