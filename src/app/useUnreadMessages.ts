import { useEffect, useEffectEvent, useState } from 'react';

import { messages } from '../api/messages';
import { useForeground } from '../hooks/useForeground';

const COUNT_EVERY_MS = 60000;

async function countUnread(): Promise<number | null> {
  const { success, data = [] } = await messages.conversations();
  return success ? data.reduce((sum, { unread = 0 }) => sum + unread, 0) : null;
}

export function useUnreadMessages({ enabled = true }: { enabled?: boolean } = {}) {
  const [unreadCount, setUnreadCount] = useState(0);
  if (!enabled && unreadCount !== 0) setUnreadCount(0);

  const refresh = async () => {
    if (!enabled) return;
    await countUnread().then(
      (count) => count !== null && setUnreadCount(count),
      () => undefined,
    );
  };

  const recount = useEffectEvent(refresh);
  useEffect(() => {
    if (!enabled) return;
    void recount();
    const timer = setInterval(() => void recount(), COUNT_EVERY_MS);
    return () => clearInterval(timer);
  }, [enabled]);
  useForeground(() => void refresh(), enabled);

  return { unreadCount, refresh };
}
