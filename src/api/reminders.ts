import { api } from './client/api';
import { changing } from './client/changing';
import { path, withQuery } from './client/path';

export interface BorrowReminder {
  borrow_uuid: string;
  borrow_status: 'overdue' | 'active';
  days_overdue: number;
  days_remaining: number;
  due_date: string;
  title: string;
  author: string;
  queue_count?: number | null;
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

const change = changing('loans');

export const reminders = {
  list: (page: number) =>
    api.list<BorrowReminder>(
      withQuery('/api/admin/reminders', { days: DUE_SOON_DAYS, page, limit: REMINDERS_A_PAGE }),
    ),
  notify: (uuid: string, channel: ReminderChannel) =>
    change.post(path`/api/admin/reminders/${uuid}/notify`, { channel }),
  mail: (uuid: string) => change.post(path`/api/admin/reminders/${uuid}/email`),
  /** Writes about all late loans, also those not loaded yet. */
  mailAll: () => change.post<SentMails>('/api/admin/reminders/email-all'),
};
