import { api, type ApiResponse } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';
import { saysNow } from './client/proofs';

/** When a living book can usually be met, in the owner's own words. Bookings are not tied to these times. */
export interface LivingBookSlot {
  uuid?: string;
  day?: string | null;
  time_start?: string | null;
  time_end?: string | null;
}

export type MeetingType = 'in_person' | 'video' | 'phone';
export type SessionStatus = 'pending' | 'confirmed' | 'completed' | 'cancelled' | 'no_show';

export interface LivingBookSession {
  uuid: string;
  book_uuid: string;
  book_title?: string | null;
  book_owner_uuid?: string;
  book_owner_name?: string | null;
  reader_name?: string | null;
  status?: SessionStatus;
  scheduled_at?: string | null;
  meeting_type?: MeetingType;
  meeting_location?: string | null;
  notes?: string | null;
  /** For the reader, once the session is confirmed. */
  qr_token?: string | null;
  my_rating?: number | null;
}

export interface LivingBook {
  uuid: string;
  title: string;
  description?: string | null;
  tags?: string[];
  photo_url?: string | null;
  owner_uuid?: string;
  owner_name?: string | null;
  owner_avatar_url?: string | null;
  is_available?: Flag | null;
  rating_avg?: number | null;
  session_count?: number | null;
  /** Only `get` gives these two. */
  slots?: LivingBookSlot[];
  my_session?: LivingBookSession | null;
}

export interface Booking {
  /** Madagascar's time, whatever the phone's own zone: "2025-03-15T14:30:00". */
  scheduled_at: string;
  meeting_type: MeetingType;
  meeting_location: string | null;
  notes: string | null;
}

export interface LivingBookText {
  title: string;
  description: string | null;
  tags: string[];
  photo_url: string | null;
}

export interface NewSlot {
  day: string;
  time_start: string | null;
  time_end: string | null;
}

const change = changing('livingBooks');
const PAGE_SIZE = 20;
const MOST_PAGES = 10;

export const livingBooks = {
  list: (page: number, search: string) =>
    api.list<LivingBook>(
      withQuery('/api/living-books', { page, limit: PAGE_SIZE, q: search }).replaceAll('%20', '+'),
    ),
  get: (uuid: string) => api.get<LivingBook>(path`/api/living-books/${uuid}`),
  /** The member's own living book. No path gives it, so the list is searched. */
  async of(member: string): Promise<ApiResponse<LivingBook>> {
    for (let page = 1; ; page += 1) {
      const { data = [], pagination, ...answer } = await livingBooks.list(page, '');
      const own = data.find(({ owner_uuid: owner }) => owner === member);
      const isLast = page === MOST_PAGES || !(pagination?.hasMore ?? data.length === PAGE_SIZE);
      if (own || isLast || !answer.success) return { ...answer, data: own };
    }
  },
  book: (uuid: string, booking: Booking) =>
    change.post(path`/api/living-books/${uuid}/sessions`, booking),

  sessions: (role: 'book' | 'reader', statuses: SessionStatus[]) =>
    api.list<LivingBookSession>(
      `/api/living-books/sessions/mine?role=${role}&status=${statuses.join(',')}`,
    ),
  respond: (session: string, action: 'confirm' | 'cancel') =>
    change.patch(path`/api/living-books/sessions/${session}/respond`, { action }),
  complete: (session: string) =>
    change.set(path`/api/living-books/sessions/${session}/complete`, {}),
  rate: (session: string, rating: { rating: number; comment: string | null }) =>
    change.set(path`/api/living-books/sessions/${session}/rate`, rating),

  update: (uuid: string, text: LivingBookText) =>
    change.patch(path`/api/living-books/${uuid}`, text),
  /** The service can only toggle `is_available`, not set it. */
  toggle: (uuid: string, wanted: boolean) =>
    changing(`livingBooks ${uuid}`).patch<Pick<LivingBook, 'is_available'>>(
      path`/api/living-books/${uuid}/toggle`,
      {},
      {
        isNew: true,
        wanted,
        proof: saysNow(
          () => livingBooks.get(uuid),
          (book) => !!book.is_available === wanted,
        ),
      },
    ),
  addSlot: (uuid: string, slot: NewSlot) =>
    change.post(path`/api/living-books/${uuid}/slots`, slot),
  removeSlot: (uuid: string, slot: string) =>
    change.delete(path`/api/living-books/${uuid}/slots/${slot}`),
};
