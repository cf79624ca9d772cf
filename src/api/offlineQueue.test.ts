import AsyncStorage from '@react-native-async-storage/async-storage';

import { scriptedFetch } from '../testing/scriptedFetch';
import { api } from './client';
import { rememberMember } from './lastMember';
import { flushOfflineQueue } from './offlineQueue';
import { enqueue, readQueue } from './offlineStore';
import { clearTokens, startNewSession, storeTokens } from './session';

const DAY = 24 * 3600 * 1000;
const offline = new TypeError('Network request failed');
const queuedPaths = async () => (await readQueue()).map(({ path }) => path);

beforeEach(async () => {
  await AsyncStorage.clear();
  startNewSession();
  await storeTokens('token', 'refresh');
  await rememberMember('hery');
});

test('a send without network is kept, and 50 at the most', async () => {
  const sent = scriptedFetch(() => offline);
  await expect(api.postOffline('/api/borrows', { bookUuid: 'a' })).rejects.toThrow('mise en file');
  expect(sent).toHaveLength(1);
  expect(await readQueue()).toEqual([
    {
      path: '/api/borrows',
      options: { method: 'POST', body: '{"bookUuid":"a"}' },
      queuedAt: expect.any(Number),
      memberUuid: 'hery',
    },
  ]);
  await Promise.all(Array.from({ length: 50 }, (_, i) => enqueue(`/api/${i}`, {})));
  expect(await queuedPaths()).toEqual(Array.from({ length: 50 }, (_, i) => `/api/${i}`));
});

test('a replay sends in order and keeps what can still be delivered', async () => {
  const paths = ['/ok', '/refused', '/forbidden', '/broken', '/offline', '/busy', '/last'];
  for (const path of paths) await enqueue(path, { method: 'POST' });
  const sent = scriptedFetch(({ path }) => {
    if (path === '/refused') return { body: { success: false } };
    if (path === '/forbidden') return { status: 403 };
    if (path === '/broken') return { status: 500, body: '<html>' };
    if (path === '/offline') return offline;
    if (path === '/busy') return { status: 401 };
    if (path === '/api/auth/refresh') return { status: 429 };
    return {};
  });
  const onDropped = jest.fn();
  await flushOfflineQueue({ onDropped });
  expect(await queuedPaths()).toEqual(['/offline', '/busy']);
  expect(onDropped).toHaveBeenCalledWith(1, 1);
  expect(sent.at(-1)?.path).toBe('/last');
});

test('a send is dropped unsent after a day', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(1e12);
  await enqueue('/old', {});
  await enqueue('/old but true', { isTimeless: true });
  now.mockReturnValue(1e12 + 1);
  await enqueue('/just in time', {});
  now.mockReturnValue(1e12 + 1 + DAY);
  const sent = scriptedFetch(() => ({}));
  await flushOfflineQueue();
  expect(sent.map(({ path }) => path)).toEqual(['/old but true', '/just in time']);
  now.mockRestore();
});

test('sends wait for the member who made them', async () => {
  await enqueue('/of hery', {});
  const sent = scriptedFetch(() => ({}));
  await clearTokens();
  await flushOfflineQueue();
  startNewSession();
  await storeTokens('token', 'refresh');
  await rememberMember('soa');
  await flushOfflineQueue();
  expect(sent).toHaveLength(0);
  await rememberMember('hery');
  await flushOfflineQueue();
  expect(sent).toHaveLength(1);
});

test('a session that ends during a replay loses nothing', async () => {
  for (const path of ['/first', '/second']) await enqueue(path, { method: 'POST' });
  scriptedFetch(() => ({ status: 401, body: { success: false } }));
  await flushOfflineQueue();
  expect(await queuedPaths()).toEqual(['/first', '/second']);
});

test('a send queued during a replay is still there after it', async () => {
  await enqueue('/first', {});
  scriptedFetch(async () => {
    await enqueue('/meanwhile', {});
    return {};
  });
  await flushOfflineQueue();
  expect(await queuedPaths()).toEqual(['/meanwhile']);
});
