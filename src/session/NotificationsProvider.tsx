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

import { tellChanged, tellNews } from '../api/client/changes';
import { currentSession } from '../api/client/session';
import { notifications } from '../api/notifications';
import { useForeground } from '../hooks/useForeground';
import { useAuth } from './AuthProvider';
import { useFeatureFlags } from './FeatureFlagsProvider';
import { useSocket } from './SocketProvider';

const EVERY_WITH_CHANNEL = 300000;
const EVERY_WITHOUT_CHANNEL = 30000;
const BETWEEN_RETURNS = 5000;
const START_TIME = 5000;
/** News often come several at a time: the service is asked once, after the last. */
const AFTER_NEWS = 1000;

const ABOUT_ACCOUNT = /^(account|relay_(promotion|removal))/;

interface UnreadNotifications {
  unreadCount: number;
  /** Whether the service has been asked yet; until then the count is 0. */
  isCounted: boolean;
  refreshUnread: () => Promise<void>;
  setUnreadCount: Dispatch<SetStateAction<number>>;
}

const NotificationsContext = createContext<UnreadNotifications>({
  unreadCount: 0,
  isCounted: false,
  refreshUnread: async () => undefined,
  setUnreadCount: () => undefined,
});

export const useNotifications = () => useContext(NotificationsContext);

export function NotificationsProvider({ children }: { children: ReactNode }) {
  const { user, refreshUser } = useAuth();
  const { isConnected, onNotification, onRulesChanged, onRecordsChanged } = useSocket();
  const { refresh: readFlags } = useFeatureFlags();
  const [unreadCount, setCount] = useState(0);
  const [isCounted, setCounted] = useState(false);
  const [latestNews, setLatestNews] = useState<object | null>(null);
  const lastChange = useRef(0);
  const lastReturn = useRef(0);
  const start = useRef({ user, at: 0 });
  if (!user && (isCounted || unreadCount !== 0)) {
    setCount(0);
    setCounted(false);
  }

  const setUnreadCount = (count: SetStateAction<number>) => {
    lastChange.current += 1;
    setCount(count);
  };

  const refreshUnread = async () => {
    if (!user) return;
    const session = currentSession();
    lastChange.current += 1;
    const change = lastChange.current;
    const answer = await notifications.unreadCount().catch(() => null);
    if (session !== currentSession()) return;
    setCounted(true);
    // A later answer, or what the member has read meanwhile, counts more than this one.
    if (!answer?.success || change !== lastChange.current) return;
    setCount(answer.total_unread ?? 0);
  };

  const refresh = useEffectEvent(refreshUnread);

  useEffect(() => {
    if (!user) return;
    const isStart = start.current.user !== user;
    if (isStart) start.current = { user, at: Date.now() };
    // The channel opens right after the sign-in: what was just asked is not asked again.
    const justAsked = !isStart && isConnected && Date.now() - start.current.at < START_TIME;
    if (!justAsked) void refresh();
    const every = isConnected ? EVERY_WITH_CHANNEL : EVERY_WITHOUT_CHANNEL;
    const timer = setInterval(() => void refresh(), every);
    return () => clearInterval(timer);
  }, [user, isConnected]);

  useForeground(() => {
    if (Date.now() - lastReturn.current < BETWEEN_RETURNS) return;
    lastReturn.current = Date.now();
    void refreshUnread();
  }, user !== null);

  /**
   * A role or a suspension changes what the whole app shows. It is read before anything else: the
   * pages of a suspended member would only be refused.
   */
  const readAccount = useEffectEvent(() => refreshUser().catch(() => false));
  useEffect(
    () =>
      onNotification((news) => {
        const { type } = (news ?? {}) as { type?: unknown };
        setCount((count) => count + 1);
        setLatestNews({});
        if (ABOUT_ACCOUNT.test(String(type))) void readAccount().then(() => tellNews(type));
        else tellNews(type);
      }),
    [onNotification],
  );

  // A salon's messages share one notification, so the total may not have grown.
  useEffect(() => {
    if (!latestNews) return;
    const timer = setTimeout(() => void refresh(), AFTER_NEWS);
    return () => clearTimeout(timer);
  }, [latestNews]);

  /** What is decided for everyone holds at once, also on a phone that lies open. */
  const followRules = useEffectEvent(() => {
    tellChanged('rules');
    void readFlags();
    readAccount();
  });
  useEffect(() => onRulesChanged(() => followRules()), [onRulesChanged]);

  useEffect(
    () => onRecordsChanged((news) => tellChanged(...(news?.subjects ?? []))),
    [onRecordsChanged],
  );

  return (
    <NotificationsContext value={{ unreadCount, isCounted, refreshUnread, setUnreadCount }}>
      {children}
    </NotificationsContext>
  );
}
