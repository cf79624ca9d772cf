import type { BorrowReminder } from '../../../api/reminders';
import { DAY } from '../../../utils/durations';

export const FILTERS = [
  { key: 'all', label: 'Tous' },
  { key: 'overdue', label: 'En retard' },
  { key: 'active', label: 'Bientôt' },
] as const;

export type ReminderFilter = (typeof FILTERS)[number]['key'];

export const passes = (filter: ReminderFilter, { borrow_status: status }: BorrowReminder) =>
  filter === 'all' || filter === status;

export const wasJustNotified = ({ last_notified_at: at }: BorrowReminder, now: number) =>
  !!at && now - Date.parse(at) <= DAY;

export const canBeMailed = ({
  email_available: can,
  borrow_status,
  days_remaining,
}: BorrowReminder) => !!can && (borrow_status === 'overdue' || Number(days_remaining) < 0);

/**
 * The link to a member's Facebook page. Some enter their name instead: a full stop alone ("M. Rakoto")
 * does not make it a link.
 */
export function facebookAddress(entry: string): string | null {
  const text = entry.trim();
  if (/^https?:\/\/[^\s/]+\.[^\s]+$/i.test(text)) return text;
  return /^([a-z\d-]+\.)+[a-z]{2,}\/\S+$/i.test(text) ? `https://${text}` : null;
}
