import { useEffect, useState } from 'react';

import { notifications } from '../../api/notifications';
import { useNotifications } from '../../session/NotificationsProvider';

const REFRESH_EVERY = 60000;

/** The unread notifications that the tabs show, asked again whenever their total changes. */
export function useTabBadges() {
  const { unreadCount, isCounted } = useNotifications();
  const [badges, setBadges] = useState({ Borrows: 0, Community: 0 });

  useEffect(() => {
    // The first total is on its way and would have the badges asked for twice.
    if (!isCounted) return;
    let latest = 0;
    const refresh = async () => {
      latest += 1;
      const request = latest;
      const answer = await notifications.unreadByType();
      if (request !== latest || !answer.success || !answer.by_type) return;
      setBadges({
        Borrows: answer.by_type.borrow ?? 0,
        Community: answer.community?.total ?? 0,
      });
    };
    const refreshQuietly = () => void refresh().catch(() => undefined);
    refreshQuietly();
    const timer = setInterval(refreshQuietly, REFRESH_EVERY);
    return () => {
      latest += 1;
      clearInterval(timer);
    };
  }, [unreadCount, isCounted]);

  return badges;
}
