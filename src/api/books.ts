import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { saysNow } from './client/proofs';
import { saveOver, type Edit } from './client/saveOver';

/** A number, or words in its place: "vers 1900", "3,3 km". */
type Figure = number | string | null;

/** "unknown" is the head office. */
export type LocationType = 'member' | 'depot' | 'unknown';
/** Any other value counts as withdrawn too. */
export type WithdrawalStatus = 'lost' | 'damaged' | 'withdrawn' | (string & {});
export type Condition = 'Neuf' | 'Bon état' | 'Acceptable' | 'Usé';
export const CONDITIONS: Condition[] = ['Neuf', 'Bon état', 'Acceptable', 'Usé'];

/** A title of the catalogue. Lists give part of the fields, the book's own page all of them. */
export interface Book {
  uuid: string;
  id?: number;
  title: string;
  subtitle?: string | null;
  author?: string | null;
  genre?: string | null;
  description?: string | null;
  language?: string | null;
  publisher?: string | null;
  published_year?: Figure;
  pages?: Figure;
  tags?: string[] | null;
  isbn?: string | null;
  isbn10?: string | null;
  isbn_source?: string | null;
  condition_state?: string | null;
  /** An absolute address, or a path on the service. */
  cover_url?: string | null;
  /** On another host; preferred to `cover_url`. */
  cover_external?: string | null;
  created_at?: string;

  is_available?: Flag | null;
  copies_available_count?: Figure;
  is_borrowed?: Flag | null;
  active_borrower_name?: string | null;
  queue_count?: number;
  borrow_count?: number;
  rating?: number | null;
  average_rating?: number | null;
  review_count?: number | null;
  reviews_count?: number | null;
  wishlist_count?: number | null;
  in_wishlist?: Flag;
  has_borrowed_returned?: Flag;

  holder_uuid?: string | null;
  holder_name?: string | null;
  current_holder_name?: string | null;
  copy_holder_uuid?: string | null;
  copy_holder_name?: string | null;
  owner_name?: string | null;
  owner_city?: string | null;
  city?: string | null;
  location_type?: LocationType | null;
  current_location_type?: LocationType | null;
  depot_name?: string | null;
  distance?: Figure;
  distanceKm?: number | null;
  distance_label?: string | null;

  /** Only on rows that stand for one copy: the books of a relay point or a member. */
  copy_uuid?: string | null;
  copy_count?: number;
  active_borrows?: number;
  withdrawal_status?: WithdrawalStatus | null;
  withdrawal_reason?: string | null;
}

export interface QueueRow {
  borrow_uuid?: string;
  uuid?: string;
  queue_position?: number;
  status: 'pending' | 'accepted' | 'waiting' | 'confirmed';
  borrower_uuid?: string | null;
  borrower_name?: string | null;
  borrower_avatar_url?: string | null;
  borrower_phone?: string | null;
  borrower_city?: string | null;
  queue_expires_at?: string | null;
  can_skip?: Flag;
}

/** A copy is kept for them: their request was accepted, or it is their turn to confirm. */
export const isReservedFor = ({ status }: QueueRow) => ['accepted', 'confirmed'].includes(status);

export interface BookCopy {
  uuid: string;
  condition_state?: Condition | null;
  condition_notes?: string | null;
  current_location_type?: LocationType | null;
  current_holder_id?: number | null;
  holder_uuid?: string | null;
  holder_name?: string | null;
  current_depot_id?: number | null;
  depot_name?: string | null;
  is_available?: Flag;
  withdrawal_status?: WithdrawalStatus | null;
  active_borrow_id?: number | null;
  active_borrower_name?: string | null;
  due_date?: string | null;
  borrow_history_count?: number;
  last_returned_at?: string | null;
  queue_members?: QueueRow[];
  distance?: Figure;
  distance_display?: string | null;
}

export interface BookQueue {
  totalInQueue: number;
  userPosition: number | null;
  estimatedDate: string | null;
  copiesAvailable: number;
  canSkipQueue: Flag;
  queueMembers: QueueRow[];
}

export interface ExternalBook {
  title: string;
  author?: string | null;
  isbn?: string | null;
  coverUrl?: string | null;
  coverExternal?: string | null;
  description?: string | null;
  publisher?: string | null;
  publishedDate?: string | null;
  publishedYear?: Figure;
  pages?: Figure;
  source?: string | null;
}

export interface NearbyCopy {
  copyUuid: string;
  bookUuid: string;
  title: string;
  author?: string | null;
  coverUrl?: string | null;
  coverExternal?: string | null;
  distanceKm?: number | null;
  locationType: LocationType;
  holder?: { name: string; city?: string | null } | null;
  depot?: { name: string; city?: string | null } | null;
  isAvailable: boolean;
  borrow?: { borrowerName: string } | null;
}

export type BookSort = 'recent' | 'popular' | 'rating' | 'distance' | 'title';

/** The author page searches by `search`, the catalogue by `q`. */
export interface BookQuery {
  page?: number;
  limit?: number;
  q?: string;
  search?: string;
  genre?: string;
  sort?: BookSort;
  condition?: string;
  available?: 1;
  wishlist_only?: true;
  language?: string;
  lat?: number;
  lng?: number;
}

export interface BookStats {
  total: number;
  available: number;
  borrowed: number;
}

/** With "+" for a blank, unlike `withQuery`. */
function formQuery(query: BookQuery): string {
  const given = Object.entries(query).filter(([, value]) => value !== undefined && value !== '');
  return new URLSearchParams(given.map(([name, value]) => [name, String(value)])).toString();
}

/** `uuid` and `id` are there when the catalogue has the title already. */
export interface IsbnRecord {
  title?: string | null;
  subtitle?: string | null;
  author?: string | null;
  publisher?: string | null;
  published_year?: Figure;
  description?: string | null;
  genre?: string | null;
  language?: string | null;
  pages?: Figure;
  tags?: string[] | null;
  coverUrl?: string | null;
  cover_external?: string | null;
  cover_url?: string | null;
  cover?: string | null;
  isbn_source?: string | null;
  uuid?: string;
  id?: number;
}

export interface NewBook {
  title: string;
  subtitle?: string;
  author: string;
  publisher?: string;
  genre?: string;
  language?: string;
  description?: string;
  published_year?: number;
  pages?: number;
  tags?: string[];
  isbn?: string;
  isbn_source?: string;
  cover_external?: string;
  condition_state: Condition;
  initial_copy_location_type: LocationType;
  initial_copy_count: number;
  initial_copy_depot_id?: number;
  initial_copy_holder_id?: number;
}

export interface CreatedBook {
  uuid: string;
  /** The catalogue had the title: only the copies are new. */
  existing: Flag;
  cover_missing: Flag;
  copies_added: number;
  copies_total?: number | null;
}

export interface JourneyEvent {
  type: string;
  lat?: number | null;
  lng?: number | null;
  label?: string | null;
  sub?: string | null;
  ts?: string | null;
  copyIndex?: number;
}

export interface BookJourney {
  book?: Partial<Book>;
  events: JourneyEvent[];
  stats?: {
    total_stops?: number;
    unique_locations?: number;
    unique_holders?: number;
    total_distance_km?: number;
  };
}

export const books = {
  list: (query: BookQuery) => api.list<Book, { status: number }>(`/api/books?${formQuery(query)}`),
  ofGenre: (genre: string) => api.list<Book>(withQuery('/api/books', { genre, limit: 6 })),
  /** The titles of which the member holds a copy: 50 a page, or all without `page`. */
  mine: (page?: number) =>
    api.list<Book>(withQuery('/api/books/mine', { page, limit: page && 50 })),
  get: (uuid: string) => api.get<Book>(path`/api/books/${uuid}`),
  create: (book: NewBook) => changing('books', 'copies').post<CreatedBook>('/api/books', book),
  update: (uuid: string, edit: Edit<Book, Partial<Book>>) =>
    saveOver(
      () => books.get(uuid),
      edit,
      (texts) => changing('books').put(path`/api/books/${uuid}`, texts),
    ),
  uploadCover: (uuid: string, cover: FormData) =>
    changing('books').upload<{ cover_url?: string; cover_external?: string | null }>(
      path`/api/books/${uuid}/cover`,
      cover,
    ),
  findByIsbn: (isbn: string) =>
    api.get<IsbnRecord, { source: string; exists_locally: Flag }>(path`/api/books/isbn/${isbn}`),
  queue: (uuid: string) => api.get<BookQueue>(path`/api/books/${uuid}/queue`),
  journey: (uuid: string) => api.get<BookJourney>(path`/api/books/${uuid}/journey`),
  claimable: (uuid: string) => api.get<{ claimable: Flag }>(path`/api/books/${uuid}/claimable`),
  restore: (uuid: string) => changing('books', 'copies').delete(path`/api/books/${uuid}/withdraw`),
  stats: () => api.get<BookStats>('/api/books/stats'),
  wishlist: () => api.list<{ uuid: string }>('/api/books/wishlist'),
  /** The service can only toggle a wish: `wanted` tells two taps apart, and whether a lost one has counted. */
  toggleWishlist: (uuid: string, wanted?: boolean) =>
    changing('wishes').post(
      path`/api/books/${uuid}/wishlist`,
      {},
      {
        wanted,
        proof: saysNow(
          () => books.get(uuid),
          ({ in_wishlist: isWished }) =>
            isWished === undefined || wanted === undefined ? undefined : !!isWished === wanted,
        ),
      },
    ),
  searchExternal: (text: string) =>
    api.list<ExternalBook>(withQuery('/api/books/search-external', { q: text })),
  nearby: (radius: number) =>
    api.list<NearbyCopy>(withQuery('/api/books/nearby', { radius, limit: 100 })),
  atDepot: (depotId: number | string) => api.list<Book>(path`/api/depots/${depotId}/books`),
  ofMember: (uuid: string) => api.list<Book>(path`/api/users/${uuid}/books`),
};
