import { borrows, HANDED_OVER } from './borrows';
import { changing, changingQuietly } from './client/changing';
import { isSince } from './client/clock';
import { path } from './client/path';
import { saysNow } from './client/proofs';

export interface ReceiverContact {
  depotName?: string | null;
  phone?: string | null;
  email?: string | null;
  address?: string | null;
  city?: string | null;
  latitude?: number | null;
  longitude?: number | null;
}

/** The drawn QR code holds the token alone. */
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

type LoanCode =
  'handover' | 'peer-handover' | 'relay-handover' | 'relay-return' | 'member-transfer';

interface Scanned {
  transferred?: number | null;
}

/** Asking for a code changes no list. */
export const askForCode = <Code = QrPayload>(address: string, body?: object) =>
  changing().set<Code>(address, body);

/** For requested copies: when the service refuses a code, the request is often over, so the lists load again. */
const askForRequested = changingQuietly('loans', 'copies').set<QrPayload>;

const change = changing('loans', 'copies', 'transfers');

/** Only a hand-over since the scan counts: the scanned code may have been that of another book. */
const isWithMember = (borrow: string) =>
  saysNow(
    () => borrows.mine({ limit: 100 }),
    (mine, sentAt) =>
      mine.some(
        ({ uuid, status, updated_at: at }) =>
          uuid === borrow && HANDED_OVER.includes(status) && (!at || isSince(at, sentAt)),
      ),
  );

export const handovers = {
  forLoan: (borrow: string, kind: LoanCode) =>
    askForCode(path`/api/qr/borrows/${borrow}/${kind}`, {}),
  /** For books that go together from one relay point to another. */
  forBatch: (batch: string, kind: 'send' | 'receive') =>
    askForCode(path`/api/qr/batches/${batch}/${kind}`, {}),
  /** The code that the holder of a requested copy shows. */
  handover: (borrow: string) => askForRequested(path`/api/qr/borrows/${borrow}/peer-handover`),
  /** The code for a requested copy that waits at the member's relay point. */
  relayHandover: (borrow: string) =>
    askForRequested(path`/api/qr/borrows/${borrow}/relay-handover`),
  /** A code works once. After a lost answer, only the `borrow` that it was scanned for tells whether it did. */
  scan: (token: string, borrow?: string) =>
    change.set<Scanned>(
      '/api/qr/scan',
      { token },
      { proof: borrow ? isWithMember(borrow) : undefined },
    ),
  /** For a code that came by message. If it belongs to a batch, maybe only the path for scanned codes knows it. */
  validateParcel: async (transferCode: string) => {
    const answer = await change.set<Scanned>('/api/transfers/validate', { transferCode });
    if (answer.success) return answer;
    const scanned = await handovers.scan(transferCode);
    return scanned.success ? scanned : answer;
  },
};
