import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import {
  dismissAllNotificationsAsync,
  getDevicePushTokenAsync,
  unregisterForNotificationsAsync,
} from 'expo-notifications';
import * as SecureStore from 'expo-secure-store';

import { auth } from '../api/auth';
import { api } from '../api/client/api';
import { loadCache, saveCache } from '../api/client/cache';
import { rememberMember } from '../api/client/lastMember';
import { tellChanged } from '../api/client/reloads';
import { getToken, storeTokens } from '../api/client/session';
import { members } from '../api/members';
import { notePictureChange } from '../api/ownRecord';
import { bodiesOf } from '../testing/bodiesOf';
import { interrupt } from '../testing/interrupt';
import { storeSession } from '../testing/storeSession';
import { watchReturns } from '../testing/watchReturns';
import { AuthProvider, useAuth } from './AuthProvider';

const PENDING = 'tezi_pending_registration';
const DRAFT = 'tezi_addbook_draft';
const network = globalThis.fetch;

jest.mock('expo-notifications', () => ({
  ...jest.requireActual<object>('expo-notifications'),
  unregisterForNotificationsAsync: jest.fn(async () => undefined),
  dismissAllNotificationsAsync: jest.fn(async () => undefined),
  getPermissionsAsync: async () => ({ granted: true }),
  setNotificationChannelAsync: async () => null,
  getDevicePushTokenAsync: jest.fn(),
}));

afterEach(() => {
  jest.mocked(getDevicePushTokenAsync).mockReset();
  globalThis.fetch = network;
});

async function open() {
  const { result } = renderHook(useAuth, { wrapper: AuthProvider });
  await waitFor(() => expect(result.current.loading).toBe(false));
  return result;
}

/** Replaces the service's answer for paths that contain `path`. */
function answer(path: string, reply: () => Response | Promise<Response>) {
  globalThis.fetch = (address, init) =>
    String(address).includes(path) ? Promise.resolve(reply()) : network(address, init);
}

test('a session is restored at the next start, and ends with the sign-out', async () => {
  const first = await open();
  await act(() => first.current.login('034 00 000 01', 'demo-1234'));
  const second = await open();
  expect(second.current.user?.phone).toBe('034 00 000 01');
  expect(globalThis.__teziUserRole).toBe('user');
  await saveCache('messages', [{ content: 'private' }]);
  await AsyncStorage.setItem(DRAFT, '{"title":"Dune"}');
  answer('/api/auth/logout', () => Promise.reject(new TypeError('offline')));
  await act(() => second.current.logout());
  expect(second.current.user).toBeNull();
  expect(await getToken()).toBeNull();
  // Even when the service cannot be told, the phone deletes its stored answers and shows no more messages.
  expect(await loadCache('messages')).toBeNull();
  expect(await AsyncStorage.getItem(DRAFT)).not.toBeNull();
  expect(unregisterForNotificationsAsync).toHaveBeenCalled();
  expect(dismissAllNotificationsAsync).toHaveBeenCalled();
});

test('the service knows the phone of a signed-in member, and forgets it with the sign-out', async () => {
  jest.mocked(getDevicePushTokenAsync).mockResolvedValue({ type: 'ios', data: 'this phone' });
  interrupt();
  const first = await open();
  await act(() => first.current.login('034 00 000 01', 'demo-1234'));
  const announced = () =>
    bodiesOf('POST').filter((body) => (body as { token?: string }).token === 'this phone').length;
  await waitFor(() => expect(announced()).toBe(1));
  const second = await open();
  await waitFor(() => expect(announced()).toBe(2));
  await act(() => second.current.logout());
  expect(bodiesOf('DELETE')).toEqual([{ token: 'this phone' }]);
});

test('a phone that cannot store the session says so in French', async () => {
  const { current } = await open();
  jest.spyOn(SecureStore, 'setItemAsync').mockRejectedValueOnce(new Error('Call has failed'));
  await act(() =>
    expect(current.login('034 00 000 01', 'demo-1234')).rejects.toThrow(/^Votre téléphone/),
  );
});

test('an update of an early version, which noted no member, keeps the session and the drafts', async () => {
  await storeSession((await auth.login('034 00 000 01', 'demo-1234')).data);
  await AsyncStorage.clear();
  await AsyncStorage.setItem(DRAFT, '{"title":"Dune"}');
  const { current } = await open();
  expect(current.user).not.toBeNull();
  expect(await AsyncStorage.getItem(DRAFT)).not.toBeNull();
});

test('tokens that a deleted app has left on an iPhone open nothing', async () => {
  await storeTokens('token', 'refresh');
  await AsyncStorage.clear();
  const { current } = await open();
  expect(current.user).toBeNull();
  expect(await getToken()).toBeNull();
});

test('a session that ended while the app was closed leaves only what the member typed, and nobody waits for the push service', async () => {
  await storeSession();
  await saveCache('messages', ['private']);
  await AsyncStorage.setItem(DRAFT, '{"title":"Dune"}');
  jest.mocked(unregisterForNotificationsAsync).mockReturnValueOnce(new Promise(() => {}));
  answer('/api/auth/', () => Response.json({ success: false }, { status: 401 }));
  const { current } = await open();
  expect(current.user).toBeNull();
  expect(await getToken()).toBeNull();
  expect(await AsyncStorage.getAllKeys()).toEqual(['tezi_member_uuid', DRAFT]);
  expect(dismissAllNotificationsAsync).toHaveBeenCalled();
});

test.each([
  ['too many requests', () => Response.json({ success: false }, { status: 429 }), 'token', true],
  ["a filter's page", () => new Response('<html>', { status: 403 }), 'token', true],
  ['no connection', () => Promise.reject(new TypeError('offline')), 'token', true],
  ['a refusal', () => Response.json({ success: false }), null, false],
  ['a 403', () => Response.json({ status: 'suspended' }, { status: 403 }), 'token', false],
  ["a gateway's page", () => new Response('<html>', { status: 502 }), 'token', true],
])('a start with %s', async (_name, reply, token, isOffline) => {
  await storeTokens('token', 'refresh');
  await rememberMember('a member');
  answer('/api/auth/me', reply);
  const { current } = await open();
  expect(current.user).toBeNull();
  expect(current.isOffline).toBe(isOffline);
  expect(await getToken()).toBe(token);
});

test("whoever begins to sign in never gets into the former member's account", async () => {
  const first = await open();
  await act(() => first.current.login('034 00 000 01', 'demo-1234'));
  const record = { success: true, data: first.current.user };
  let reply: (response: Response) => void = () => undefined;
  answer('/api/auth/me', () => new Promise<Response>((resolve) => (reply = resolve)));
  jest.useFakeTimers();
  const { result } = renderHook(useAuth, { wrapper: AuthProvider });
  await waitFor(() => expect(reply.name).not.toBe('reply'));
  await act(() => expect(result.current.login('034 00 000 02', 'wrong')).rejects.toThrow());
  await act(() => jest.advanceTimersByTimeAsync(10000));
  expect(result.current.isOffline).toBe(false);
  jest.useRealTimers();
  await act(async () => reply(Response.json(record)));
  expect(result.current.user).toBeNull();

  // Nor are the former member's notifications left on the phone.
  jest.mocked(dismissAllNotificationsAsync).mockClear();
  await act(() => result.current.login('034 00 000 02', 'demo-1234'));
  expect(dismissAllNotificationsAsync).toHaveBeenCalled();
});

test('a refused sign-in does not cut off the registration that is being sent', async () => {
  const session = await open();
  let reply: (response: Response) => void = () => undefined;
  answer('/api/auth/register', () => new Promise<Response>((resolve) => (reply = resolve)));
  const newcomer = { name: 'Onja', email: '', password: 'demo-1234', phone: '034 00 000 99' };
  const registering = session.current.register({ ...newcomer, city: 'Ivato' });
  await waitFor(() => expect(reply.name).not.toBe('reply'));
  await act(() => expect(session.current.login('034 00 000 02', 'wrong')).rejects.toThrow());
  reply(Response.json({ success: true, data: { userId: 70 } }));
  await act(() => expect(registering).resolves.toEqual({ userId: 70 }));
  expect(session.current.pendingRegistration).toMatchObject({
    userId: 70,
    phone: '034 00 000 99',
    needsCode: true,
  });
  // Whoever signs in on this phone waits for nothing any more.
  await act(() => session.current.login('034 00 000 02', 'demo-1234'));
  expect(session.current.pendingRegistration).toBeNull();
  expect(await AsyncStorage.getItem(PENDING)).toBeNull();
});

test('the sign-in page says that the session has ended, until the member signs in', async () => {
  const session = await open();
  await act(() => session.current.login('034 00 000 01', 'demo-1234'));
  await act(async () => session.current.sessionExpired());
  expect(session.current.user).toBeNull();
  expect(session.current.notice).toBe('Votre session a expiré. Veuillez vous reconnecter.');
  await act(() => session.current.login('034 00 000 01', 'demo-1234'));
  expect(session.current.notice).toBeNull();
  await act(() => session.current.logout());
  expect(session.current.notice).toBeNull();
});

const cut = () => Promise.reject(new TypeError('offline'));
const hang = () =>
  new Promise<Response>((_resolve, reject) => setTimeout(reject, 30_000, new TypeError('late')));
test.each([
  ['is let in once the service answers', false, cut],
  ['is let in although the first request hangs', false, hang],
  ['is not once somebody has tried to sign in', true, cut],
])('a member who starts out of reach %s', async (_what, hasTried, reply) => {
  const first = await open();
  await act(() => first.current.login('034 00 000 01', 'demo-1234'));
  answer('/api/auth/', reply);
  jest.useFakeTimers();
  const { result } = renderHook(useAuth, { wrapper: AuthProvider });
  await act(() => jest.advanceTimersByTimeAsync(10000));
  expect([result.current.loading, result.current.user, result.current.isOffline]).toEqual([
    false,
    null,
    true,
  ]);
  if (hasTried) {
    const trying = expect(result.current.login('034 00 000 02', 'demo-1234')).rejects.toThrow();
    await act(() => jest.advanceTimersByTimeAsync(2000));
    await trying;
  }
  const asked = jest.fn(network);
  globalThis.fetch = asked;
  await act(() => jest.advanceTimersByTimeAsync(30_000));
  jest.useRealTimers();
  if (hasTried) return expect(asked).not.toHaveBeenCalled();
  await waitFor(() => expect(result.current.user?.phone).toBe('034 00 000 01'));
  expect(result.current.isOffline).toBe(false);
});

test('a record that tells only of the latest sign of life is no new one', async () => {
  const session = await open();
  await act(() => session.current.login('034 00 000 01', 'demo-1234'));
  await act(() => session.current.refreshUser());
  const known = session.current.user;
  const answerWith = (changes: object) =>
    answer('/api/auth/me', () => Response.json({ success: true, data: { ...known, ...changes } }));
  answerWith({ last_active_at: new Date().toISOString() });
  await act(() => session.current.refreshUser());
  expect(session.current.user).toBe(known);
  answerWith({ active_borrows: 3, role: 'admin' });
  await act(() => session.current.refreshUser());
  expect(session.current.user?.active_borrows).toBe(3);
  expect(globalThis.__teziUserRole).toBe('admin');

  // The service may keep the address of a new picture.
  notePictureChange();
  answerWith({ active_borrows: 4, avatar_url: '/me.jpg' });
  await act(async () => tellChanged('loans'));
  await waitFor(() => expect(session.current.user?.active_borrows).toBe(4));
  expect(session.current.user?.avatar_url).toMatch(/^\/me\.jpg\?v=\d+$/);
});

test('a late record does not bring a signed-out member back', async () => {
  const session = await open();
  await act(() => session.current.login('034 00 000 01', 'demo-1234'));
  const record = { success: true, data: session.current.user };
  let reply: (response: Response) => void = () => undefined;
  answer('/api/auth/me', () => new Promise<Response>((resolve) => (reply = resolve)));
  void session.current.refreshUser();
  await act(() => session.current.logout());
  await act(async () => reply(Response.json(record)));
  expect(session.current.user).toBeNull();
});

test('a member who is signing out while the session ends hears of nothing, and whoever comes next stays', async () => {
  const session = await open();
  await act(() => session.current.login('034 00 000 01', 'demo-1234'));
  let reply: (response: Response) => void = () => undefined;
  answer('/api/auth/logout', () => new Promise<Response>((resolve) => (reply = resolve)));
  const farewell = session.current.logout();
  await waitFor(() => expect(session.current.isLeaving).toBe(true));
  act(() => session.current.sessionExpired());
  expect(session.current.notice).toBeNull();
  await act(() => session.current.login('034 00 000 02', 'demo-1234'));
  reply(Response.json({ success: true }));
  await act(() => farewell);
  expect(session.current.user?.phone).toBe('034 00 000 02');
  expect(await getToken()).not.toBeNull();
});

test('what was saved shows at once, and no record asked for before undoes it', async () => {
  const session = await open();
  await act(() => session.current.login('034 00 000 01', 'demo-1234'));
  const record = { success: true, data: session.current.user };
  const replies: ((response: Response) => void)[] = [];
  answer('/api/auth/me', () => new Promise<Response>((resolve) => replies.push(resolve)));
  const late = session.current.refreshUser();
  await waitFor(() => expect(replies).toHaveLength(1));
  globalThis.fetch = network;
  await act(() => members.updateMe({ bio: 'Nouvelle bio' }));
  replies[0]!(Response.json(record));
  expect(await act(() => late)).toBe(true);
  expect(session.current.user).toMatchObject({ bio: 'Nouvelle bio', city: record.data?.city });
});

test('a 403 blocks the account, unless it says what is already known', async () => {
  const session = await open();
  await act(() => session.current.login('034 00 000 07', 'demo-1234'));
  const meet = async (status: string) => {
    answer('/api/books', () => Response.json({ status }, { status: 403 }));
    await act(() => api.get('/api/books').catch(() => undefined));
    return { status: session.current.user?.status, token: await getToken() };
  };
  expect(await meet('pending_admin')).toEqual({
    status: 'pending_admin',
    token: expect.any(String),
  });
  await meet('suspended');
  // The record of the sign-in may still be on its way, and show the former status for a moment.
  await waitFor(() => expect(session.current.user?.status).toBe('suspended'));
  expect(session.current.forcedStatus).toBe('suspended');
  // The record does not confirm the suspension, so the tokens are deleted.
  await waitFor(async () => expect(await getToken()).toBeNull());
  expect(session.current.user?.status).toBe('suspended');
});

test('a member whose account is suspended reads why, and keeps what the way back needs', async () => {
  const session = await open();
  await act(() => session.current.login('034 00 000 01', 'demo-1234'));
  const refusal = Response.json({ status: 'suspended' }, { status: 403 });
  const record = { ...session.current.user, status: 'suspended', suspension_reason: 'Livre abîmé' };
  globalThis.fetch = async (address) =>
    String(address).includes('/auth/me')
      ? Response.json({ success: true, data: record })
      : refusal.clone();
  await act(() => api.get('/api/books').catch(() => undefined));
  await waitFor(() => expect(session.current.user?.suspension_reason).toBe('Livre abîmé'));
  expect(await getToken()).not.toBeNull();
});

test('a member who signs out of a blocked account is signed out, however late its reason comes', async () => {
  const session = await open();
  await act(() => session.current.login('034 00 000 01', 'demo-1234'));
  const replies = new Map<string, () => void>();
  globalThis.fetch = (address) =>
    new Promise((resolve) => {
      const refuse = () => resolve(Response.json({ status: 'suspended' }, { status: 403 }));
      if (String(address).includes('/auth/')) replies.set(String(address).slice(-6), refuse);
      else refuse();
    });
  await act(() => api.get('/api/books'));
  const farewell = session.current.logout();
  await waitFor(() => expect([...replies.keys()]).toEqual(['uth/me', 'logout']));
  await act(async () => replies.get('uth/me')?.());
  await act(async () => replies.get('logout')?.());
  await act(() => farewell);
  expect(session.current.user).toBeNull();
});

test.each([
  ['pending_phone', { needsCode: true }],
  ['pending_admin', { needsCode: false }],
  ['unknown', null],
  ['active', null],
])('a registration whose check says %s', async (status, waiting) => {
  const comeBack = watchReturns();
  await AsyncStorage.setItem(PENDING, JSON.stringify({ userId: 70, registeredAt: 1 }));
  answer('/api/auth/check-pending/70', () => Response.json({ success: true, data: { status } }));
  const session = await open();
  expect(session.current.pendingRegistration).toEqual(
    waiting && { userId: 70, registeredAt: 1, ...waiting },
  );
  expect((await AsyncStorage.getItem(PENDING)) !== null).toBe(waiting !== null);
  // An administrator decides while the newcomer is in another app.
  answer('/api/auth/check-pending/70', () =>
    Response.json({ success: true, data: { status: 'active' } }),
  );
  await act(async () => comeBack());
  await waitFor(() => expect(session.current.pendingRegistration).toBeNull());
});
