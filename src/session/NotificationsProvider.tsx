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
/** Notifications often come several at a time: ask for the count once, after the last. */
const AFTER_NEWS = 1000;

const ABOUT_ACCOUNT = /^(account|relay_(promotion|removal))/;

interface UnreadNotifications {
  unreadCount: number;
  /** False until the service has been asked. `unreadCount` is 0 until then. */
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
    // Out of date when there was a later request, or the member has read something meanwhile.
    if (!answer?.success || change !== lastChange.current) return;
    setCount(answer.total_unread ?? 0);
  };

  const refresh = useEffectEvent(refreshUnread);

  useEffect(() => {
    if (!user) return;
    const isStart = start.current.user !== user;
    if (isStart) start.current = { user, at: Date.now() };
    // The channel opens right after the sign-in. Do not ask again then.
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
   * A role or a suspension changes what the whole app shows. Load the account first: the service would
   * refuse everything else to a suspended member.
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

  // A salon's messages share one notification, so the count may not have grown. Ask for it.
  useEffect(() => {
    if (!latestNews) return;
    const timer = setTimeout(() => void refresh(), AFTER_NEWS);
    return () => clearTimeout(timer);
  }, [latestNews]);

  /** Rules for everyone apply at once, also in an app that is open. */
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
