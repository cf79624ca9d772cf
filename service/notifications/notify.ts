import { randomUUID } from 'node:crypto';

import type { NotificationData } from '../../src/api/notifications';
import type { NotificationSwitch } from '../../src/api/preferences';
import { isAdmin } from '../members/accounts';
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
 * The preference that switches off each type of notification, as the app's settings describe it. All other types
 * always arrive, such as a member's turn to get a book, which would lapse unseen.
 */
const SWITCHES: [types: RegExp, name: NotificationSwitch][] = [
  [/^borrow_request(_reminder)?$/, 'notif_borrow_requests'],
  [/^borrow_(reminder|due)/, 'notif_reminders'],
  [/^(borrow_accepted|borrow_rejected|return_confirmed)$/, 'notif_borrow_updates'],
  [/^message/, 'notif_messages'],
  [/^friend/, 'notif_friends'],
  [/^(admin|catalog)/, 'notif_admin'],
];

export function dropNotifications(
  store: Store,
  isDropped: (data: NotificationData, accountId: number) => boolean,
): void {
  store.notifications = store.notifications.filter(
    ({ data, accountId }) => !isDropped(data as NotificationData, accountId),
  );
}

export function notify(store: Store, account: Account, notification: NewNotification): void {
  const { type } = notification;
  const [, name] = SWITCHES.find(([types]) => types.test(type)) ?? [];
  // For administrators, "admin" notifications are tasks: they always arrive.
  const isTask = type === 'admin' && isAdmin(account);
  if (name && !isTask && !preferencesOf(store, account)[name]) return;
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

/** For a like or a reaction, which a member may take back and give again: that is no news. */
export function notifyOnce(store: Store, account: Account, notification: NewNotification): void {
  const said = ({ body, data }: NewNotification | StoredNotification) =>
    JSON.stringify([body, data]);
  const isTold = store.notifications.some(
    (row) => row.accountId === account.id && said(row) === said(notification),
  );
  if (!isTold) notify(store, account, notification);
}

/**
 * Marks notifications as read once their matter is settled, such as a request that was answered: the bell must not
 * go on counting them. Their data hold all `ids`. Without `accountId`, the notifications of all members are marked.
 */
export function markSettled(store: Store, types: RegExp, ids: string[], accountId?: number): void {
  store.notifications
    .filter((row) => types.test(row.type) && (accountId ?? row.accountId) === row.accountId)
    // The data of older notifications are a text.
    .filter(({ data }) => ids.every((id) => JSON.stringify(data).includes(id)))
    .forEach((row) => (row.is_read = true));
}
