import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Server } from 'socket.io';

import type { User } from '../api/auth';
import { api } from '../api/client/api';
import { noteServiceDate } from '../api/client/clock';
import { queryClient } from '../api/client/queryClient';
import { storeTokens } from '../api/client/session';
import { scriptedFetch } from '../testing/scriptedFetch';
import { storeSession } from '../testing/storeSession';
import { watchReturns } from '../testing/watchReturns';
import { DAY } from '../utils/durations';
import { AuthProvider, useAuth } from './AuthProvider';
import { SocketProvider, useSocket } from './SocketProvider';

let mockPort = 0;
jest.mock('socket.io-client', () => {
  const { io } = jest.requireActual('socket.io-client');
  return { io: (_: string, options: object) => io(`http://localhost:${mockPort}`, options) };
});

const tokens: unknown[] = [];
const received = jest.fn();
const http = createServer();
const service = new Server(http);
service.on('connection', (phone) => {
  tokens.push(phone.handshake.auth.token);
  phone.onAny(received);
});

beforeAll(async () => {
  await new Promise<void>((done) => http.listen(0, done));
  mockPort = (http.address() as AddressInfo).port;
});
afterAll(() => service.close());

const App = ({ children }: { children: ReactNode }) => (
  <AuthProvider>
    <SocketProvider>{children}</SocketProvider>
  </AuthProvider>
);

test('subscriptions outlive the connection they were made under', async () => {
  const { result } = renderHook(() => ({ ...useAuth(), ...useSocket() }), { wrapper: App });
  await waitFor(() => expect(result.current.loading).toBe(false));
  const channel = result.current;
  const heard = jest.fn();
  channel.onSalonMessage(heard);
  const unsubscribe = channel.onSalonMessage(heard);
  channel.joinSalon('sent without a connection');

  await act(() => result.current.login('034 00 000 01', 'demo-1234'));
  await waitFor(() => expect(result.current.isConnected).toBe(true));
  await act(async () => {
    await api.patch('/api/users/me', { latitude: -18.9, longitude: 47.5 });
    await result.current.refreshUser();
  });
  expect(result.current.user?.latitude).toBe(-18.9);
  expect(tokens).toHaveLength(1);
  service.disconnectSockets();
  await waitFor(() => expect(tokens).toHaveLength(2));
  await waitFor(() => expect(result.current.isConnected).toBe(true));
  expect(tokens).toEqual([expect.any(String), tokens[0]]);
  expect(service.sockets.sockets.size).toBe(1);

  channel.joinSalon('salon-1');
  channel.emitTyping('member-2');
  await waitFor(() => expect(received).toHaveBeenCalledTimes(2));
  expect(received.mock.calls).toEqual([
    ['salon:join', 'salon-1'],
    ['chat:typing', { toUserUuid: 'member-2' }],
  ]);

  const payload = { salonUuid: 'salon-1', message: { uuid: 'm1' } };
  service.emit('salon:message', { ...payload, message: { uuid: 'm1', attachment_url: null } });
  await waitFor(() => expect(heard.mock.calls).toEqual([[payload]]));

  unsubscribe();
  const next = jest.fn();
  channel.onSalonMessage(next);
  service.emit('salon:message', payload);
  await waitFor(() => expect(next).toHaveBeenCalledTimes(1));
  expect(heard).toHaveBeenCalledTimes(1);
});

test('the channel opens again with a renewed token, and anew when the member is back in the app; a new day loads the pages again', async () => {
  const comeBack = watchReturns();
  await storeSession({ user: { uuid: 'me' } as User, accessToken: 'old' });
  scriptedFetch(() => ({ body: { success: true, data: { uuid: 'me' } } }));
  service.use((phone, next) =>
    next(phone.handshake.auth.token === 'old' ? new Error('Unauthorized') : undefined),
  );
  const { result } = renderHook(useSocket, { wrapper: App });
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect(result.current.isConnected).toBe(false);
  await storeTokens('new', 'next');
  await waitFor(() => expect(result.current.isConnected).toBe(true));

  const { id } = result.current.socket!;
  const now = jest.spyOn(Date, 'now');
  act(() => comeBack());
  expect(result.current.socket?.id).toBe(id);
  now.mockReturnValueOnce(Date.now() - 60_000);
  act(() => comeBack());
  await waitFor(() => expect(result.current.socket?.connected).toBe(true));
  const { id: nextId } = result.current.socket!;
  expect(nextId).not.toBe(id);
  now.mockRestore();

  const loans = { queryKey: ['loans'], queryFn: () => [], meta: { shows: ['loans' as const] } };
  await queryClient.fetchQuery(loans);
  act(() => noteServiceDate(new Date(Date.now() + DAY).toUTCString()));
  expect(queryClient.getQueryState(['loans'])?.isInvalidated).toBe(true);
  expect(result.current.socket?.id).toBe(nextId);
});
