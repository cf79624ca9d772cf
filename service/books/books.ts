import type { Book, Condition, WithdrawalStatus } from '../../src/api/books';
import type { Subject } from '../store';
import { bookLists } from './bookLists';
import { covers } from './covers';
import { oneBook } from './oneBook';
import { seedCopies } from './seedCopies';
import { seedMoves } from './seedJourney';
import { seedTitles, seedWishes } from './seedTitles';

type BookFact =
  | 'title'
  | 'subtitle'
  | 'author'
  | 'genre'
  | 'description'
  | 'language'
  | 'publisher'
  | 'published_year'
  | 'pages'
  | 'tags'
  | 'isbn'
  | 'isbn10'
  | 'condition_state'
  | 'cover_url';

/** A title of the catalogue. Whether it is free, where and for whom: see `catalogue.ts`. */
export type Title = Required<Pick<Book, BookFact>> & {
  id: number;
  uuid: string;
  created_at: string;
};

/** "unknown" is the head office. */
export type Place = { type: 'member' | 'depot'; id: number } | { type: 'unknown' };

/** A physical book. While it is lent, its place stays that of the lender. */
export interface Copy {
  id: number;
  uuid: string;
  bookUuid: string;
  place: Place;
  condition_state: Condition;
  condition_notes: string | null;
  withdrawal_status: WithdrawalStatus | null;
  withdrawal_reason: string | null;
  created_at: string;
}

/** A change of a copy's place. Loans are no moves: they have rows of their own. */
export interface Move {
  copyId: number;
  from: Place;
  to: Place;
  created_at: string;
}

export interface Wish {
  bookUuid: string;
  memberId: number;
}

interface BookTables {
  titles: Title[];
  copies: Copy[];
  moves: Move[];
  wishes: Wish[];
  /** Until this time the catalogue's list answers that it gets too many requests: see `/demo/rush`. */
  busyUntil: number;
}

export const books: Subject<BookTables> = {
  seed() {
    const titles = seedTitles();
    const copies = seedCopies(titles);
    return {
      titles,
      copies,
      moves: seedMoves(titles, copies),
      wishes: seedWishes(titles),
      busyUntil: 0,
    };
  },
  routes: [
    ['/api/books', bookLists],
    ['/api/books', oneBook],
    ['/uploads/covers', covers],
  ],
};
