import { useEffect, useEffectEvent, useRef } from 'react';

import { unreadByType } from '../../hooks/unreadByType';
import { useLastKnown } from '../../hooks/useLastKnown';
import { useRecord } from '../../hooks/useRecord';
import { useNotifications } from '../../session/NotificationsProvider';

const REFRESH_EVERY_MS = 60000;
/** Notifications often come several at a time: count them once, after the last. */
const AFTER_CHANGES_MS = 1500;

export function useTabBadges() {
  const { unreadCount, isCounted } = useNotifications();
  const [key, ask, options] = unreadByType;
  const { answer, retry } = useRecord(key, ask, { ...options, enabled: false });
  const countAgain = useEffectEvent(retry);
  const isFirst = useRef(true);

  useEffect(() => {
    // Wait for the first total: its arrival would load the badges a second time.
    if (!isCounted) return;
    const pause = setTimeout(() => countAgain(), isFirst.current ? 0 : AFTER_CHANGES_MS);
    isFirst.current = false;
    const timer = setInterval(() => countAgain(), REFRESH_EVERY_MS);
    return () => {
      clearTimeout(pause);
      clearInterval(timer);
    };
  }, [unreadCount, isCounted]);

  // Some answers come without these counts: the last ones stay.
  const borrows = useLastKnown(answer?.by_type)?.borrow;
  const community = useLastKnown(answer?.community)?.total;
  return { Borrows: borrows ?? 0, Community: community ?? 0 };
}
