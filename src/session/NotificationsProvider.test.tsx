import { act, renderHook } from '@testing-library/react-native';
import { setBadgeCountAsync } from 'expo-notifications';
import type { ReactNode } from 'react';

import { queryClient } from '../api/client/queryClient';
import { fakeService } from '../testing/fakeChannel';
import { scriptedFetch } from '../testing/scriptedFetch';
import { storeSession } from '../testing/storeSession';
import { watchReturns } from '../testing/watchReturns';
import { HOUR } from '../utils/durations';
import { AuthProvider, useAuth } from './AuthProvider';
import { NotificationsProvider, useNotifications } from './NotificationsProvider';
import { SocketProvider } from './SocketProvider';

jest.mock('socket.io-client', () => jest.requireActual('../testing/fakeChannel'));
jest.mock('expo-notifications', () => ({
  ...jest.requireActual<object>('expo-notifications'),
  setBadgeCountAsync: jest.fn(async () => true),
}));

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

test('notifications tell by their types what loads again, once for several', async () => {
  let types = ['corvane', 'borrow_request'];
  let total: number | undefined = 7;
  let success = true;
  let minutesApart = 5;
  const sent = scriptedFetch(({ path }) => ({
    body: {
      success,
      total_unread: total,
      data: path.startsWith('/api/notifications?')
        ? types
            .map((type, age) => ({ type, created_at: `2026-03-09T10:${30 - age * minutesApart}Z` }))
            // Pinned ones may come first.
            .reverse()
        : { uuid: 'me' },
    },
  }));
  await storeSession();
  const { result } = renderHook(useNotifications, { wrapper: App });
  await pass(1);
  await act(async () => fakeService.connect());
  await queryClient.fetchQuery({
    queryKey: ['requests'],
    queryFn: () => [],
    meta: { shows: ['loans'] },
  });
  const isOldAfterNews = async () => {
    sent.length = 0;
    for (let each = 0; each < 3; each += 1) {
      await act(async () => fakeService.send('notification:new'));
    }
    await pass(1);
    expect(sent.filter(({ path }) => path.startsWith('/api/notifications'))).toHaveLength(1);
    return queryClient.getQueryState(['requests'])?.isInvalidated;
  };
  expect(await isOldAfterNews()).toBe(false);
  expect(result.current.unreadCount).toBe(7);
  minutesApart = 0;
  expect(await isOldAfterNews()).toBe(true);
  await queryClient.refetchQueries({ queryKey: ['requests'] });
  types = ['unheard_of'];
  total = undefined;
  expect(await isOldAfterNews()).toBe(true);
  // Without a total in the list, each counts as one.
  expect(result.current.unreadCount).toBe(10);
  await queryClient.refetchQueries({ queryKey: ['requests'] });
  types = ['event'];
  expect(await isOldAfterNews()).toBe(false);
  success = false;
  expect(await isOldAfterNews()).toBe(true);
});

test('the count follows the channel, and asks the service no more than it must', async () => {
  let answer: object = { success: true, total_unread: 4 };
  const sent = scriptedFetch(({ path }) => {
    if (path === '/api/auth/me') return { body: { success: true, data: { uuid: 'me' } } };
    return path.startsWith('/api/notifications')
      ? { body: { data: [], ...answer } }
      : { status: 404, body: {} };
  });
  const asked = () => sent.filter(({ path }) => path.startsWith('/api/notifications')).length;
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
  // The count, and what was missed.
  expect([result.current.unreadCount, asked()]).toEqual([0, 7]);

  for (const [wait, total] of [
    [0, 8],
    [3, 8],
    [6, 9],
  ] as const) {
    await pass(wait);
    await act(async () => returnToApp());
    expect(asked()).toBe(total);
  }

  // The member reads some while they are being counted.
  await act(async () => {
    void result.current.refreshUnread();
    result.current.setUnreadCount(2);
  });
  await pass(1);
  expect(result.current.unreadCount).toBe(2);
  expect(setBadgeCountAsync).toHaveBeenLastCalledWith(2);
  await act(async () => {
    void result.current.logout();
    await jest.advanceTimersByTimeAsync(10);
  });
  expect(result.current.unreadCount).toBe(0);
  await pass(600);
  expect(asked()).toBe(10);
});

test('after some seconds elsewhere, only what is new loads again', async () => {
  const now = new Date('2026-03-09T10:30:00Z').getTime();
  jest.setSystemTime(now);
  let data: object[] = [{ type: 'borrow_request', created_at: new Date(now - HOUR).toISOString() }];
  const sent = scriptedFetch(({ path }) => ({
    body: { success: true, data: path.startsWith('/api/notifications') ? data : { uuid: 'me' } },
  }));
  const comeBack = watchReturns();
  await storeSession();
  renderHook(useNotifications, { wrapper: App });
  await pass(1);
  await act(async () => fakeService.connect());
  const loans = { queryKey: ['loans'], queryFn: () => [], meta: { shows: ['loans' as const] } };
  await queryClient.fetchQuery(loans);
  const isOldAfter = async (seconds: number) => {
    sent.length = 0;
    await act(async () => comeBack('background', seconds));
    await pass(1);
    await act(async () => fakeService.connect());
    await pass(1);
    return queryClient.getQueryState(['loans'])?.isInvalidated;
  };
  expect(await isOldAfter(10)).toBe(false);
  expect(sent.map(({ path }) => path).sort()).toEqual([
    '/api/notifications/unread-count',
    '/api/notifications?page=1&limit=25',
  ]);
  data = [{ type: 'borrow_request', created_at: new Date(Date.now() + 5000).toISOString() }];
  expect(await isOldAfter(10)).toBe(true);
  await queryClient.refetchQueries({ queryKey: ['loans'] });
  // A notification without a time may be new.
  data = [{ type: 'borrow_request' }];
  expect(await isOldAfter(10)).toBe(true);
  await queryClient.refetchQueries({ queryKey: ['loans'] });
  data = [];
  expect(await isOldAfter(120)).toBe(true);
});

test('once the channel has opened after some tries, what was new meanwhile loads again', async () => {
  const data: object[] = [];
  scriptedFetch(({ path }) => ({
    body: { success: true, data: path.startsWith('/api/notifications') ? data : { uuid: 'me' } },
  }));
  await storeSession();
  renderHook(useNotifications, { wrapper: App });
  await pass(1);
  const loans = { queryKey: ['loans'], queryFn: () => [], meta: { shows: ['loans' as const] } };
  await queryClient.fetchQuery(loans);
  await act(async () => fakeService.drop());
  await pass(20);
  await act(async () => fakeService.connect());
  await pass(1);
  expect(queryClient.getQueryState(['loans'])?.isInvalidated).toBe(false);
  await act(async () => fakeService.drop());
  data.push({ type: 'borrow_request', created_at: new Date(Date.now() - 5000).toISOString() });
  await act(async () => fakeService.connect());
  await pass(1);
  expect(queryClient.getQueryState(['loans'])?.isInvalidated).toBe(true);
});
