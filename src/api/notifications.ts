import { api } from './client/api';
import { changing } from './client/changing';
import type { Flag } from './client/oneForm';
import { path, withQuery } from './client/path';

export interface UnreadCounts {
  total_unread: number;
  by_type: {
    borrow: number;
    social: number;
    admin: number;
    engagement: number;
    total: number;
  };
  community: {
    total: number;
    corvane: number;
    events: number;
    reviews: number;
    tezisarime: number;
  };
}

export interface NotificationData {
  action?: string;
  bookUuid?: string;
  borrowUuid?: string;
  eventUuid?: string;
  senderUuid?: string;
  userUuid?: string;
  memberUuid?: string;
  friendUuid?: string;
  corvaneUuid?: string;
  roomUuid?: string;
  roomName?: string;
  messageUuid?: string;
  requesterUuid?: string;
  requesterName?: string;
  reviewUuid?: string;
  commentUuid?: string;
  actors?: { uuid: string; name: string; avatar?: string | null }[];
  count?: number;
}

export interface Notification {
  id: number;
  uuid?: string;
  type: string;
  title?: string | null;
  body?: string | null;
  /** An object, or the JSON text of one. */
  data?: NotificationData | string | null;
  is_read?: Flag;
  is_pinned?: Flag;
  created_at?: string;
  sender_name?: string | null;
}

interface NotificationPage {
  page?: number;
  limit?: number;
  unread_only?: boolean;
}

const change = changing('notifications');

const mark = (id: number, as: 'read' | 'unread' | 'pin' | 'unpin') =>
  change.patch(`/api/notifications/${id}/${as}`, {});

export const notifications = {
  list: (query: NotificationPage) =>
    api.list<Notification, Pick<UnreadCounts, 'total_unread'>>(
      withQuery('/api/notifications', { ...query }),
    ),
  unreadCount: () =>
    api.get<unknown, Pick<UnreadCounts, 'total_unread'>>('/api/notifications/unread-count'),
  unreadByType: () =>
    api.get<unknown, Pick<UnreadCounts, 'by_type' | 'community'>>(
      '/api/notifications/unread-count-by-type',
    ),
  markAllRead: () => change.patch('/api/notifications/read', { ids: 'all' }),
  markRead: (id: number) => mark(id, 'read'),
  markUnread: (id: number) => mark(id, 'unread'),
  pin: (id: number) => mark(id, 'pin'),
  unpin: (id: number) => mark(id, 'unpin'),
  remove: (id: number) => change.delete(path`/api/notifications/${id}`),
};
