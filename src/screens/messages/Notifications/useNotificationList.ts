import { useRef, useState } from 'react';

import { notifications, type Notification } from '../../../api/notifications';
import { unreadByType } from '../../../hooks/unreadByType';
import { usePaginatedList } from '../../../hooks/usePaginatedList';
import { useRecord } from '../../../hooks/useRecord';
import { useNotifications } from '../../../session/NotificationsProvider';
import { FILTERS, type FilterKey } from './notificationLooks';

const PAGE_SIZE = 25;

export type Change = { id: number; isGone?: true } & Pick<Notification, 'is_read' | 'is_pinned'>;

const changed = (rows: Notification[], changes: readonly Change[]) =>
  changes.reduce(
    (all, { id, isGone, ...marks }) =>
      isGone
        ? all.filter((row) => row.id !== id)
        : all.map((row) => (row.id === id ? { ...row, ...marks } : row)),
    rows,
  );

export function useNotificationList(filter: FilterKey) {
  const { unreadCount, setUnreadCount } = useNotifications();
  const [underWay, setUnderWay] = useState<readonly Change[]>([]);
  const lastAsked = useRef(0);
  const [key, ask, { shows }] = unreadByType;
  const byType = useRecord(key, ask, { shows, enabled: false, onlyNew: true });

  const fetcher = async (page: number) => {
    const asked = (lastAsked.current += 1);
    const answer = await notifications.list({ page, limit: PAGE_SIZE });
    if (answer.success && asked === lastAsked.current) {
      setUnreadCount(
        answer.total_unread ?? (answer.data ?? []).filter((row) => !row.is_read).length,
      );
      if (page === 1) byType.retry();
    }
    return answer;
  };
  const list = usePaginatedList({
    key: ['notifications'],
    fetcher,
    pageSize: PAGE_SIZE,
    keyOf: ({ id }) => id,
    shows: ['notifications'],
  });

  const all = changed(list.data, underWay);
  const rows = all.filter(FILTERS.find(({ key }) => key === filter)!.lists);

  /** Shows a change at once, and takes it back when the request fails. */
  const change = async <Done>(made: Change, request: () => Promise<Done>): Promise<Done> => {
    setUnderWay((changes) => [...changes, made]);
    const isDone = await request();
    if (isDone) list.change((known) => changed(known, [made]));
    setUnderWay((changes) => changes.filter((other) => other !== made));
    return isDone;
  };

  const markAllRead = async () => {
    const answer = await notifications.markAllRead().catch((error: Error) => {
      console.warn('[Notifications] markAllRead error:', error.message);
    });
    if (answer && !answer.success) {
      console.warn('[Notifications] markAllRead failed:', answer.message);
    } else if (answer) {
      list.change((known) => known.map((row) => ({ ...row, is_read: true })));
      setUnreadCount(0);
    }
  };

  return {
    list,
    all,
    rows,
    counts: {
      all: 0,
      unread: unreadCount,
      borrow: byType.answer?.by_type?.borrow ?? 0,
      social: byType.answer?.by_type?.social ?? 0,
    } satisfies Record<FilterKey, number>,
    change,
    stepUnread: (by: 1 | -1) => setUnreadCount((count) => Math.max(0, count + by)),
    markAllRead,
  };
}
