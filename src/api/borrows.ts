import { books, type Book } from './books';
import { api, type RequestOptions } from './client/api';
import { changing, changingQuietly, CODE_AGAIN } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { saysNow } from './client/proofs';
import type { QrPayload } from './handovers';

/** The book is with the borrower. */
export const HANDED_OVER: unknown[] = ['active', 'relay_pending', 'overdue', 'return_pending'];

export type BorrowStatus =
  'pending' | 'accepted' | 'active' | 'overdue' | 'relay_pending' | 'return_pending' | 'returned';

/** Lists may go on showing loans that are over, and requests that were cancelled, refused or never answered. */
export const isOngoing = ({ status }: Pick<Borrow, 'status'>) =>
  ['pending', 'accepted', ...HANDED_OVER].includes(status);

/** A loan, or a request for one. Each list fills part of the fields. */
export interface Borrow {
  uuid: string;
  status: BorrowStatus;
  book_uuid?: string | null;
  book?: Pick<Book, 'uuid' | 'title' | 'author'> | null;
  title?: string | null;
  author?: string | null;
  cover_url?: string | null;
  cover_external?: string | null;
  owner_name?: string | null;
  owner_uuid?: string | null;
  holder_name?: string | null;
  holder_uuid?: string | null;
  holder_phone?: string | null;
  holder_avatar_url?: string | null;
  holder_is_org?: Flag;
  due_date?: string | null;
  created_at?: string | null;
  relay_deadline?: string | null;
  days_left?: number | null;
  returned_at?: string | null;
  updated_at?: string | null;
  queue_count?: number | null;
  queue_position?: number | null;
  /** The member may close the loan and keep the copy. */
  can_self_keep?: Flag | null;
  self_keep_queue_count?: number | null;
  pickup_depot_id?: number | null;
  is_retroactive?: number | boolean | null;
  original_lender_name?: string | null;

  borrower_name?: string | null;
  member_name?: string | null;
  borrower_user_uuid?: string | null;
  borrower_uuid?: string | null;
  borrower_phone?: string | null;
  borrower_address?: string | null;
  borrower_city?: string | null;
  borrower_message?: string | null;
  borrower_note?: string | null;
  borrower_avatar_url?: string | null;
  depot_name?: string | null;
  /** When the holder answered that now is not possible. */
  holder_unavailable_at?: string | null;
}

/** Some loans name their book only in `book`. */
export const bookUuidOf = ({ book_uuid: uuid, book }: Borrow) => uuid || book?.uuid;

export interface Reservation {
  uuid: string;
  status: 'waiting' | 'confirmed' | 'cancelled' | 'expired' | 'converted' | (string & {});
  title?: string | null;
  author?: string | null;
  cover_url?: string | null;
  cover_external?: string | null;
  owner_name?: string | null;
  queue_position?: number | null;
  expires_at?: string | null;
  created_at?: string | null;
}

interface BorrowRequest {
  bookUuid: string;
  dueDays: number;
  /** Only when the member chose one of several free copies. */
  copyUuid?: string;
}

/** Some answers have these beside `data` instead of in it. */
export interface QueuePlace {
  queuePosition?: number | null;
  estimatedDate?: string | null;
}

interface NextBorrower {
  /** The new loan. */
  borrowUuid?: string | null;
  nextBorrowUuid?: string | null;
  nextBorrowerName?: string | null;
}

interface ReturnCode {
  /** The return was meant for the head office, and goes to a relay instead. */
  redirectedFromOrg?: Flag;
}

export type ReceiverType = 'depot' | 'member' | 'org';

const touches: RequestOptions['touches'] = ['loans', 'copies'];
const change = changing('loans', 'copies');
/** For codes: the lists load again when the page that shows the code is closed. */
const ask = changingQuietly('loans', 'copies');

export const BORROWS = '/api/borrows';

/** Should a request that waits on the phone fail, its title tells the member which book it was for. */
const titled = (request: string, book?: string | null) =>
  book ? `${request} de « ${book} »` : request;

export const borrows = {
  request: (request: BorrowRequest, book?: string | null) =>
    api.postOffline<QueuePlace, QueuePlace>(BORROWS, request, {
      title: titled("Demande d'emprunt", book),
      touches,
    }),
  mine: (query: { limit: number; status?: BorrowStatus }) =>
    api.list<Borrow>(withQuery('/api/borrows/mine', query)),
  /** Pending requests for copies that the member holds. */
  requests: () => api.list<Borrow>('/api/borrows/requests?status=pending&limit=50'),
  /** The same requests, with the requesters' contact details. */
  incoming: () => api.list<Borrow>('/api/borrows/incoming-requests?limit=50'),
  holdings: () => api.list<Borrow>('/api/borrows/holdings'),
  cancel: (uuid: string) =>
    change.patch(path`/api/borrows/${uuid}/cancel`, undefined, {
      proof: saysNow(
        () => borrows.mine({ limit: 100 }),
        (own) => !own.some((loan) => loan.uuid === uuid && isOngoing(loan)),
      ),
    }),
  /** No button accepts a request: handing the book over does, when its code is scanned. */
  declareUnavailable: (uuid: string, reason?: string) =>
    change.patch(path`/api/borrows/${uuid}/respond`, { action: 'unavailable', reason }),
  passOn: (uuid: string) =>
    ask.post<QrPayload & NextBorrower>(path`/api/borrows/${uuid}/transfer-to-next-qr`, undefined, {
      lost: CODE_AGAIN,
    }),
  returnTo: (uuid: string, returnToType: ReceiverType, returnToId: number | string | null) =>
    ask.patch<QrPayload & ReturnCode>(path`/api/borrows/${uuid}/return`, {
      returnToType,
      returnToId,
    }),
  returnCode: (uuid: string) =>
    api.get<{ qr?: QrPayload | null }>(path`/api/borrows/${uuid}/return-qr`),
  selfReturn: (uuid: string) => change.set(path`/api/borrows/${uuid}/self-return`),
  selfClose: (uuid: string) => change.set(path`/api/borrows/${uuid}/self-close`),
  extend: (uuid: string, extraDays: number, book?: string) =>
    api.postOffline(
      path`/api/borrows/${uuid}/extend`,
      { extraDays },
      { title: titled("Demande d'extension", book), touches },
    ),
};

export const reservations = {
  mine: () => api.list<Reservation>('/api/reservations/mine'),
  create: (bookUuid: string) =>
    change.set(
      '/api/reservations',
      { bookUuid },
      {
        proof: saysNow(
          () => books.queue(bookUuid),
          ({ userPosition }) => !!userPosition,
        ),
      },
    ),
  cancel: (uuid: string) =>
    change.patch(path`/api/reservations/${uuid}/cancel`, undefined, {
      proof: saysNow(
        reservations.mine,
        (own) => !own.some((each) => each.uuid === uuid && each.status !== 'cancelled'),
      ),
    }),
  confirm: (uuid: string) =>
    change.patch(path`/api/reservations/${uuid}/confirm`, undefined, {
      proof: saysNow(reservations.mine, (mine) =>
        mine.some((each) => each.uuid === uuid && each.status === 'converted'),
      ),
    }),
  /** Passes over a member who does not come; takes the queue row's `borrow_uuid`. */
  skip: (borrow: string) =>
    change.set<{ nextNotified?: Flag }>(path`/api/reservations/${borrow}/skip`),
};
