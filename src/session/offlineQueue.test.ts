import AsyncStorage from '@react-native-async-storage/async-storage';
import { waitFor } from '@testing-library/react-native';

import { borrows } from '../api/borrows';
import { api } from '../api/client/api';
import { loadCache, saveCache } from '../api/client/cache';
import { noteServiceDate } from '../api/client/clock';
import { rememberMember } from '../api/client/lastMember';
import { enqueue, readQueue, updateEntry, watchQueue } from '../api/client/offlineStore';
import { clearTokens, startNewSession, storeTokens } from '../api/client/session';
import { messages } from '../api/messages';
import { readingSessions } from '../api/readingSessions';
import { scriptedFetch } from '../testing/scriptedFetch';
import { DAY } from '../utils/durations';
import { flushOfflineQueue } from './offlineQueue';

const offline = new TypeError('Network request failed');
const pass = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const waitingPaths = async () =>
  (await readQueue()).filter(({ givenUp }) => !givenUp).map(({ path }) => path);
const reasons = async () =>
  Object.fromEntries(
    (await readQueue()).flatMap(({ path, givenUp }) => (givenUp ? [[path, givenUp]] : [])),
  );

beforeEach(async () => {
  await AsyncStorage.clear();
  startNewSession();
  await storeTokens('token', 'refresh');
  await rememberMember('hery');
});

test('a send without network is kept, and 50 at the most', async () => {
  const sent = scriptedFetch(() => offline);
  const asking = borrows.request({ bookUuid: 'a', dueDays: 14 }, 'Zadig');
  await expect(asking).rejects.toThrow('mise en file');
  expect(sent).toHaveLength(1);
  expect(await readQueue()).toEqual([
    {
      path: '/api/borrows',
      options: {
        method: 'POST',
        body: '{"bookUuid":"a","dueDays":14}',
        title: "Demande d'emprunt de « Zadig »",
        touches: ['loans', 'copies'],
      },
      others: [],
      queuedAt: expect.any(Number),
      madeAt: expect.any(Number),
      sentAt: expect.any(Number),
      memberUuid: 'hery',
    },
  ]);
  await Promise.all(Array.from({ length: 50 }, (_, i) => enqueue(`/api/${i}`, {})));
  expect(await waitingPaths()).toEqual(Array.from({ length: 50 }, (_, i) => `/api/${i}`));
  expect(await reasons()).toEqual({ '/api/borrows': "Trop d'envois attendaient une connexion." });
});

test('a send is on the phone before it leaves, and no replay sends it a second time', async () => {
  let answer: (reply: object) => void = () => undefined;
  const sent = scriptedFetch(() => new Promise((resolve) => (answer = resolve)));
  const shown = jest.fn();
  const stop = watchQueue(shown);
  const sending = api.postOffline('/api/borrows', {});
  await waitFor(() => expect(sent).toHaveLength(1));
  expect(await waitingPaths()).toEqual(['/api/borrows']);
  await flushOfflineQueue();
  answer({});
  await sending;
  expect(sent).toHaveLength(1);
  expect(await readQueue()).toEqual([]);
  expect(shown.mock.calls.flat(2)).toEqual([]);
  stop();
});

test('stored answers give way to a send on a full phone, and nothing is promised that cannot be kept', async () => {
  scriptedFetch(() => offline);
  const full = new Error('database or disk is full');
  await saveCache('catalog', ['a book']);
  jest.mocked(AsyncStorage.setItem).mockRejectedValueOnce(full);
  await expect(api.postOffline('/api/borrows', {})).rejects.toThrow('mise en file');
  expect(await waitingPaths()).toEqual(['/api/borrows']);
  expect(await loadCache('catalog')).toBeNull();
  jest.mocked(AsyncStorage.setItem).mockRejectedValueOnce(full).mockRejectedValueOnce(full);
  await expect(api.postOffline('/api/borrows', {})).rejects.toThrow('Pas de connexion réseau.');
});

test('a replay sends in order, keeps what can still be delivered, and says why the rest cannot', async () => {
  const paths = [
    '/ok',
    '/refused',
    '/twice',
    '/forbidden',
    '/broken',
    '/full',
    '/limit',
    '/offline',
    '/too many',
    '/busy',
    '/last',
  ];
  for (const path of paths) await enqueue(path, { method: 'POST' });
  const sent = scriptedFetch(({ path }) => {
    if (path === '/refused')
      return { status: 409, body: { success: false, message: 'Déjà prêté.' } };
    if (path === '/twice')
      return { status: 409, body: { success: false, code: 'ALREADY_REQUESTED' } };
    if (path === '/forbidden') return { status: 403, body: { message: 'Non.' } };
    if (path === '/broken') return { status: 502, body: '<html>' };
    if (path === '/full') return { status: 503, body: { success: false, code: 'MAINTENANCE' } };
    if (path === '/limit')
      return {
        status: 429,
        body: { success: false, error_code: 'QUOTA_REACHED', message: 'Limite.' },
      };
    if (path === '/too many')
      return { status: 429, body: { success: false, message: 'Trop de requêtes.' } };
    if (path === '/offline') return offline;
    if (path === '/busy') return { status: 401 };
    if (path === '/api/auth/refresh') return { status: 429 };
    return {};
  });
  const onDropped = jest.fn();
  await flushOfflineQueue({ onDropped });
  expect(await waitingPaths()).toEqual(['/broken', '/full', '/offline', '/too many', '/busy']);
  expect(await reasons()).toEqual({
    '/refused': 'Déjà prêté.',
    '/forbidden': 'Non.',
    '/limit': 'Limite.',
  });
  expect(onDropped).toHaveBeenCalledWith(0, 3);
  expect(sent.at(-1)?.path).toBe('/last');
  const later = scriptedFetch(() => ({}));
  await flushOfflineQueue();
  expect(later.map(({ path }) => path)).toEqual([
    '/broken',
    '/full',
    '/offline',
    '/too many',
    '/busy',
  ]);
});

test('a send is given up unsent after a day', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(1e12);
  await enqueue('/old', {});
  await enqueue('/old but true', { isTimeless: true });
  now.mockReturnValue(1e12 + 1);
  await enqueue('/just in time', {});
  now.mockReturnValue(1e12 + 1 + DAY);
  const sent = scriptedFetch(() => ({}));
  await flushOfflineQueue();
  expect(sent.map(({ path }) => path)).toEqual(['/old but true', '/just in time']);
  expect(await reasons()).toEqual({
    '/old': "L'application n'a pas pu l'envoyer dans les 24 heures.",
  });
  now.mockRestore();
});

test('a send from a phone whose clock was days behind is not too old', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(1e12 - 2 * DAY);
  noteServiceDate(new Date(1e12).toUTCString());
  await enqueue('/just now', {});
  now.mockReturnValue(1e12 + 60_000);
  noteServiceDate(new Date(1e12 + 60_000).toUTCString());
  const sent = scriptedFetch(() => ({}));
  await flushOfflineQueue();
  expect(sent).toHaveLength(1);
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
  const paths = ['/api/users/me/reading-session', '/second'];
  for (const path of paths) await enqueue(path, { method: 'POST' });
  await updateEntry((await readQueue())[0]!, { sentAt: undefined });
  globalThis.__teziSessionExpired = () => void startNewSession();
  scriptedFetch(() => ({ status: 401, body: { success: false } }));
  await flushOfflineQueue();
  globalThis.__teziSessionExpired = undefined;
  await waitFor(async () => expect((await readQueue())[0]).not.toHaveProperty('sentAt'));
  expect(await waitingPaths()).toEqual(paths);
  await storeTokens('new token', 'refresh');
  const sent = scriptedFetch(() => ({}));
  await flushOfflineQueue();
  expect(sent.map(({ path }) => path)).toEqual(paths);
});

test('what leaves just before its session ends, without a token already, is kept', async () => {
  await clearTokens();
  scriptedFetch(() => {
    startNewSession();
    return { status: 401, body: { success: false } };
  });
  void borrows.request({ bookUuid: 'b1', dueDays: 14 });
  await pass(300);
  const [kept] = await readQueue();
  expect(kept).toMatchObject({ path: '/api/borrows' });
  expect(kept).not.toHaveProperty('sentAt');
});

test('texts of one conversation leave in the order in which they were written, and hold up no other', async () => {
  let isCut = true;
  const sent = scriptedFetch(({ method, path }) =>
    method === 'POST' && path.endsWith('/soa') && isCut
      ? offline
      : { body: { success: true, data: [] } },
  );
  const texts = () => sent.flatMap(({ method, body }) => (method === 'POST' ? [body] : []));
  const write = (peer: string, content: string) => messages.send(peer, { content });
  await expect(write('soa', 'Samedi ?')).rejects.toThrow('mise en file');
  isCut = false;
  await expect(write('soa', 'Non, dimanche')).rejects.toThrow('mise en file');
  await write('tahina', 'Bonjour');
  isCut = true;
  await flushOfflineQueue();
  isCut = false;
  await flushOfflineQueue();
  expect(texts().map((text) => (text as { content: string }).content)).toEqual([
    'Samedi ?',
    'Bonjour',
    'Samedi ?',
    'Samedi ?',
    'Non, dimanche',
  ]);
  expect(await readQueue()).toEqual([]);
  // To load a conversation marks it as read: the list of conversations says that nothing is new.
  expect(sent.some(({ method, path }) => method === 'GET' && path.includes('soa'))).toBe(false);
});

test('a refused text stays to be sent again, and is not told a second time', async () => {
  scriptedFetch(() => ({ status: 403, body: { success: false, message: 'Non.' } }));
  expect(await messages.send('soa', { content: 'Samedi ?' })).toMatchObject({ message: 'Non.' });
  expect(await readQueue()).toMatchObject([{ givenUp: 'Non.', isTold: true }]);
});

const fault = { status: 500, body: { success: false } };

test.each([
  ['a text at which the service fails', '/api/corvane/s1/messages', fault],
  ['a text that a filter turns away', '/api/corvane/s1/messages', { status: 403, body: '<html>' }],
])('%s each time holds up those after it for some minutes only', async (_what, path, reply) => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(1e12);
  for (const content of ['🦄', 'Bonjour'])
    await enqueue(path, { method: 'POST', body: JSON.stringify({ content }) });
  const sent = scriptedFetch(({ method, body }) =>
    method === 'POST' && (body as { content: string }).content === '🦄'
      ? reply
      : { body: { success: true, data: [] } },
  );
  const texts = () => sent.flatMap(({ method, body }) => (method === 'POST' ? [body] : []));
  await flushOfflineQueue();
  expect(texts()).toEqual([{ content: '🦄' }]);
  now.mockReturnValue(1e12 + 11 * 60_000);
  await flushOfflineQueue();
  expect(texts().at(-1)).toEqual({ content: 'Bonjour' });
  expect(await waitingPaths()).toHaveLength(1);
  now.mockRestore();
});

test('what cannot be read among the waiting sends does not stop the others', async () => {
  await enqueue('/first', {});
  const [entry] = await readQueue();
  await AsyncStorage.setItem('tezi_offline_queue', JSON.stringify([null, 'x', {}, entry]));
  scriptedFetch(() => ({}));
  await flushOfflineQueue();
  expect(await AsyncStorage.getItem('tezi_offline_queue')).toBe('[]');
});

test('a send queued during a replay is still there after it', async () => {
  await enqueue('/first', {});
  scriptedFetch(async () => {
    await enqueue('/meanwhile', {});
    return {};
  });
  await flushOfflineQueue();
  expect(await waitingPaths()).toEqual(['/meanwhile']);
});

test.each([
  [{ sender_uuid: 'hery' }, 1e12, offline],
  [{ sender_id: 7 }, 2e12, offline],
  [{ sender_uuid: 'hery' }, 3e12, fault],
])(
  'a message that arrives, although its answer is lost or an error, is not sent again: %j',
  async (author, start, reply) => {
    const now = jest.spyOn(Date, 'now').mockReturnValue(start);
    const written: object[] = [];
    scriptedFetch(({ path, method, body }) => {
      const at = new Date(Date.now()).toISOString();
      if (method === 'POST') {
        written.push({ ...(body as object), uuid: `m${start}`, ...author, created_at: at });
        return reply;
      }
      const conversations = [{ user_uuid: 'soa', last_at: at }];
      const answers = { '/api/messages': conversations, '/api/auth/me': { id: '7' } };
      return { body: { success: true, data: answers[path as keyof typeof answers] ?? written } };
    });
    await enqueue('/api/messages/soa', { method: 'POST', body: '{"content":"Oui"}' });
    for (const minutes of [5, 10]) {
      now.mockReturnValue(start + minutes * 60_000);
      await flushOfflineQueue();
    }
    expect(written).toHaveLength(1);
    expect(await readQueue()).toEqual([]);
    now.mockRestore();
  },
);

const SALON = '/api/corvane/s1/messages';
const CONVERSATION = '/api/messages/soa';

test.each([
  ['the same words that another message has brought are sent', SALON, 'hery', ['m2'], 'GET POST'],
  ['the same words of somebody else are sent', SALON, 'soa', [], 'GET POST'],
  ['the same words as the other member are sent', CONVERSATION, 'soa', [], 'GET GET POST'],
  ['words that arrived while the app was ended are not sent again', SALON, 'hery', [], 'GET'],
])('%s', async (_what, chat, author, others, asked) => {
  const at = new Date().toISOString();
  const message = { uuid: 'm2', content: 'Oui', created_at: at };
  const said = [{ ...message, author_uuid: author, sender_uuid: author }];
  await enqueue(chat, { method: 'POST', body: '{"content":"Oui"}' });
  const [kept] = await readQueue();
  await updateEntry(kept!, { others });
  const sent = scriptedFetch(({ path }) => {
    const conversations = [{ user_uuid: 'soa', last_at: at }];
    return { body: { success: true, data: path === '/api/messages' ? conversations : said } };
  });
  await flushOfflineQueue();
  expect(sent.map(({ method }) => method).join(' ')).toBe(asked);
  expect(await readQueue()).toEqual([]);
});

test.each([
  ['not asked for again', 'pending', 2020, null, ['GET']],
  ['not asked for again when the holder has refused since', 'rejected', 2100, null, ['GET']],
  ['not asked for again by a member in its queue', 'cancelled', 2020, 2, ['GET', 'GET']],
  [
    'asked for again when that was a former request',
    'cancelled',
    2020,
    null,
    ['GET', 'GET', 'POST'],
  ],
])('a book that has been asked for already is %s', async (_what, status, year, place, asked) => {
  await enqueue('/api/borrows', { method: 'POST', body: '{"bookUuid":"b1"}' });
  const loans = [{ book: { uuid: 'b1' }, status, created_at: `${year}-01-01T00:00:00Z` }];
  const queue = { userPosition: place };
  const sent = scriptedFetch(({ path }) => ({
    body: { success: true, data: path.endsWith('/queue') ? queue : loans },
  }));
  await flushOfflineQueue();
  expect(sent.map(({ method }) => method)).toEqual(asked);
});

test('a book whose queue cannot be read is asked for', async () => {
  await enqueue('/api/borrows', { method: 'POST', body: '{"bookUuid":"b1"}' });
  const sent = scriptedFetch(({ path }) =>
    path.endsWith('/queue') ? { status: 404, body: { success: false } } : {},
  );
  await flushOfflineQueue();
  expect(sent.map(({ method }) => method)).toEqual(['GET', 'GET', 'POST']);
  expect(await readQueue()).toEqual([]);
});

test.each([
  [
    'a reading session',
    () => readingSessions.add({ duration_ms: 60_000, started_at: '', ended_at: '' }),
  ],
  ['a request for more days', () => borrows.extend('l1', 7)],
])('%s is sent until the service has answered', async (_what, send) => {
  const replies = [
    { status: 429, body: { success: false, message: 'Trop de requêtes.' } },
    { status: 502, body: '<html>' },
    {},
  ];
  const sent = scriptedFetch(() => replies.shift()!);
  await expect(send()).rejects.toThrow('partira dès que possible');
  await flushOfflineQueue();
  await flushOfflineQueue();
  expect(sent).toHaveLength(3);
  expect(await readQueue()).toEqual([]);
});

test('a message does not go out in the name of a member who signs in during the replay', async () => {
  await enqueue('/api/messages/soa', { method: 'POST' });
  const sent = scriptedFetch(async () => {
    startNewSession();
    await storeTokens('of soa', 'hers');
    return { body: { success: true, data: [] } };
  });
  await flushOfflineQueue();
  expect(sent.map(({ method }) => method)).toEqual(['GET']);
});

test.each([
  ['waits while the service is out of order', 503, []],
  ['is given up with its conversation', 404, ['Plus là.']],
])('a message that may have arrived %s', async (_what, status, told) => {
  const sent = scriptedFetch(() => ({ status, body: { success: false, message: 'Plus là.' } }));
  await enqueue('/api/corvane/s1/messages', { method: 'POST', body: '{"content":"Oui"}' });
  await flushOfflineQueue();
  expect(sent.map(({ method }) => method)).toEqual(['GET']);
  expect(Object.values(await reasons())).toEqual(told);
});
