import { useEffect, useEffectEvent } from 'react';

import { unreadByType } from '../../hooks/unreadByType';
import { useLastKnown } from '../../hooks/useLastKnown';
import { useRecord } from '../../hooks/useRecord';
import { useNotifications } from '../../session/NotificationsProvider';

const REFRESH_EVERY_MS = 60000;

export function useTabBadges() {
  const { unreadCount, isCounted } = useNotifications();
  const [key, ask, options] = unreadByType;
  const { answer, retry } = useRecord(key, ask, { ...options, enabled: false });
  const countAgain = useEffectEvent(retry);

  useEffect(() => {
    // Wait for the first total: its arrival would load the badges a second time.
    if (!isCounted) return;
    countAgain();
    const timer = setInterval(() => countAgain(), REFRESH_EVERY_MS);
    return () => clearInterval(timer);
  }, [unreadCount, isCounted]);

  // Some answers come without these counts: the last ones stay.
  const borrows = useLastKnown(answer?.by_type)?.borrow;
  const community = useLastKnown(answer?.community)?.total;
  return { Borrows: borrows ?? 0, Community: community ?? 0 };
}
