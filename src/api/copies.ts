import type { BookCopy, Condition, LocationType, WithdrawalStatus } from './books';
import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { answerOrThrow } from './client/queryClient';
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

/** A copy on its way to a receiver, and where it was when it left. */
export interface Sent {
  book: string;
  copy: string;
  place: string;
}

const placeOf = (copy: BookCopy) =>
  [
    copy.current_location_type,
    copy.holder_uuid ?? copy.current_holder_id,
    copy.current_depot_id,
  ].join();

export const sentFrom = (book: string, copy: BookCopy): Sent => ({
  book,
  copy: copy.uuid,
  place: placeOf(copy),
});

/** Looks up where the copy is now. */
export async function followed(sent: Sent): Promise<Sent> {
  const { data } = await answerOrThrow(() => copies.list(sent.book), '');
  const copy = data?.find(({ uuid }) => uuid === sent.copy);
  return copy ? sentFrom(sent.book, copy) : sent;
}

/** The receiver has scanned or typed in its code. */
export const hasMoved = async (sent: Sent) => (await followed(sent)).place !== sent.place;

/** Moving or withdrawing a copy would end a loan made since the member saw it as `seen`. */
const unlessLentSince = (book: string, seen: BookCopy) => ({
  look: async () => {
    const { data } = await copies.list(book);
    const loan = data?.find(({ uuid }) => uuid === seen.uuid)?.active_borrow_id;
    return (
      !!loan &&
      loan !== seen.active_borrow_id &&
      "Cet exemplaire vient d'être prêté. Vérifiez avant de recommencer."
    );
  },
});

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
  transfer: (book: string, copy: BookCopy, transfer: CopyTransfer) =>
    change.post<Moved>(
      path`/api/books/${book}/copies/${copy.uuid}/transfer`,
      transfer,
      unlessLentSince(book, copy),
    ),
  withdraw: (book: string, copy: BookCopy, status: WithdrawalStatus, reason?: string) =>
    change.post<Moved>(
      path`/api/books/${book}/copies/${copy.uuid}/withdraw`,
      { status, reason },
      unlessLentSince(book, copy),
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
