import { scriptedFetch } from '../../testing/scriptedFetch';
import { auth } from '../auth';
import { api } from './api';
import { changing } from './changing';
import { clearTokens, getToken, startNewSession, storeTokens } from './session';

const offline = new TypeError('Network request failed');
const renewed = { success: true, data: { accessToken: 'new', refreshToken: 'next' } };
const hook = jest.fn();

beforeEach(async () => {
  hook.mockReset();
  globalThis.__teziSessionExpired = hook;
  startNewSession();
  await storeTokens('old', 'refresh');
});

/** A service that takes only the renewed token; `renewal` answers the request for a new pair. */
const renewingService = (renewal: object) =>
  scriptedFetch(({ path, authorization }) => {
    if (path === '/api/auth/refresh') return renewal;
    return authorization === 'Bearer new' ? { body: { success: true } } : { status: 401 };
  });

test('requests that meet a 401 together renew once and are all replayed', async () => {
  const sent = renewingService({ body: renewed });
  const answers = await Promise.all(['/api/a', '/api/b', '/api/c'].map((path) => api.get(path)));
  expect(answers).toEqual([{ success: true }, { success: true }, { success: true }]);
  expect(sent.filter(({ path }) => path === '/api/auth/refresh')).toHaveLength(1);
  expect(await getToken()).toBe('new');
});

test('after a pause one request has the token renewed, and the others wait for it', async () => {
  scriptedFetch(() => ({}));
  await api.get('/api/a');
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 15 * 60_000);
  const sent = renewingService({ body: renewed });
  await Promise.all(['/api/a', '/api/b', '/api/c'].map((path) => api.get(path)));
  expect(sent.map(({ path }) => path)).toEqual([
    '/api/a',
    '/api/auth/refresh',
    '/api/a',
    '/api/b',
    '/api/c',
  ]);
  now.mockRestore();
});

test('a phone that names its session names the renewed one after a 401', async () => {
  const sent = renewingService({ body: renewed });
  await api.get('/api/a', { namesSession: true });
  expect(sent.map(({ refreshToken }) => refreshToken)).toEqual(['refresh', undefined, 'next']);
});

test('an answer that brings data has succeeded, also when it does not say so', async () => {
  scriptedFetch(() => ({ body: { data: [{ uuid: 'a' }] } }));
  expect(await api.get('/api/a')).toEqual({ success: true, data: [{ uuid: 'a' }] });
});

test.each([
  ['without a body', () => new Response(null, { status: 204 })],
  ['with an empty record', () => Response.json({})],
])('a change that is answered %s is made', async (_how, answer) => {
  globalThis.fetch = async () => answer();
  expect(await changing().delete('/api/a')).toEqual({ success: true });
  expect(await changing().upload('/api/a', new FormData())).toEqual({ success: true });
});

test('too many requests count as such, whatever the status', async () => {
  scriptedFetch(() => ({ body: { success: false, message: 'Trop de requêtes.' } }));
  await expect(api.get('/api/a')).rejects.toMatchObject({ name: 'BusyError', status: 429 });
});

test('an accepted list is one, whatever the service sends', async () => {
  scriptedFetch(() => ({ body: { success: true, data: null } }));
  expect(await api.list('/api/a')).toEqual({ success: true, data: [] });
});

test('a file comes after a renewal too, and a refusal is not taken for one', async () => {
  const sent = renewingService({ body: renewed });
  const { data } = await api.file('/api/list.pdf');
  expect(Buffer.from(data!).toString()).toBe('{"success":true}');
  expect(sent.map(({ path }) => path)).toEqual([
    '/api/list.pdf',
    '/api/auth/refresh',
    '/api/list.pdf',
  ]);
  scriptedFetch(() => ({ status: 409, body: { success: false, message: 'Non' } }));
  expect(await api.file('/api/list.pdf')).toMatchObject({ success: false, message: 'Non' });
});

test('a file that is cut off on its way is fetched again', async () => {
  const cut = new ReadableStream({ start: (body) => body.error(new TypeError('terminated')) });
  const answers = [new Response(cut), new Response('whole')];
  globalThis.fetch = async () => answers.shift()!;
  const { data } = await api.file('/api/list.pdf');
  expect(Buffer.from(data!).toString()).toBe('whole');
});

test.each([
  [401, { success: false }, 'SESSION_EXPIRED', null, 1],
  [401, { message: 'Jeton refusé' }, 'SESSION_EXPIRED', null, 1],
  [401, 'Unauthorized', 'SESSION_EXPIRED', null, 1],
  [401, '<html>', 'Pas de connexion réseau.', 'old', 0],
  [404, { success: false }, 'SESSION_EXPIRED', null, 1],
  [404, '<html>', 'Pas de connexion réseau.', 'old', 0],
  [403, '', 'Pas de connexion réseau.', 'old', 0],
  [429, { success: false }, 'REFRESH_TRANSIENT', 'old', 0],
  [503, '<html>', 'REFRESH_TRANSIENT', 'old', 0],
])('a renewal answered %i with %j', async (status, body, message, token, calls) => {
  renewingService({ status, body });
  await expect(api.get('/api/a', { retries: 0 })).rejects.toThrow(message);
  expect(await getToken()).toBe(token);
  expect(hook).toHaveBeenCalledTimes(calls);
});

test.each([
  ['without an answer', offline],
  ['answered by a page of another network', { body: '<html>' }],
])('a renewal %s leaves the member signed in, and keeps what was sent', async (_how, renewal) => {
  renewingService(renewal);
  await expect(api.get('/api/a', { retries: 0 })).rejects.toThrow('Pas de connexion réseau.');
  await expect(api.postOffline('/api/b', {})).rejects.toThrow('mise en file');
  expect(await getToken()).toBe('old');
  expect(hook).not.toHaveBeenCalled();
});

test('a pair that another tab has renewed meanwhile is taken over', async () => {
  scriptedFetch(async ({ path, authorization }) => {
    if (authorization === 'Bearer new') return { body: { success: true } };
    if (path === '/api/auth/refresh') await storeTokens('new', 'next');
    return { status: 401 };
  });
  expect(await api.get('/api/a')).toEqual({ success: true });
  expect(await getToken()).toBe('new');
  expect(hook).not.toHaveBeenCalled();
});

test('what began in an ended session touches neither the tokens nor the next session', async () => {
  let answer: (reply: object) => void = () => undefined;
  const sent = scriptedFetch(({ path }) =>
    path === '/api/auth/refresh' ? new Promise((resolve) => (answer = resolve)) : { status: 401 },
  );
  const next = jest.fn();
  void api.get('/api/a').then(next, next);
  void changing().post('/api/b').then(next, next);
  await new Promise((resolve) => setTimeout(resolve, 20));

  await clearTokens(startNewSession());
  await storeTokens('of another member', 'theirs');
  answer({ body: renewed });
  await new Promise((resolve) => setTimeout(resolve, 20));

  expect(next).not.toHaveBeenCalled();
  expect(sent.map(({ authorization }) => authorization)).not.toContain('Bearer of another member');
  expect(await getToken()).toBe('of another member');
  expect(hook).not.toHaveBeenCalled();
});

test.each([
  ['a refused sign-in is an ordinary answer', '/api/auth/login', 401, { success: false }],
  ['a 404 with an envelope is returned', '/api/books/x', 404, { success: false }],
  ['a 403 says why', '/api/books/x', 403, { success: false, message: 'Réservé.' }],
])('%s', async (_name, path, status, body) => {
  const sent = scriptedFetch(() => ({ status, body }));
  expect(await api.post(path, {})).toMatchObject(body);
  expect(sent).toHaveLength(1);
});

test.each([
  [200, '<html>', 'Réponse serveur invalide.'],
  [500, '<html>', 'Erreur serveur (500). Veuillez réessayer.'],
  [403, '', "Vous n'avez pas la permission d'effectuer cette action."],
])('a %i with %j fails at once', async (status, body, message) => {
  const sent = scriptedFetch(() => ({ status, body }));
  await expect(api.get('/api/a')).rejects.toThrow(message);
  expect(sent).toHaveLength(1);
  expect(hook).not.toHaveBeenCalled();
});

test('a 403 with a blocking status tells the session', async () => {
  scriptedFetch(() => ({ status: 403, body: { status: 'suspended', message: 'Suspendu.' } }));
  expect(await api.get('/api/a')).toMatchObject({ success: false, message: 'Suspendu.' });
  expect(hook).toHaveBeenCalledWith('suspended');
});

test('a request without network is tried three times, or as often as asked', async () => {
  jest.useFakeTimers();
  const sent = scriptedFetch(() => offline);
  const failure = expect(api.get('/api/a')).rejects.toMatchObject({ name: 'NetworkError' });
  await jest.advanceTimersByTimeAsync(499);
  expect(sent).toHaveLength(1);
  await jest.advanceTimersByTimeAsync(1001);
  await failure;
  expect(sent).toHaveLength(3);
  await expect(api.post('/api/toggle', {}, { retries: 0 })).rejects.toThrow();
  expect(sent).toHaveLength(4);
  jest.useRealTimers();
});

test.each([
  ['a reason', { success: false, message: 'Les emprunts sont fermés.' }, true],
  ['no reason', { success: false, code: 'MAINTENANCE' }, false],
  ["a gateway's reason", { message: 'Internal server error' }, false],
])('an answer 500 with %s: is an unsent request refused?', async (_, body, isRefused) => {
  scriptedFetch(() => ({ status: 500, body }));
  const asked = api.postOffline('/api/borrows', {});
  if (isRefused) expect(await asked).toMatchObject(body);
  else await expect(asked).rejects.toThrow('Le service est occupé. Votre envoi est enregistré');
  // Whatever it says, the member stays signed in.
  await expect(auth.me()).rejects.toMatchObject({ name: 'BusyError', status: 500 });
});

const neverAnswering: typeof fetch = (_, init) =>
  new Promise((_resolve, reject) => init?.signal?.addEventListener('abort', reject));

test.each([
  ['that never comes', neverAnswering, 'Pas de connexion réseau.'],
  [
    'that stops midway',
    async () => new Response(new ReadableStream()),
    'Réponse serveur invalide.',
  ],
])('an answer %s does not keep the member waiting for ever', async (_, service, message) => {
  jest.useFakeTimers();
  globalThis.fetch = service;
  const failure = expect(api.post('/api/a')).rejects.toThrow(message);
  await jest.advanceTimersByTimeAsync(60_000);
  await failure;
  jest.useRealTimers();
});
