import type { BorrowReminder } from '../../../api/reminders';
import { facebookAddress, wasJustNotified } from './shownReminders';

const NOW = Date.parse('2026-03-02T12:00:00.000Z');

test.each([
  ['2026-03-01T12:00:00.000Z', true],
  ['2026-03-01T11:59:59.999Z', false],
  ['hier', false],
  [null, false],
])('notified at %s, a member can wait: %s', (at, isHidden) => {
  expect(wasJustNotified({ last_notified_at: at } as BorrowReminder, NOW)).toBe(isHidden);
});

test.each([
  ['https://www.facebook.com/miora', 'https://www.facebook.com/miora'],
  ['http://fb.com/miora ', 'http://fb.com/miora'],
  ['facebook.com/profile.php?id=12', 'https://facebook.com/profile.php?id=12'],
  ['Miora Rasolofonirina', null],
  ['miora.rasolo', null],
  ['javascript:alert(1)', null],
  ['https://miora lit tout', null],
])('%s leads to %s', (entry, address) => {
  expect(facebookAddress(entry)).toBe(address);
});
