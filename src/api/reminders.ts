import { api, type ApiResponse } from './client';
import { makeOnce } from './makeOnce';
import { path, withQuery } from './path';
import { serviceTime } from './transport';

/** A loan that is late or due soon, with the message that brings the book back. */
export interface BorrowReminder {
  borrow_uuid: string;
  borrow_status: 'overdue' | 'active';
  days_overdue: number;
  /** Below 0 once the date has passed. */
  days_remaining: number;
  due_date: string;
  title: string;
  author: string;
  /** How many members wait for the book; null where the service does not say. */
  queue_count: number | null;
  member_name: string;
  member_phone: string;
  member_city: string;
  member_email: string;
  email_available: boolean;
  email_subject: string;
  facebook_message: string;
  /** As the member wrote it: an address, or a name. */
  facebook_profile?: string | null;
  last_notified_at?: string | null;
}

export type ReminderChannel = 'in-app' | 'push';

export interface SentMails {
  sent?: number;
  failed?: number;
  /** Borrowers without an address. */
  no_email?: number;
}

export const REMINDERS_A_PAGE = 30;

/** Up to how many days ahead a loan is due soon. */
const SOON = 5;

/** Enough to find a loan again, or one of those that were written to. */
const MOST = 200;

const pageOf = (page: number, limit: number) =>
  api.get<BorrowReminder[]>(withQuery('/api/admin/reminders', { days: SOON, page, limit }));

/**
 * Nobody is reminded twice because an answer was lost: the list tells whether a reminder has left since.
 * `uuid` names the loan, where it is about one.
 */
function remindOnce<Data>(way: string, body?: object, uuid?: string) {
  const start = serviceTime();
  return makeOnce<ApiResponse<Data>>(
    () => api.post<Data>(way, body, { retries: 0, touches: ['loans'] }),
    async () => {
      const { data = [] } = await pageOf(1, MOST);
      const hasLeft = data.some(
        ({ borrow_uuid, last_notified_at: at }) =>
          (!uuid || borrow_uuid === uuid) && Date.parse(at ?? '') >= start,
      );
      return hasLeft && { success: true };
    },
  );
}

export const reminders = {
  list: (page: number) => pageOf(page, REMINDERS_A_PAGE),
  notify: (uuid: string, channel: ReminderChannel) =>
    remindOnce(path`/api/admin/reminders/${uuid}/notify`, { channel }, uuid),
  mail: (uuid: string) => remindOnce(path`/api/admin/reminders/${uuid}/email`, undefined, uuid),
  /** One for each late loan, also those that no page has shown yet. */
  mailAll: () => remindOnce<SentMails>('/api/admin/reminders/email-all'),
};
