import type { BorrowReminder } from '../../../api/reminders';
import { DAY } from '../../../utils/durations';

export const FILTERS = [
  { key: 'all', label: 'Tous' },
  { key: 'overdue', label: 'En retard' },
  { key: 'active', label: 'Bientôt' },
] as const;

export type ReminderFilter = (typeof FILTERS)[number]['key'];

/** A loan past its date may still have the status "active": `days_remaining` is then below 0. */
export const isLate = ({ borrow_status: status, days_remaining: left }: BorrowReminder) =>
  status === 'overdue' || Number(left) < 0;

export const passes = (filter: ReminderFilter, row: BorrowReminder) =>
  filter === 'all' || isLate(row) === (filter === 'overdue');

export const wasJustNotified = ({ last_notified_at: at }: BorrowReminder, now: number) =>
  !!at && now - Date.parse(at) <= DAY;

export const canBeMailed = (row: BorrowReminder) => !!row.email_available && isLate(row);

/**
 * The link to a member's Facebook page. Some enter their name instead: a full stop alone ("M. Rakoto")
 * does not make it a link.
 */
export function facebookAddress(entry: string): string | null {
  const text = entry.trim();
  if (/^https?:\/\/[^\s/]+\.[^\s]+$/i.test(text)) return text;
  return /^([a-z\d-]+\.)+[a-z]{2,}\/\S+$/i.test(text) ? `https://${text}` : null;
}
