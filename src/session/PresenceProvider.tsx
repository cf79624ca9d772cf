import {
  createContext,
  useContext,
  useEffect,
  useState,
  useSyncExternalStore,
  type ReactNode,
} from 'react';

import { presence } from '../api/presence';
import { useAuth } from './AuthProvider';
import { useSocket } from './SocketProvider';

export type PresenceStatus = 'online' | 'offline' | 'unknown';

const MOST_ASKED = 200;
const AFTER_LAST_NEW_MS = 1200;
const ASK_EVERY_MS = 20000;

/**
 * Who is online, among the members on the screen. Kept outside React's state, so that an answer redraws
 * only the avatars whose dot changes.
 */
function createPresence() {
  const tracked = new Map<string, number>();
  const watchers = new Set<() => void>();
  let self = { uuid: '', isConnected: false };
  let online: ReadonlySet<string> | null = null;
  let query: object | null = null;
  let soon: ReturnType<typeof setTimeout> | undefined;

  const tellWatchers = () => watchers.forEach((tell) => tell());

  const ask = async () => {
    if (query) return;
    const uuids = [...tracked.keys()].slice(0, MOST_ASKED);
    if (uuids.length === 0) {
      online = null;
      return;
    }
    const mine = {};
    query = mine;
    const answer = await presence.query(uuids).catch(() => null);
    // Another member may have signed in meanwhile.
    if (query !== mine) return;
    query = null;
    if (!answer?.success || !answer.data?.online) return;
    online = new Set(answer.data.online);
    tellWatchers();
  };

  const trackUuid = (uuid: string) => {
    if (!uuid) return;
    const count = tracked.get(uuid) ?? 0;
    tracked.set(uuid, count + 1);
    if (count > 0) return;
    clearTimeout(soon);
    soon = setTimeout(ask, AFTER_LAST_NEW_MS);
  };

  const untrackUuid = (uuid: string) => {
    const count = tracked.get(uuid) ?? 0;
    if (count > 1) tracked.set(uuid, count - 1);
    else tracked.delete(uuid);
  };

  const getStatus = (uuid: string | null | undefined): PresenceStatus => {
    if (!uuid) return 'unknown';
    if (uuid === self.uuid) return self.isConnected ? 'online' : 'offline';
    if (!online) return 'unknown';
    return online.has(uuid) ? 'online' : 'offline';
  };

  return {
    trackUuid,
    untrackUuid,
    getStatus,
    isOnline: (uuid: string | null | undefined) => getStatus(uuid) === 'online',
    watch: (tell: () => void) => {
      watchers.add(tell);
      return () => void watchers.delete(tell);
    },
    setSelf: (uuid = '', isConnected = false) => {
      self = { uuid, isConnected };
      tellWatchers();
    },
    keepAsking: () => {
      const timer = setInterval(ask, ASK_EVERY_MS);
      return () => clearInterval(timer);
    },
    stop: () => clearTimeout(soon),
    forget: () => {
      clearTimeout(soon);
      tracked.clear();
      online = null;
      query = null;
      tellWatchers();
    },
  };
}

const PresenceContext = createContext<ReturnType<typeof createPresence> | null>(null);

export function PresenceProvider({ children }: { children: ReactNode }) {
  const member = useAuth().user?.uuid;
  const { isConnected } = useSocket();
  const [members] = useState(createPresence);

  useEffect(() => members.setSelf(member, isConnected), [members, member, isConnected]);
  useEffect(() => (member ? members.keepAsking() : members.forget()), [members, member]);
  useEffect(() => members.stop, [members]);

  return <PresenceContext value={members}>{children}</PresenceContext>;
}

const watchNobody = () => () => undefined;

export function usePresenceStatus(uuid: string | null | undefined): PresenceStatus {
  const members = useContext(PresenceContext);
  useEffect(() => {
    if (!members || !uuid) return;
    members.trackUuid(uuid);
    return () => members.untrackUuid(uuid);
  }, [members, uuid]);
  return useSyncExternalStore(
    members?.watch ?? watchNobody,
    () => members?.getStatus(uuid) ?? 'unknown',
    () => 'unknown',
  );
}
