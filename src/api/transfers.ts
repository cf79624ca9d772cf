import { api } from './client/api';
import { changing, CODE_AGAIN } from './client/changing';
import { path } from './client/path';
import { askForCode, type QrPayload } from './handovers';
import type { Depot } from './places';

/** The head office has no id. A relay member is addressed as a member. */
export type TransferTarget =
  { toType: 'org'; toId: null } | { toType: 'depot' | 'member'; toId: number | string };

export type ParcelType = 'regional' | 'national';

/** The service writes a parcel's code under several names. */
export interface ParcelCode {
  transfer_code?: string;
  code?: string;
  token?: string;
  expires_at?: string | null;
}

export type TransferStatus =
  'pending' | 'accepted' | 'completed' | 'rejected' | 'expired' | 'cancelled';

interface BetweenDepots {
  uuid: string;
  status: TransferStatus | (string & {});
  /** Tells whether the books come or go. */
  to_depot_id: number;
  from_depot_name: string;
  to_depot_name: string;
  initiator_note?: string | null;
  created_at: string;
}

export interface DepotTransfer extends BetweenDepots {
  book_title: string;
  author: string;
}

export type BatchType = 'urbain' | 'regional' | 'interregional' | 'national';

/** Several copies on their way together, confirmed by two codes. */
export interface DepotTransferBatch extends BetweenDepots {
  transfer_type: BatchType | (string & {});
  item_count: number;
  book_titles?: string[];
  receiver_note?: string | null;
  expires_at: string;
  completed_at?: string | null;
}

export interface DepotBook {
  uuid: string;
  copy_uuid?: string;
  title: string;
  author: string;
  cover_url?: string | null;
  cover_external?: string | null;
  condition_state?: string | null;
}

export interface PrepSheetBorrow {
  borrow_uuid: string;
  borrow_status?: string | null;
  requested_at?: string | null;
  accepted_at?: string | null;
  title: string;
  author: string;
  borrower_name: string;
  borrower_phone?: string | null;
  queue_position?: number | null;
  estimated_available_date?: string | null;
  condition_state?: string | null;
}

export interface PrepSheetBatch {
  uuid: string;
  to_depot_name: string;
  to_depot_address?: string | null;
  status: string;
  item_count: number;
  transfer_type: string;
  books?: { title: string }[];
}

export interface PrepSheet {
  depot?: { name: string } | null;
  to_prepare?: PrepSheetBorrow[];
  to_send?: PrepSheetBatch[];
}

/** A copy that the association owns, or a title without noted copies (`source` is "legacy_book"). */
export interface EligibleOrgBook {
  copyUuid?: string;
  bookUuid: string;
  title: string;
  author: string;
  conditionState?: string | null;
  source: string;
  coverUrl?: string | null;
  coverExternal?: string | null;
}

export interface EligibleDiagnostic {
  message: string;
  stats?: Record<string, unknown>;
  hint?: string | null;
}

interface ActiveRelayDepot {
  id: number;
  name: string;
  city?: string | null;
  address?: string | null;
  bookCount?: number;
}

interface ActiveRelayMember {
  id: number;
  uuid?: string;
  name: string;
  city?: string | null;
  avatarUrl?: string | null;
  relayDepotName?: string | null;
}

export interface ActiveRelays {
  depots?: ActiveRelayDepot[];
  members?: ActiveRelayMember[];
}

export interface MemberBatchDetail {
  uuid: string;
  itemCount: number;
  toMemberName?: string;
  qrToken?: string;
  qrExpiresAt?: string | null;
}

export interface OrgBatch {
  items: Partial<Pick<EligibleOrgBook, 'copyUuid' | 'bookUuid'>>[];
  toType: 'depot' | 'member';
  toId: number;
}

const change = changing('transfers', 'copies');

/** Copies that their holder passes on, outside any loan. */
export const transfers = {
  handOver: (copyUuids: string[], target: TransferTarget) =>
    askForCode<QrPayload & { qrData?: QrPayload }>('/api/transfers/handover', {
      copyUuids,
      ...target,
    }),
  sendParcel: (copyUuids: string[], target: TransferTarget, transferType: ParcelType) =>
    change.post<ParcelCode>(
      '/api/transfers/parcel',
      { copyUuids, ...target, transferType },
      { lost: CODE_AGAIN },
    ),
};

export const relayTransfers = {
  units: (depot: number) => api.list<DepotTransfer>(path`/api/depots/${depot}/transfers`),
  batches: (depot: number) =>
    api.list<DepotTransferBatch>(path`/api/depots/${depot}/batch-transfers`),
  depot: (depot: number) => api.get<Depot & { books?: DepotBook[] }>(path`/api/depots/${depot}`),
  send: (depot: number, transfer: { bookUuid: string; toDepotId: number; note?: string }) =>
    change.post(path`/api/depots/${depot}/transfers`, transfer),
  respond: (uuid: string, action: 'accept' | 'reject', note?: string) =>
    change.patch(path`/api/depots/transfers/${uuid}/respond`, { action, note }),
  sendBatch: (
    depot: number,
    batch: { copyUuids: string[]; toDepotId: number; transferType: BatchType; note?: string },
  ) => change.post(path`/api/depots/${depot}/batch-transfers`, batch),
  cancelBatch: (uuid: string) => change.delete(path`/api/depots/batch-transfers/${uuid}`),
  prepSheet: () => api.get<PrepSheet>('/api/depots/me/prep-sheet'),
};

/** Some titles come without a copy: they are picked, and sent, by the title's uuid. */
export const keyOf = ({ copyUuid, bookUuid }: OrgBatch['items'][number]) =>
  copyUuid || bookUuid || '';

/** Batches of the association's own copies. */
export const memberBatches = {
  eligible: () =>
    api.list<EligibleOrgBook, { diagnostic: EligibleDiagnostic }>(
      '/api/member-batches/eligible-org-books',
      { asWritten: ['stats'] },
    ),
  relays: () => api.get<ActiveRelays>('/api/member-batches/active-relays'),
  create: (batch: OrgBatch) =>
    change.post<MemberBatchDetail>('/api/member-batches/create-org-batch', batch, {
      lost: CODE_AGAIN,
    }),
};

export const cancelMemberBatch = (uuid: string) => change.delete(path`/api/member-batches/${uuid}`);
