import { useEffect, useState } from 'react';

import { notifications } from '../../api/notifications';
import { useNotifications } from '../../session/NotificationsProvider';

const REFRESH_EVERY_MS = 60000;

export function useTabBadges() {
  const { unreadCount, isCounted } = useNotifications();
  const [badges, setBadges] = useState({ Borrows: 0, Community: 0 });

  useEffect(() => {
    // Wait for the first total: its arrival would load the badges a second time.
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
    const timer = setInterval(refreshQuietly, REFRESH_EVERY_MS);
    return () => {
      latest += 1;
      clearInterval(timer);
    };
  }, [unreadCount, isCounted]);

  return badges;
}
