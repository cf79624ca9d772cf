import { randomUUID } from 'node:crypto';

import type { Notification, NotificationData } from '../../src/api/notifications';
import type { Account } from '../members/members';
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

/** Adds to a member's notification list and tells the member's phone. */
export function notify(store: Store, account: Account, notification: NewNotification): void {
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
