import { api, type RequestOptions } from './client/api';
import { changing } from './client/changing';
import { path } from './client/path';

export interface ReceiverContact {
  depotName?: string | null;
  phone?: string | null;
  email?: string | null;
  address?: string | null;
  city?: string | null;
  latitude?: number | null;
  longitude?: number | null;
}

/** A hand-over, return or transfer code; the drawn code holds the token alone. */
export interface QrPayload {
  token: string;
  expiresAt?: string | null;
  instruction?: string | null;
  bookTitle?: string | null;
  fromDepot?: string | null;
  toDepot?: string | null;
  itemCount?: number | null;
  receiverContact?: ReceiverContact | null;
  receiverName?: string | null;
  receiverUserUuid?: string | null;
}

/** How a code for a loan came about: from a holder, at a relay point, between members. */
type LoanCode =
  | 'handover'
  | 'peer-handover'
  | 'relay-handover'
  | 'relay-return'
  | 'member-transfer';

/** The number of books that changed hands. */
export interface Scanned {
  transferred?: number | null;
}

/** The same request gives the same code: after a lost answer the member simply asks again. */
const code: RequestOptions = { retries: 0 };
/** Asking for a code hands nothing over yet; reading one does. */
const scanned = changing('loans', 'copies', 'transfers');

export const handovers = {
  forLoan: (borrow: string, kind: LoanCode) =>
    api.post<QrPayload>(path`/api/qr/borrows/${borrow}/${kind}`, {}, code),
  /** For books that go together from one relay point to another. */
  forBatch: (batch: string, kind: 'send' | 'receive') =>
    api.post<QrPayload>(path`/api/qr/batches/${batch}/${kind}`, {}, code),
  /** The code that the holder of a requested copy shows. */
  handover: (borrow: string) => handovers.forLoan(borrow, 'peer-handover'),
  /** The same for a copy that waits at the member's relay point. */
  relayHandover: (borrow: string) => handovers.forLoan(borrow, 'relay-handover'),
  /** What the scan of a code did; null until it is read. */
  outcome: (token: string) => api.get<Scanned | null>(path`/api/qr/${token}`),
  scan: (token: string) => scanned.post<Scanned>('/api/qr/scan', { token }),
  /** For the short code of a parcel. */
  validateParcel: (transferCode: string) =>
    scanned.post<Scanned>('/api/transfers/validate', { transferCode }),
};
