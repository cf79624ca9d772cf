import type { Book, BookQueue } from '../../../api/books';
import { formatDate } from '../../../utils/dates';

export type QueueInfo = Pick<
  BookQueue,
  'totalInQueue' | 'userPosition' | 'estimatedDate' | 'queueMembers'
>;

/** What the member would get by asking for the title now. */
export type QueueDisplay =
  | { kind: 'available' }
  | { kind: 'queue'; position: number; dateStr: string | null };

/** The service spells these fields in several ways. */
export interface QueueAnswer extends Partial<BookQueue> {
  total_in_queue?: number;
  user_position?: number | null;
  userEstimatedDate?: string | null;
  estimated_date?: string | null;
}

export const readQueue = (queue: QueueAnswer): QueueInfo => ({
  totalInQueue: queue.totalInQueue ?? queue.total_in_queue ?? 0,
  userPosition: queue.userPosition ?? queue.user_position ?? null,
  estimatedDate: queue.estimatedDate ?? queue.userEstimatedDate ?? queue.estimated_date ?? null,
  queueMembers: queue.queueMembers ?? [],
});

function isFreeNow(book: Book | null, freeCopies: number): boolean {
  const count = book?.copies_available_count ?? '';
  if (count !== '' && !Number.isNaN(Number(count))) return Number(count) > 0;
  return !!book?.is_available || freeCopies > 0;
}

/** The member has a copy and no other one is free: there is nothing to ask for. */
export const readsLastCopy = (book: Book | null) =>
  !!book?.has_borrowed_active && !book?.is_available;

export function queueDisplay(
  book: Book | null,
  freeCopies: number,
  queue: QueueInfo | null,
): QueueDisplay | null {
  if (readsLastCopy(book)) return null;
  if (queue && queue.totalInQueue > 0) {
    const { userPosition, totalInQueue, estimatedDate } = queue;
    const position = userPosition && userPosition > 0 ? userPosition : totalInQueue + 1;
    const dateStr = formatDate(estimatedDate, {
      weekday: undefined,
      day: '2-digit',
      month: '2-digit',
    });
    return { kind: 'queue', position, dateStr: dateStr || null };
  }
  return isFreeNow(book, freeCopies) ? { kind: 'available' } : null;
}
