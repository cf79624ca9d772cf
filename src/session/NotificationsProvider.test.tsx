import { act, renderHook } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { queryClient } from '../api/client/queryClient';
import { fakeService } from '../testing/fakeChannel';
import { scriptedFetch } from '../testing/scriptedFetch';
import { storeSession } from '../testing/storeSession';
import { watchReturns } from '../testing/watchReturns';
import { AuthProvider, useAuth } from './AuthProvider';
import { NotificationsProvider, useNotifications } from './NotificationsProvider';
import { SocketProvider } from './SocketProvider';

jest.mock('socket.io-client', () => jest.requireActual('../testing/fakeChannel'));

const App = ({ children }: { children: ReactNode }) => (
  <AuthProvider>
    <SocketProvider>
      <NotificationsProvider>{children}</NotificationsProvider>
    </SocketProvider>
  </AuthProvider>
);

const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('what others changed loads again, and counts as no news', async () => {
  scriptedFetch(({ path }) => ({
    body: {
      success: true,
      total_unread: 1,
      ...(path === '/api/auth/me' && { data: { uuid: 'me' } }),
    },
  }));
  await storeSession();
  const { result } = renderHook(useNotifications, { wrapper: App });
  await pass(1);
  await act(async () => fakeService.connect());
  const queryKey = ['queue'];
  await queryClient.fetchQuery({ queryKey, queryFn: () => [], meta: { shows: ['loans'] } });
  const isOld = async (...subjects: string[]) => {
    await act(async () => fakeService.send('records_changed', { subjects }));
    return queryClient.getQueryState(queryKey)?.isInvalidated;
  };
  expect(await isOld('members')).toBe(false);
  expect(await isOld('loans', 'copies')).toBe(true);
  expect(result.current.unreadCount).toBe(1);
});

test('the count follows the channel, and asks the service no more than it must', async () => {
  let answer: object = { success: true, total_unread: 4 };
  const sent = scriptedFetch(({ path }) => {
    if (path === '/api/auth/me') return { body: { success: true, data: { uuid: 'me' } } };
    return path === '/api/notifications/unread-count'
      ? { body: answer }
      : { status: 404, body: {} };
  });
  const asked = () => sent.filter(({ path }) => path.endsWith('/unread-count')).length;
  const returnToApp = watchReturns();
  await storeSession();
  const { result } = renderHook(() => ({ ...useAuth(), ...useNotifications() }), { wrapper: App });
  await pass(1);
  await act(async () => fakeService.connect());
  expect([result.current.unreadCount, asked()]).toEqual([4, 1]);

  await act(async () => [1, 2, 3].forEach(() => fakeService.send('notification:new')));
  expect([result.current.unreadCount, asked()]).toEqual([7, 1]);
  answer = { success: true, total_unread: 5 };
  await pass(1);
  expect([result.current.unreadCount, asked()]).toEqual([5, 2]);
  await pass(298);
  expect(asked()).toBe(2);
  await pass(1);
  expect(asked()).toBe(3);

  answer = { success: false, total_unread: 9 };
  await act(async () => fakeService.drop());
  expect([result.current.unreadCount, asked()]).toEqual([5, 4]);
  await pass(30);
  expect(asked()).toBe(5);

  answer = { success: true };
  await act(async () => fakeService.connect());
  expect([result.current.unreadCount, asked()]).toEqual([0, 6]);

  for (const [wait, total] of [
    [0, 7],
    [3, 7],
    [6, 8],
  ] as const) {
    await pass(wait);
    await act(async () => returnToApp());
    expect(asked()).toBe(total);
  }

  await act(async () => result.current.setUnreadCount(2));
  await act(async () => {
    void result.current.logout();
    await jest.advanceTimersByTimeAsync(10);
  });
  expect(result.current.unreadCount).toBe(0);
  await pass(600);
  expect(asked()).toBe(8);
});
