import type { BookCopy, Condition, LocationType, WithdrawalStatus } from './books';
import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { saysNow } from './client/proofs';
import { readInList, saveOver, type Edit } from './client/saveOver';
import type { Position } from './places';

/** A new `location_type` needs its `holder_id` or `depot_id`; the head office has none. */
export interface CopyChanges {
  condition_state?: Condition;
  condition_notes?: string | null;
  location_type?: LocationType;
  holder_id?: number;
  depot_id?: number;
}

export interface CopyTransfer {
  to_location_type: LocationType;
  to_holder_id?: number;
  to_depot_id?: number;
}

export interface HolderCandidate {
  id: number;
  uuid: string;
  name: string;
  phone?: string | null;
  city?: string | null;
  is_relay_member?: Flag;
}

interface Moved {
  active_borrow_closed?: Flag;
}

export interface CopySummary {
  total: number;
  available: number;
}

const change = changing('copies', 'loans');

export const copies = {
  list: (book: string, near?: Position | null) =>
    api.list<BookCopy, { summary: CopySummary }>(
      withQuery(path`/api/books/${book}/copies`, { ...near }),
    ),
  update: (book: string, copy: string, edit: Edit<BookCopy, CopyChanges>) =>
    saveOver(
      readInList(
        () => copies.list(book),
        ({ uuid }) => uuid === copy,
      ),
      edit,
      (changes) => change.patch(path`/api/books/${book}/copies/${copy}`, changes),
    ),
  transfer: (book: string, copy: string, transfer: CopyTransfer) =>
    change.set<Moved>(path`/api/books/${book}/copies/${copy}/transfer`, transfer),
  withdraw: (book: string, copy: string, status: WithdrawalStatus, reason?: string) =>
    change.set<Moved>(
      path`/api/books/${book}/copies/${copy}/withdraw`,
      { status, reason },
      {
        proof: saysNow(
          () => copies.list(book),
          (all) => all.some((each) => each.uuid === copy && each.withdrawal_status === status),
        ),
      },
    ),
  restore: (book: string, copy: string) =>
    change.delete(path`/api/books/${book}/copies/${copy}/withdraw`),
  holders: ({ relayOnly, search }: { relayOnly?: 1; search?: string }) => {
    const query = new URLSearchParams({
      limit: '50',
      ...(relayOnly && { relayOnly: String(relayOnly) }),
      ...(search && { search }),
    });
    return api.list<HolderCandidate>(`/api/books/members-search?${query}`);
  },
};
