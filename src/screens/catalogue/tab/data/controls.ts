import type { BookSort } from '../../../../api/books';

export type SubTab = 'list' | 'map' | 'wishlist';

/** What narrows the list, as far as the member chooses it on the page. */
export interface Filters {
  /** The search text once the member has stopped typing. */
  query: string;
  genre: string;
  sort: BookSort;
  language: string;
  /** Only titles of which two copies or more are free. */
  multiCopy: boolean;
}

export const ALL = 'Tous';

export const NO_FILTERS: Filters = {
  query: '',
  genre: ALL,
  sort: 'recent',
  language: ALL,
  multiCopy: false,
};

/** Whose books are shown: everybody's, the member's own, or those of the head office. */
export type Shelf = 'whole' | 'mine' | 'org';
