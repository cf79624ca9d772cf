import type { User } from '../src/api/auth';
import type { Book, Condition, WithdrawalStatus } from '../src/api/books';
import type { FeatureFlag } from '../src/api/featureFlags';
import type { Notification, NotificationData } from '../src/api/notifications';
import type { Organization } from '../src/api/places';
import type { Review } from '../src/api/reviews';
import type { SearchMiss } from '../src/api/searchMisses';
import type { InventorySession, StoredCatalogRequest } from './cataloguing/tables';

/** What is worked out from other tables each time a member's record is sent: see `ownRecord`. */
type Counters =
  | 'relay_depot_name'
  | 'books_count'
  | 'friends_count'
  | 'review_count'
  | 'total_borrows'
  | 'active_borrows'
  | 'corvane_messages';

export type Account = Omit<User, Counters> & {
  created_at: string;
  /** When a relay member can be met. */
  relay_hours?: string | null;
};

/** One sign-in on one device. */
export interface Session {
  accountId: number;
  refreshToken: string;
  /** Every access token handed out in this session, with the end of its life. */
  accessTokens: Map<string, number>;
}

export interface Code {
  accountId: number;
  purpose: 'phone' | 'password';
  code: string;
  resetToken: string;
  expiresAt: number;
  wrongTries: number;
}

export interface Friendship {
  requesterId: number;
  receiverId: number;
  status: 'pending' | 'accepted';
  created_at: string;
}

export interface Message {
  uuid: string;
  senderId: number;
  receiverId: number;
  content: string;
  is_read: boolean;
  created_at: string;
}

export interface StoredNotification extends Notification {
  accountId: number;
  data: NotificationData;
  is_read: boolean;
  is_pinned: boolean;
  created_at: string;
}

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

/** A copy put somewhere else by hand; loans are told by their own rows. */
export interface Move {
  copyId: number;
  from: Place;
  to: Place;
  created_at: string;
}

/** What members did. What time makes of it, such as "overdue", is worked out: see `loanState`. */
export type LoanStatus = 'pending' | 'accepted' | 'active' | 'returned' | 'cancelled';

/** A loan of a copy, from its request on. */
export interface Loan {
  id: number;
  uuid: string;
  copyId: number;
  borrowerId: number;
  status: LoanStatus;
  /** Declared afterwards, so nobody knows yet where the copy goes back to: it can be claimed. */
  is_retroactive: boolean;
  original_lender_name?: string | null;
  /** The time of the request, and from the hand-over on, that of the hand-over. */
  created_at: string;
  /** How long the borrower wants the book. */
  due_days: number;
  /** Counted from the hand-over. */
  due_date: string | null;
  returned_at: string | null;
  /** The lender cannot hand the copy over now: the administrators look for a way. */
  holder_unavailable_at?: string | null;
  /** The loan was noted before the copy was fetched from this relay point. */
  pickup_depot_id?: number | null;
  /** How many more days the borrower asked the administrators for. */
  extension_days?: number;
}

/** A code that is out for a copy, or was: whoever it names takes the copy over by scanning it. */
export interface HandoverCode {
  token: string;
  copyId: number;
  /** The loan that the scan begins, or ends when the code says where the copy goes. */
  loanId: number;
  scannerId: number;
  returnTo: Place | null;
  expires_at: string;
  isUsed: boolean;
}

/** A place in a title's waiting queue. */
export interface Reservation {
  id: number;
  uuid: string;
  bookUuid: string;
  memberId: number;
  status: 'waiting' | 'confirmed' | 'cancelled' | 'expired' | 'converted';
  /** Once confirmed, the copy that is kept for the member, and until when. */
  copyId: number | null;
  expires_at: string | null;
  created_at: string;
}

/** What the association has decided for everyone. */
export interface LendingSettings {
  /** How long a late borrower may still bring a book that others wait for to a relay point. */
  relay_grace_days: number;
  reservation_confirm_hours: number;
  qr_handover_hours: number;
  qr_return_hours: number;
}

/** A heart: the member wishes to read the title. */
export interface Wish {
  bookUuid: string;
  memberId: number;
}

export interface StoredReview extends Omit<Review, 'author_name'> {
  bookUuid: string;
  memberId: number;
  created_at: string;
}

/** A day, written as a date, on which a member read. */
export interface ReadingDay {
  memberId: number;
  day: string;
}

export interface StoredSearchMiss extends SearchMiss {
  memberId: number;
  isbn: string | null;
}

/** A relay point. Its books, its manager's name and whether it is open are worked out. */
export interface RelayPoint {
  id: number;
  uuid: string;
  name: string;
  address: string;
  city: string;
  description: string | null;
  phone: string;
  latitude: number;
  longitude: number;
  opening_hours: string | null;
  /** "member": kept at a member's home. */
  type: 'member' | 'partner';
  member_id: number | null;
  is_active: boolean;
}

export interface Upload {
  bytes: Uint8Array<ArrayBuffer>;
  type: string;
}

/** Everything the service knows. Counts and states seen by members are derived from these rows. */
export interface Tables {
  /** The last numeric key given to a row made after the start. */
  lastId: number;
  accounts: Account[];
  /** Hashes by account id, kept apart so that no answer can carry one. */
  passwords: Map<number, string>;
  sessions: Session[];
  /** Times of the failed sign-ins of a phone number. */
  failedSignIns: Map<string, number[]>;
  codes: Code[];
  friendships: Friendship[];
  messages: Message[];
  notifications: StoredNotification[];
  organization: Omit<Organization, 'books_count'> & {
    opening_hours: string;
    /** Whoever takes books back there. */
    manager_id: number | null;
  };
  settings: LendingSettings;
  relayPoints: RelayPoint[];
  titles: Title[];
  copies: Copy[];
  moves: Move[];
  loans: Loan[];
  handoverCodes: HandoverCode[];
  reservations: Reservation[];
  wishes: Wish[];
  reviews: StoredReview[];
  searchMisses: StoredSearchMiss[];
  catalogRequests: StoredCatalogRequest[];
  inventorySessions: InventorySession[];
  readingDays: ReadingDay[];
  /** Until then the catalogue's list answers that it gets too many requests. */
  busyUntil: number;
  flags: FeatureFlag[];
  /** Account ids by push token. */
  pushTokens: Map<string, number>;
  uploads: Map<string, Upload>;
}
