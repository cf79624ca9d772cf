import { api } from './client';
import { path } from './path';

export interface ReceiverContact {
  depotName?: string | null;
  phone?: string | null;
  email?: string | null;
  address?: string | null;
  city?: string | null;
  latitude?: number | string | null;
  longitude?: number | string | null;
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

export const qr = {
  /** The code that the holder of a requested copy shows. */
  handover: (borrow: string) =>
    api.post<QrPayload>(path`/api/qr/borrows/${borrow}/peer-handover`, undefined, { retries: 0 }),
  /** The same for a copy that waits at the member's relay point. */
  relayHandover: (borrow: string) =>
    api.post<QrPayload>(path`/api/qr/borrows/${borrow}/relay-handover`, undefined, { retries: 0 }),
};
