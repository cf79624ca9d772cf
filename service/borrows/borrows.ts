import type { Place } from '../books/books';
import type { Subject } from '../store';
import { borrowRoutes } from './borrowRoutes';
import { copies } from './copies';
import { handovers } from './handovers';
import { loans } from './loans';
import { reservations } from './reservations';
import { seedCirculation } from './seedCirculation';
import { seedPastLoans } from './seedPastLoans';

/** The stored statuses. Those that come with time, such as "overdue", are computed in `loanState`. */
export type LoanStatus = 'pending' | 'accepted' | 'active' | 'returned' | 'cancelled';

/** A loan of a copy, from its request on. */
export interface Loan {
  id: number;
  uuid: string;
  copyId: number;
  borrowerId: number;
  status: LoanStatus;
  /** Declared afterwards. Nobody knows where the copy goes back to, so another member can claim it. */
  is_retroactive: boolean;
  original_lender_name?: string | null;
  /** A request from the queue: the copy is kept for this member until it is handed over. */
  isKept?: boolean;
  /** The time of the request, and once the book is handed over, the time of the hand-over. */
  created_at: string;
  /** How long the borrower wants the book. */
  due_days: number;
  /** Counted from the hand-over. */
  due_date: string | null;
  /** Days until `due_date` when `tellDueDates` last ran: it reminds the borrower once for each limit passed. */
  daysLeft?: number;
  returned_at: string | null;
  /** The lender cannot hand the copy over now: the administrators look for a way. */
  holder_unavailable_at?: string | null;
  holder_unavailable_reason?: string | null;
  request_reminder_at?: string | null;
  reassigned_at?: string | null;
  rejected_at?: string | null;
  expired_at?: string | null;
  /** When the book was asked for, once `created_at` is the time of the hand-over. */
  requested_at?: string;
  /** The relay point where the borrower still has to fetch the copy. */
  pickup_depot_id?: number | null;
  /** How many more days the borrower asked the administrators for. */
  extension_days?: number;
  /** When the administrators last reminded the borrower. */
  last_notified_at?: string | null;
  admin_extended_count?: number;
  admin_extended_days?: number;
  admin_notes?: AdminNote[];
}

interface AdminNote {
  text: string;
  adminId: number;
  created_at: string;
}

/** A code that hands a copy over when the right member scans it. */
export interface HandoverCode {
  token: string;
  copyId: number;
  /** The loan that the scan begins, or ends when there is a `returnTo`. */
  loanId: number;
  scannerId: number;
  returnTo: Place | null;
  issued_at: string;
  expires_at: string;
}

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

interface LendingTables {
  loans: Loan[];
  reservations: Reservation[];
  handoverCodes: HandoverCode[];
  /** When `settleQueues` last ran. */
  queueClock: { settled_at: string };
}

export const borrows: Subject<LendingTables> = {
  seed({ titles, copies: known }) {
    const { loans: open, ...circulation } = seedCirculation(titles, known);
    return {
      ...circulation,
      queueClock: { settled_at: new Date().toISOString() },
      loans: [...seedPastLoans(titles, known), ...open],
    };
  },
  routes: [
    ['/api/borrows', borrowRoutes],
    ['/api/borrows', loans],
    ['/api/reservations', reservations],
    ['/api/books', copies],
    ['/api', handovers],
  ],
};
