import { createContext, useContext, useEffect, useState, type ReactNode } from 'react';
import type { Socket } from 'socket.io-client';

import { tellMissed } from '../api/client/changes';
import { inOneForm } from '../api/client/oneForm';
import {
  EMITTERS,
  SUBSCRIPTIONS,
  type ClientToServer,
  type Emitters,
  type ServerToClient,
  type Subscriptions,
} from '../api/client/realtime';
import { getToken } from '../api/client/session';
import { API_BASE } from '../api/client/transport';
import { useAuth } from './AuthProvider';

type ChannelSocket = Socket<ServerToClient, ClientToServer>;
type Listener = (payload: unknown) => void;

interface ChannelValue extends Emitters, Subscriptions {
  readonly socket: ChannelSocket | null;
  isConnected: boolean;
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
    const connect = async () => {
      const token = API_BASE && (await getToken());
      if (!token || cancelled) return;
      const { io } = await import('socket.io-client');
      if (cancelled) return;
      const opened: ChannelSocket = io(API_BASE, {
        transports: ['websocket'],
        auth: { token },
        forceNew: true,
        reconnectionDelay: 1000,
        reconnectionDelayMax: 5000,
        timeout: 10000,
      });
      socket = opened;
      opened.on('connect', () => {
        onChange(true);
        if (wasOpen) tellMissed();
        wasOpen = true;
      });
      opened.on('disconnect', () => onChange(false));
      opened.on('connect_error', () => onChange(false));
      opened.onAny((event: string, sent: unknown) => {
        const payload = inOneForm(sent);
        for (const listener of listeners.get(event) ?? []) listener(payload);
      });
    };
    // Without a channel the screens ask the service from time to time instead.
    connect().catch(() => undefined);
    return () => {
      cancelled = true;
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
  const { user } = useAuth();
  const [channel] = useState(createChannel);
  const [isConnected, setConnected] = useState(false);

  useEffect(() => (user ? channel.open(setConnected) : undefined), [user, channel]);

  return <SocketContext value={channel.valueWhen(isConnected)}>{children}</SocketContext>;
}
