import {
  createContext,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  type Dispatch,
  type ReactNode,
  type SetStateAction,
} from 'react';

import type { ApiResponse } from '../api/client/api';
import { tellMissed, tellNews } from '../api/client/reloads';
import { notifications, type Notification, type UnreadCounts } from '../api/notifications';
import { MORE_THAN_A_GLANCE_MS, useForeground } from '../hooks/useForeground';
import { numberIcon } from '../platform/device/pushes';
import { useAuth } from './AuthProvider';
import { useSocket } from './SocketProvider';

const EVERY_WITH_CHANNEL_MS = 300000;
const EVERY_WITHOUT_CHANNEL_MS = 30000;
const BETWEEN_RETURNS_MS = 5000;
const START_TIME_MS = 5000;
/** Notifications often come several at a time: look at them once, after the last. */
const AFTER_NEWS_MS = 1000;
const MOST_NEWS = 25;

/** On a slow network, events that were apart can arrive together. */
const LONGEST_DELAY_MS = 10_000;

/**
 * The types of the notifications that came within `time` milliseconds of the newest, by the service's clock.
 * Counting them would not do, since all messages of a salon share one notification.
 */
function typesSince(rows: Notification[], time: number): string[] {
  const timeOf = ({ created_at }: Notification) => Date.parse(created_at ?? '');
  const first = Math.max(...rows.map(timeOf)) - time - LONGEST_DELAY_MS;
  // A row without a readable time may be new.
  return rows.filter((row) => !(timeOf(row) < first)).map(({ type }) => type);
}

const ABOUT_ACCOUNT = /^(account|admin)/;

interface UnreadNotifications {
  unreadCount: number;
  /** False until the service has been asked. `unreadCount` is 0 until then. */
  isCounted: boolean;
  /** False until the service has answered: without a network, `unreadCount` stays at 0. */
  isKnown: boolean;
  refreshUnread: () => Promise<void>;
  setUnreadCount: Dispatch<SetStateAction<number>>;
}

const NotificationsContext = createContext<UnreadNotifications>({
  unreadCount: 0,
  isCounted: false,
  isKnown: false,
  refreshUnread: async () => undefined,
  setUnreadCount: () => undefined,
});

export const useNotifications = () => useContext(NotificationsContext);

export function NotificationsProvider({ children }: { children: ReactNode }) {
  const { user, refreshUser } = useAuth();
  const member = user?.uuid;
  const { isConnected, onNotification } = useSocket();
  const [unreadCount, setCount] = useState(0);
  const [isCounted, setCounted] = useState(false);
  const [isKnown, setKnown] = useState(false);
  /** Since when notifications wait to be looked at. Each one sets a new object, which starts the pause again. */
  const [news, setNews] = useState<{ firstAt: number } | null>(null);
  const lastChange = useRef(0);
  const lastReturn = useRef(0);
  const start = useRef({ member, at: 0 });
  if (!user && (isCounted || unreadCount !== 0)) {
    setCount(0);
    setCounted(false);
    setKnown(false);
  }

  const setUnreadCount = (count: SetStateAction<number>) => {
    lastChange.current += 1;
    setCount(count);
  };

  const countFrom = async <Data,>(
    ask: () => Promise<ApiResponse<Data, Pick<UnreadCounts, 'total_unread'>>>,
    otherwise?: number,
  ) => {
    lastChange.current += 1;
    const change = lastChange.current;
    const answer = await ask().catch(() => null);
    setCounted(true);
    // Out of date when there was a later request, or the member has read something meanwhile.
    if (answer?.success && change === lastChange.current) {
      setCount((known) => answer.total_unread ?? otherwise ?? known);
      setKnown(true);
    }
    return answer;
  };

  useEffect(() => {
    if (isKnown) void numberIcon(unreadCount);
  }, [isKnown, unreadCount]);

  const refreshUnread = async () => {
    if (user) await countFrom(notifications.unreadCount, 0);
  };

  const refresh = useEffectEvent(refreshUnread);

  useEffect(() => {
    const isStart = start.current.member !== member;
    if (isStart) start.current = { member, at: Date.now() };
    if (!member) return;
    // The channel opens right after the sign-in or return: the count is not asked for twice. When the service has
    // closed the channel, the answer also tells whether the session is over.
    const [since, pause] = isConnected
      ? [start.current.at, START_TIME_MS]
      : [lastReturn.current, BETWEEN_RETURNS_MS];
    if (isStart || Date.now() - since >= pause) void refresh();
    const every = isConnected ? EVERY_WITH_CHANNEL_MS : EVERY_WITHOUT_CHANNEL_MS;
    const timer = setInterval(() => void refresh(), every);
    return () => clearInterval(timer);
  }, [member, isConnected]);

  useForeground((away) => {
    const isSoon = Date.now() - lastReturn.current < BETWEEN_RETURNS_MS;
    if (!isSoon) lastReturn.current = Date.now();
    // After more than a glance the channel opens again, and the count is asked for then.
    if (!isSoon && !(isConnected && away >= MORE_THAN_A_GLANCE_MS)) void refreshUnread();
  }, user !== null);

  useEffect(
    () =>
      onNotification(() => {
        setCount((count) => count + 1);
        const now = Date.now();
        setNews((known) => ({ firstAt: known?.firstAt ?? now }));
      }),
    [onNotification],
  );

  /** The channel says only that there are notifications. Their types tell what to load again. */
  const follow = useEffectEvent(async () => {
    setNews(null);
    if (!user || !news) return;
    const answer = await countFrom(() => notifications.list({ page: 1, limit: MOST_NEWS }));
    if (!answer?.success || !answer.data) return tellMissed();
    const types = typesSince(answer.data, Date.now() - news.firstAt);
    // A new role changes what the whole app shows: load the account first.
    if (types.some((type) => ABOUT_ACCOUNT.test(type))) await refreshUser().catch(() => false);
    tellNews(...types);
  });
  useEffect(() => {
    if (!news) return;
    const timer = setTimeout(() => void follow(), AFTER_NEWS_MS);
    return () => clearTimeout(timer);
  }, [news]);

  return (
    <NotificationsContext
      value={{ unreadCount, isCounted, isKnown, refreshUnread, setUnreadCount }}
    >
      {children}
    </NotificationsContext>
  );
}
