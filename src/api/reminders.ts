import { api } from './client/api';
import { changing } from './client/changing';
import { isSince } from './client/clock';
import { path, withQuery } from './client/path';
import { saysNow } from './client/proofs';

export interface BorrowReminder {
  borrow_uuid: string;
  borrow_status: 'overdue' | 'active';
  days_overdue: number;
  days_remaining: number;
  due_date: string;
  title: string;
  author: string;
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
  no_email?: number;
}

export const REMINDERS_A_PAGE = 30;

const DUE_SOON_DAYS = 5;

/** Enough to find the loans whose borrowers were just written to. */
const CHECKED_REMINDERS = 200;

const pageOf = (page: number, limit: number) =>
  api.list<BorrowReminder>(withQuery('/api/admin/reminders', { days: DUE_SOON_DAYS, page, limit }));

const change = changing('loans');

/** Whether all of these borrowers have been written to since. */
const areNotified = (isMeant: (row: BorrowReminder) => boolean) => ({
  proof: saysNow(
    () => pageOf(1, CHECKED_REMINDERS),
    (rows, sentAt) => {
      const meant = rows.filter(isMeant);
      return meant.length > 0 && meant.every((row) => isSince(row.last_notified_at, sentAt));
    },
  ),
});
const isNotified = (loan: string) => areNotified((row) => row.borrow_uuid === loan);

export const reminders = {
  list: (page: number) => pageOf(page, REMINDERS_A_PAGE),
  notify: (uuid: string, channel: ReminderChannel) =>
    change.post(path`/api/admin/reminders/${uuid}/notify`, { channel }, isNotified(uuid)),
  mail: (uuid: string) =>
    change.post(path`/api/admin/reminders/${uuid}/email`, undefined, isNotified(uuid)),
  /** One for each late loan, also those on pages not loaded yet. */
  mailAll: () =>
    change.post<SentMails>(
      '/api/admin/reminders/email-all',
      undefined,
      areNotified((row) => row.borrow_status === 'overdue' && row.email_available),
    ),
};
