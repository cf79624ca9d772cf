import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';
import type { Socket } from 'socket.io-client';

import { tellMissed } from '../api/client/reloads';
import { inOneForm } from '../api/client/oneForm';
import {
  EMITTERS,
  SUBSCRIPTIONS,
  type ClientToServer,
  type Emitters,
  type ServerToClient,
  type Subscriptions,
} from '../api/realtime';
import { firstAnswer } from '../api/client/renewal';
import { getToken } from '../api/client/session';
import { API_BASE } from '../api/client/transport';
import { MORE_THAN_A_GLANCE, useForeground } from '../hooks/useForeground';
import { growingPauses } from '../hooks/useRetries';
import { useTimed } from '../hooks/useTimed';
import { calendarDay } from '../utils/dates';
import { useAuth } from './AuthProvider';

type ChannelSocket = Socket<ServerToClient, ClientToServer>;
type Listener = (payload: unknown) => void;

interface ChannelValue extends Emitters, Subscriptions {
  readonly socket: ChannelSocket | null;
  isConnected: boolean;
}

const pauseAfter = growingPauses(2000, 60_000);

/** Waits for a renewal that has begun. */
async function currentToken(): Promise<string | null> {
  await firstAnswer();
  return getToken().catch(() => null);
}

const mapTable = <Entry, Made>(table: Record<string, Entry>, make: (entry: Entry) => Made) =>
  Object.fromEntries(Object.entries(table).map(([name, entry]) => [name, make(entry)]));

/** Subscriptions stay when the connection closes and opens again. */
function createChannel() {
  const listeners = new Map<string, Set<Listener>>();
  let socket: ChannelSocket | null = null;
  let wasOpen = false;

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

  const open = (onChange: (isConnected: boolean) => void) => {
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
        if (wasOpen) tellMissed();
        wasOpen = true;
      });
      const tryAgain = async () => {
        if ((await currentToken()) && !cancelled) opened.connect();
      };
      const onEnd = () => {
        onChange(false);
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

  const [visit, setVisit] = useState({});
  // A connection that died meanwhile would be noticed after 40 seconds only.
  useForeground((away) => away >= MORE_THAN_A_GLANCE && setVisit({}));
  // A page that stays open shows days that the service has counted, as in "Plus que 2j". Opening the channel again
  // loads them anew.
  const today = useTimed(calendarDay);
  useEffect(
    () => (member ? channel.open(setConnected) : undefined),
    [member, channel, visit, today],
  );

  return <SocketContext value={channel.valueWhen(isConnected)}>{children}</SocketContext>;
}
