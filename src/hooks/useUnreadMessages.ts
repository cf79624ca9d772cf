import { useEffect, useEffectEvent, useState } from 'react';

import { messages, type ConversationSummary } from '../api/messages';
import { useForeground } from './useForeground';

const COUNT_EVERY = 60000;

type Unread = Partial<Pick<ConversationSummary, 'unread'>> & { unread_count?: number };

/** The service has used several names for the count. Null when refused. */
async function countUnread(): Promise<number | null> {
  const { success, data } = await messages.conversations();
  if (!success) return null;
  const wrapped = data as { conversations?: Unread[] } | undefined;
  const conversations: Unread[] = Array.isArray(data) ? data : (wrapped?.conversations ?? []);
  return conversations.reduce((sum, { unread, unread_count }) => {
    const count = [unread, unread_count].find((value) => typeof value === 'number');
    return sum + (count ?? 0);
  }, 0);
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
    const timer = setInterval(() => void recount(), COUNT_EVERY);
    return () => clearInterval(timer);
  }, [enabled]);
  useForeground(() => void refresh(), enabled);

  return { unreadCount, refresh };
}
