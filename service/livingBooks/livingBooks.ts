import type {
  Booking,
  LivingBookSlot,
  LivingBookText,
  SessionStatus,
} from '../../src/api/livingBooks';
import type { Subject } from '../store';
import { livingBookRoutes } from './livingBookRoutes';
import { seedLivingBooks, seedSessions } from './seedLivingBooks';
import { sessionRoutes } from './sessionRoutes';

export interface StoredLivingBook extends LivingBookText {
  uuid: string;
  ownerId: number;
  /** Whether readers can book. */
  isOpen: boolean;
  slots: (LivingBookSlot & { uuid: string })[];
}

export interface StoredSession extends Booking {
  uuid: string;
  bookUuid: string;
  readerId: number;
  status: SessionStatus;
  /** The reader shows it at the meeting. */
  token: string;
  /** The ratings given by the living book and by the reader, 1 to 5. */
  ratings: Partial<Record<'book' | 'reader', { rating: number; comment: string | null }>>;
}

interface LivingBookTables {
  livingBooks: StoredLivingBook[];
  livingSessions: StoredSession[];
}

export const livingBooks: Subject<LivingBookTables> = {
  seed: () => ({ livingBooks: seedLivingBooks(), livingSessions: seedSessions() }),
  routes: [
    // Before the other router, which would take "sessions" for the key of a living book.
    ['/api/living-books/sessions', sessionRoutes],
    ['/api/living-books', livingBookRoutes],
  ],
};
