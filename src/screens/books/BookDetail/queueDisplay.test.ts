import type { Book, BookQueue } from '../../../api/books';
import { queueDisplay } from './queueDisplay';

const AVAILABLE = { kind: 'available' };

test.each<[Partial<Book>, number, Partial<BookQueue> | null, object | null]>([
  [{ copies_available_count: '3', is_available: 0 }, 0, null, AVAILABLE],
  [{ copies_available_count: '0', is_available: 1 }, 1, null, null],
  [{ copies_available_count: 'beaucoup', is_available: 1 }, 0, null, AVAILABLE],
  [{ copies_available_count: null }, 1, { totalInQueue: 0 }, AVAILABLE],
  [{}, 0, null, null],
  [{}, 0, { totalInQueue: 3 }, { kind: 'queue', position: 4, dateStr: null }],
  [
    { copies_available_count: 2 },
    2,
    { totalInQueue: 2, estimatedDate: '2025-03-02T21:30:00Z' },
    { kind: 'queue', position: 3, dateStr: '03/03/2025' },
  ],
  [
    { copies_available_count: 3 },
    3,
    { totalInQueue: 1 },
    { kind: 'queue', position: 2, dateStr: null },
  ],
  [
    { copies_available_count: 3 },
    3,
    { totalInQueue: 3, userPosition: 2 },
    { kind: 'queue', position: 2, dateStr: null },
  ],
])('%j with %d free copies and the queue %j', (book, freeCopies, queue, expected) => {
  const shown = { uuid: 'b', title: 'Bel-Ami', ...book };
  expect(queueDisplay(shown, freeCopies, queue)).toEqual(expected);
});
