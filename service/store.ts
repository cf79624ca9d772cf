import { randomUUID } from 'node:crypto';

import type { NotificationData } from '../src/api/notifications';
import type { Position } from '../src/api/places';
import type { ServerEvent, ServerEvents } from '../src/api/realtime';
import { seed } from './seed';
import type { Account, Session, Tables } from './tables';

/** The real-time channel as the routes see it. */
export interface Channel {
  emitTo<Event extends ServerEvent>(
    memberUuid: string,
    event: Event,
    payload: ServerEvents[Event],
  ): void;
  isOnline(memberUuid: string): boolean;
  close(session: Session): void;
}

export interface Store extends Tables {
  channel: Channel;
}

/** Without a server to attach a channel to, nobody is connected. */
const silentChannel: Channel = { emitTo: () => {}, isOnline: () => false, close: () => {} };

export const freshStore = (): Store => ({ ...seed(), channel: silentChannel });

export function resetStore(store: Store): void {
  store.sessions.forEach((session) => store.channel.close(session));
  Object.assign(store, seed());
}

export function newId(store: Store): number {
  store.lastId += 1;
  return store.lastId;
}

export const accountById = (store: Store, id: number) =>
  store.accounts.find((account) => account.id === id);

export const accountByUuid = (store: Store, uuid: string) =>
  store.accounts.find((account) => account.uuid === uuid);

/** Where the member pinned the own place on the map. */
export function pinnedPosition({ latitude, longitude }: Account): Position | null {
  const lat = parseFloat(String(latitude));
  const lng = parseFloat(String(longitude));
  return lat && lng ? { lat, lng } : null;
}

export const isAdmin = ({ role }: Account) => role === 'admin' || role === 'super_admin';

interface NewNotification {
  type: string;
  title: string;
  body: string;
  data?: NotificationData;
}

/** Adds to a member's notification list and tells the member's phone. */
export function notify(store: Store, account: Account, notification: NewNotification): void {
  const row = {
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
  const { accountId: _, ...sent } = row;
  store.channel.emitTo(account.uuid, 'notification:new', sent);
}
