import type { Flag } from './auth';
import type { BookCopy, Condition, LocationType, WithdrawalStatus } from './books';
import { api, type RequestOptions } from './client';
import { path, withQuery } from './path';
import type { Position } from './places';

/** Changes of a copy's record; a new place comes with the id of its member or relay point. */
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

/** A member who may hold a copy. */
export interface HolderCandidate {
  id: number;
  uuid: string;
  name: string;
  phone?: string | null;
  city?: string | null;
  is_relay_member?: Flag;
}

interface Moved {
  /** The running loan ended with the change. */
  active_borrow_closed?: Flag;
}

export interface CopySummary {
  total: number;
  available: number;
}

const once: RequestOptions = { retries: 0, touches: ['copies', 'loans'] };

/** The copies of a title. Changes are sent once: repeated, they would act twice. */
export const copies = {
  list: (book: string, near?: Position | null) =>
    api.get<BookCopy[], { summary: CopySummary }>(
      withQuery(path`/api/books/${book}/copies`, { ...near }),
    ),
  update: (book: string, copy: string, changes: CopyChanges) =>
    api.patch(path`/api/books/${book}/copies/${copy}`, changes, once),
  transfer: (book: string, copy: string, transfer: CopyTransfer) =>
    api.post<Moved>(path`/api/books/${book}/copies/${copy}/transfer`, transfer, once),
  withdraw: (book: string, copy: string, status: WithdrawalStatus, reason?: string) =>
    api.post<Moved>(path`/api/books/${book}/copies/${copy}/withdraw`, { status, reason }, once),
  restore: (book: string, copy: string) =>
    api.delete(path`/api/books/${book}/copies/${copy}/withdraw`, once),
  holders: ({ relayOnly, search }: { relayOnly?: 1; search?: string }) => {
    const query = new URLSearchParams({
      limit: '50',
      ...(relayOnly && { relayOnly: String(relayOnly) }),
      ...(search && { search }),
    });
    return api.get<HolderCandidate[]>(`/api/books/members-search?${query}`);
  },
};
