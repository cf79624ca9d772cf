import { randomUUID } from 'node:crypto';

import type { NotificationData } from '../../src/api/notifications';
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

/**
 * Which of a member's preferences switches a type of notification off. Types that are not here always
 * arrive: the app relies on news about the account itself.
 */
const SWITCHES: [types: RegExp, name: NotificationSwitch][] = [
  [/^borrow_request(_reminder)?$/, 'notif_borrow_requests'],
  [/^borrow_(reminder|due)/, 'notif_reminders'],
  [/^(borrow|return|reservation)/, 'notif_borrow_updates'],
  [/^message/, 'notif_messages'],
  [/^friend/, 'notif_friends'],
  [/^(admin|catalog)/, 'notif_admin'],
];

/** Takes notifications back, from those who have read them, too. */
export function dropNotifications(
  store: Store,
  isDropped: (data: NotificationData, accountId: number) => boolean,
): void {
  store.notifications = store.notifications.filter(
    ({ data, accountId }) => !isDropped(data as NotificationData, accountId),
  );
}

export function notify(store: Store, account: Account, notification: NewNotification): void {
  const [, name] = SWITCHES.find(([types]) => types.test(notification.type)) ?? [];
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
  store.channel.emitTo(account.uuid, 'notification:new', {});
}
