import { randomUUID } from 'node:crypto';

import type { Notification, NotificationData } from '../../src/api/notifications';
import type { NotificationSwitch } from '../../src/api/preferences';
import type { Account } from '../members/members';
import { preferencesOf } from '../preferences/preferencesOf';
import { type Store, newId } from '../store';
import type { StoredNotification } from './notifications';

interface NewNotification {
  type: string;
  title: string;
  body: string;
  data?: NotificationData;
}

/** A notification as the member's list and the channel give it. */
export const sentNotification = ({ accountId: _, ...sent }: StoredNotification): Notification =>
  sent;

/**
 * The beginnings of notification types, and the switch that each goes by. Others have none: what becomes
 * of the account itself is always told, since the phone goes by it.
 */
const SWITCHES: [beginning: RegExp, name: NotificationSwitch][] = [
  [/^borrow_request(_reminder)?$/, 'notif_borrow_requests'],
  [/^borrow_(reminder|due)/, 'notif_reminders'],
  [/^(borrow|return|reservation)/, 'notif_borrow_updates'],
  [/^message/, 'notif_messages'],
  [/^friend/, 'notif_friends'],
  [/^(admin|catalog)/, 'notif_admin'],
];

/** Adds to a member's notification list and tells the member's phone, unless it is not wanted. */
export function notify(store: Store, account: Account, notification: NewNotification): void {
  const [, name] = SWITCHES.find(([beginning]) => beginning.test(notification.type)) ?? [];
  if (name && !preferencesOf(store, account)[name]) return;
  const row: StoredNotification = {
    data: {},
    ...notification,
    id: newId(store),
    uuid: randomUUID(),
    accountId: account.id,
    is_read: false,
    is_pinned: false,
    created_at: new Date().toISOString(),
  };
  store.notifications.push(row);
  store.channel.emitTo(account.uuid, 'notification:new', sentNotification(row));
}
