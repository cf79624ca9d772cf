import type { BorrowStatus } from './borrows';
import { api } from './client/api';
import { attempt } from './client/attempt';
import { changing, changingQuietly } from './client/changing';
import { path, withQuery } from './client/path';
import { tellChanged } from './client/reloads';
import type { Depot, RelayMember } from './places';

export interface AdminQueueMember {
  /** The member's own request, which `eject` takes. */
  borrow_uuid?: string | null;
  borrower_name?: string | null;
  status?: string | null;
  queue_position?: number | null;
}

type Figure = number | null;

export interface AdminBorrowRow {
  borrow_uuid: string;
  borrow_status?: BorrowStatus | null;
  title?: string | null;
  author?: string | null;
  cover_url?: string | null;
  cover_external?: string | null;
  book_copy_uuid?: string | null;

  /** The borrower. */
  member_uuid?: string | null;
  member_name?: string | null;
  member_phone?: string | null;
  member_email?: string | null;
  member_address?: string | null;
  member_city?: string | null;
  member_latitude?: Figure;
  member_longitude?: Figure;
  member_avatar_url?: string | null;

  /** Who has the copy now; for a request, the member who was asked for it. */
  owner_name?: string | null;
  holder_uuid?: string | null;
  holder_phone?: string | null;
  holder_email?: string | null;
  holder_address?: string | null;
  holder_city?: string | null;
  holder_latitude?: Figure;
  holder_longitude?: Figure;
  holder_avatar_url?: string | null;
  /** Who had the copy when it was asked for. */
  lender_name?: string | null;

  accepted_at?: string | null;
  due_date?: string | null;
  days_remaining?: number | null;
  days_overdue?: number | null;
  admin_extended_count?: number | null;
  admin_extended_days?: number | null;
  queue_count?: Figure;
  queue_members?: AdminQueueMember[] | null;
}

/** Where the copy is after its loan was closed. Without either, it stays where it was. */
export interface Destination {
  depotId?: number;
  destinationMemberUuid?: string;
}

export type ForcedTransfer = 'transfer_to_borrower' | 'transfer_to_next';

export interface BorrowFilter {
  /** Several are separated by commas. */
  status: string;
  search?: string;
}

const trimmed = (note = '') => note.trim() || undefined;

const change = changing('loans', 'copies');
const changeOneOfMany = changingQuietly('loans', 'copies');
const extensionOf = (loan: AdminBorrowRow) => path`/api/admin/borrows/${loan.borrow_uuid}/extend`;

/** Sent twice, an extension would count twice. */
const ADDS_DAYS = { isNew: true };

export const adminBorrows = {
  list: (query: BorrowFilter & { page: number; limit: number }) =>
    api.list<AdminBorrowRow>(withQuery('/api/admin/borrows', { ...query })),
  report: ({ status, search }: BorrowFilter) =>
    api.file(withQuery('/api/admin/borrows/active/export.pdf', { status, search })),

  depots: () => api.list<Depot>('/api/depots?limit=200'),
  relayMembers: () => api.list<RelayMember>('/api/depots/relays'),

  extend: (loan: AdminBorrowRow, extraDays: number, note?: string) =>
    change.patch(extensionOf(loan), { extraDays, note: trimmed(note) }, ADDS_DAYS),

  extendAll: async (
    loans: readonly AdminBorrowRow[],
    extraDays: number,
    onStep: (place: number) => void,
  ) => {
    let extended = 0;
    for (const [index, loan] of loans.entries()) {
      onStep(index + 1);
      const answer = await attempt(() =>
        changeOneOfMany.patch(extensionOf(loan), { extraDays }, ADDS_DAYS),
      );
      if (answer?.success) extended += 1;
    }
    tellChanged('loans');
    return extended;
  },

  forceClose: ({ borrow_uuid: uuid }: AdminBorrowRow, destination: Destination, note?: string) =>
    change.set(path`/api/admin/borrows/${uuid}/force-close`, {
      ...destination,
      note: trimmed(note),
    }),
  forceTransfer: ({ borrow_uuid: uuid }: AdminBorrowRow, action: ForcedTransfer, note?: string) =>
    change.post(path`/api/admin/borrows/${uuid}/force-transfer`, { action, note: trimmed(note) }),
  eject: (entryUuid: string) =>
    change.set<Pick<AdminBorrowRow, 'queue_count'>>('/api/admin/borrows/queue/eject', {
      entryUuid,
    }),
};
