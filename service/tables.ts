import type { User } from '../src/api/auth';
import type { Book } from '../src/api/books';
import type { FeatureFlag } from '../src/api/featureFlags';
import type { Notification, NotificationData } from '../src/api/notifications';

/** What is worked out from other tables each time a member's record is sent: see `ownRecord`. */
type Counters =
  | 'books_count'
  | 'friends_count'
  | 'review_count'
  | 'total_borrows'
  | 'active_borrows'
  | 'corvane_messages';

export type Account = Omit<User, Counters> & { created_at: string };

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

/** A physical book and the member who has it now. */
export interface Copy {
  id: number;
  uuid: string;
  bookUuid: string;
  holderId: number;
}

export interface Loan {
  id: number;
  copyId: number;
  borrowerId: number;
  returned_at: string | null;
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
  books: Book[];
  copies: Copy[];
  loans: Loan[];
  flags: FeatureFlag[];
  /** Account ids by push token. */
  pushTokens: Map<string, number>;
  uploads: Map<string, Upload>;
}
