import { createContext, useContext, useEffect, useRef, useState, type ReactNode } from 'react';
import type { Socket } from 'socket.io-client';

import { attempt } from '../api/client/attempt';
import { isSince, serviceTime } from '../api/client/clock';
import { inOneForm } from '../api/client/oneForm';
import { tellMissed, tellNews } from '../api/client/reloads';
import { firstAnswer } from '../api/client/renewal';
import { getToken } from '../api/client/session';
import { API_BASE } from '../api/client/transport';
import { notifications, type Notification } from '../api/notifications';
import {
  EMITTERS,
  SUBSCRIPTIONS,
  type ClientToServer,
  type Emitters,
  type ServerToClient,
  type Subscriptions,
} from '../api/realtime';
import { MORE_THAN_A_GLANCE_MS, useForeground } from '../hooks/useForeground';
import { growingPauses } from '../hooks/useRetries';
import { useTimed } from '../hooks/useTimed';
import { calendarDay } from '../utils/dates';
import { MINUTE } from '../utils/durations';
import { useAuth } from './AuthProvider';

type ChannelSocket = Socket<ServerToClient, ClientToServer>;
type Listener = (payload: unknown) => void;

interface ChannelValue extends Emitters, Subscriptions {
  readonly socket: ChannelSocket | null;
  isConnected: boolean;
}

const pauseAfter = growingPauses(2000, 60_000);
/** A connection that dies silently is noticed this late. */
const LATE_NOTICE_MS = 45_000;
const JUST_NOW_MS = 5000;
const MOST_NEWS = 25;

/** Waits for a renewal of the session that has begun. */
async function currentToken(): Promise<string | null> {
  await firstAnswer();
  return getToken().catch(() => null);
}

const mapTable = <Entry, Made>(table: Record<string, Entry>, make: (entry: Entry) => Made) =>
  Object.fromEntries(Object.entries(table).map(([name, entry]) => [name, make(entry)]));

/** After a short time without the channel, the newest notifications tell which pages have to load again. */
async function catchUp(lostAt: number): Promise<void> {
  const askNews = () => notifications.list({ page: 1, limit: MOST_NEWS });
  const answer = Date.now() - lostAt < MINUTE + LATE_NOTICE_MS ? await attempt(askNews) : null;
  if (!answer?.success) {
    // Leaves out the newest answers: on return to the app, the page in front has just loaded again.
    tellMissed(Date.now() - JUST_NOW_MS);
    return;
  }
  const isNew = ({ created_at: at }: Notification) => !at || isSince(at, serviceTime(lostAt));
  const types = (answer.data ?? []).filter(isNew).map(({ type }) => type);
  if (types.length > 0) tellNews(...types);
}

/** Subscriptions stay when the connection closes and opens again. */
function createChannel() {
  const listeners = new Map<string, Set<Listener>>();
  let socket: ChannelSocket | null = null;
  /** Since when news may have been missed. Infinity when none was. */
  let lostAt = Infinity;

  const subscribe = (event: string) => (listener: Listener) => {
    const ofEvent = listeners.get(event) ?? new Set();
    listeners.set(event, ofEvent.add(listener));
    return () => void ofEvent.delete(listener);
  };

  const emitter =
    ([event, payload]: readonly [string, (...args: string[]) => unknown]) =>
    (...args: string[]) => {
      // Dropped without a connection: a typing mark that arrives late would be wrong.
      if (socket?.connected) (socket as Socket).emit(event, payload(...args));
    };

  const functions = {
    ...mapTable(SUBSCRIPTIONS, subscribe),
    ...mapTable(EMITTERS, emitter),
  } as unknown as Emitters & Subscriptions;

  /** `leftAt`: when the member left the app. The phone may have cut the connection since. */
  const open = (onChange: (isConnected: boolean) => void, leftAt = Infinity) => {
    lostAt = Math.min(lostAt, leftAt);
    const openedAt = Date.now();
    let cancelled = false;
    let retry: ReturnType<typeof setTimeout> | undefined;
    let refusals = 0;
    const connect = async () => {
      if (!API_BASE || !(await getToken()) || cancelled) return;
      const { io } = await import('socket.io-client');
      if (cancelled) return;
      const opened: ChannelSocket = io(API_BASE, {
        transports: ['websocket'],
        // Asked for each connection: the token of an earlier one may have run out.
        auth: (give) => void currentToken().then((token) => give({ token })),
        forceNew: true,
        reconnectionDelay: 1000,
        reconnectionDelayMax: 5000,
        timeout: 10000,
      });
      socket = opened;
      opened.on('connect', () => {
        onChange(true);
        refusals = 0;
        if (lostAt < Infinity) void catchUp(lostAt);
        lostAt = Infinity;
      });
      const tryAgain = async () => {
        if ((await currentToken()) && !cancelled) opened.connect();
      };
      const onEnd = () => {
        onChange(false);
        lostAt = Math.min(lostAt, Math.max(openedAt, Date.now() - LATE_NOTICE_MS));
        clearTimeout(retry);
        // Socket.IO itself does not try again after a refusal.
        if (opened.active || cancelled) return;
        retry = setTimeout(tryAgain, pauseAfter(refusals));
        refusals += 1;
      };
      opened.on('disconnect', onEnd);
      opened.on('connect_error', onEnd);
      opened.onAny((event: string, sent: unknown) => {
        const payload = inOneForm(sent);
        for (const listener of listeners.get(event) ?? []) listener(payload);
      });
    };
    // Without a channel the screens ask the service from time to time instead.
    connect().catch(() => undefined);
    return () => {
      cancelled = true;
      lostAt = Math.min(lostAt, Date.now());
      clearTimeout(retry);
      socket?.disconnect();
      socket = null;
      onChange(false);
    };
  };

  const valueWhen = (isConnected: boolean): ChannelValue => ({
    ...functions,
    isConnected,
    get socket() {
      return socket;
    },
  });

  return { open, valueWhen };
}

const SocketContext = createContext<ChannelValue>(createChannel().valueWhen(false));

/** Outside the provider, the channel is never connected. */
export const useSocket = () => useContext(SocketContext);

export function SocketProvider({ children }: { children: ReactNode }) {
  const member = useAuth().user?.uuid;
  const [channel] = useState(createChannel);
  const [isConnected, setConnected] = useState(false);

  const [visit, setVisit] = useState<{ leftAt?: number }>({});
  // A connection that died meanwhile would be noticed late.
  useForeground((away) => away >= MORE_THAN_A_GLANCE_MS && setVisit({ leftAt: Date.now() - away }));
  useEffect(
    () => (member ? channel.open(setConnected, visit.leftAt) : undefined),
    [member, channel, visit],
  );

  // The service counts days in some texts, as in "Plus que 2j": pages that stay open load again each day.
  const today = useTimed(calendarDay);
  const shownDay = useRef(today);
  useEffect(() => {
    if (shownDay.current !== today) tellMissed();
    shownDay.current = today;
  }, [today]);

  return <SocketContext value={channel.valueWhen(isConnected)}>{children}</SocketContext>;
}
