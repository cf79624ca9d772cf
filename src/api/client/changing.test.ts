import { onlineManager, QueryObserver } from '@tanstack/react-query';

import { connect } from '../../testing/connect';
import { scriptedFetch } from '../../testing/scriptedFetch';
import { api } from './api';
import { changing } from './changing';
import { serviceTime } from './clock';
import { failureOf, NetworkError } from './errors';
import { hasNew, hasValues, saysNow } from './proofs';
import { queryClient, SCREEN_QUERY } from './queryClient';
import { startNewSession } from './session';

const cut = new TypeError('Network request failed');
const gateway = { status: 502, body: '<html>Bad gateway</html>' };

interface Row {
  uuid: string;
  title: string;
  created_at: string;
}

const before = { uuid: 'old', title: 'Zadig', created_at: '2020-01-01T00:00:00.000Z' };
let rows: Row[];
const now = () => new Date(serviceTime()).toISOString();

/** A service that makes each change, or none, and whose answers to changes are lost. */
const service = ({ arrives = true, answer = cut as typeof cut | typeof gateway } = {}) =>
  scriptedFetch(({ method }) => {
    if (method === 'GET') return { body: { success: true, data: rows } };
    const uuid = `new ${rows.length}`;
    if (arrives) rows = [...rows, { uuid, title: 'Zadig', created_at: now() }];
    return answer;
  });

const list = () => api.get<Row[]>('/api/list', { retries: 0 });
// Many callers hand on a copy of the answer.
const copied = async () => ({ ...(await list()) });
const proof = hasNew(copied, ({ title }) => title === 'Zadig');
const add = (options = {}) =>
  changing('books')
    .post<Row>('/api/books', { title: 'Zadig' }, options)
    .then(({ data }) => data?.uuid, failureOf);
const changesIn = (sent: ReturnType<typeof service>) =>
  sent.filter(({ method }) => method !== 'GET').length;

beforeEach(() => {
  // What earlier tests left in doubt is forgotten.
  startNewSession();
  queryClient.clear();
  queryClient.setDefaultOptions({ queries: { gcTime: Infinity } });
  rows = [before];
  onlineManager.setOnline(true);
});

async function openPage() {
  const page = new QueryObserver(queryClient, {
    queryKey: ['list'],
    queryFn: list,
    meta: { shows: ['books'] },
    ...SCREEN_QUERY,
  });
  const stop = page.subscribe(() => undefined);
  await page.refetch();
  return { page, stop };
}

test('without a proof nobody claims to know, and the page has loaded again by then', async () => {
  service();
  const { stop } = await openPage();
  expect(await add()).toBe('unknown');
  expect(queryClient.getQueryData(['list'])).toMatchObject({ data: rows });
  expect(rows).toHaveLength(2);
  stop();
});

test.each([
  ['made, answer lost', { arrives: true, answer: cut }, 'new 1'],
  ['made, a gateway answers', { arrives: true, answer: gateway }, 'new 1'],
  ['never arrived, beside an older record that reads the same', { arrives: false }, 'unknown'],
])('%s: the proof tells, and the change is sent once', async (_what, how, outcome) => {
  const sent = service(how);
  expect(await add({ proof })).toBe(outcome);
  expect(changesIn(sent)).toBe(1);
});

test('who tries again does not make the change twice', async () => {
  const sent = service();
  const noAnswer = async () => {
    throw new NetworkError();
  };
  expect(await add({ proof: noAnswer })).toBe('unknown');
  expect(await add({ proof })).toBe('new 1');
  expect(changesIn(sent)).toBe(1);
  // The outcome is known now: the same again is meant.
  expect(await add({ proof: noAnswer })).toBe('unknown');
  expect(changesIn(sent)).toBe(2);
});

test('a phone without a network has sent nothing, says so, and leaves the page for later', async () => {
  const sent = service({ arrives: false });
  const { page, stop } = await openPage();
  connect(false);
  expect(await add({ proof })).toBe('cut');
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(sent.at(-1)?.method).toBe('POST');
  expect(page.getCurrentResult().isStale).toBe(true);
  stop();
  // A gateway's answer shows that something has left the phone.
  service({ arrives: true, answer: gateway });
  expect(await add()).toBe('unknown');
  connect(true);
});

test('a service that did not answer a moment ago may have taken the change all the same', async () => {
  service();
  onlineManager.setOnline(false);
  expect(await add()).toBe('unknown');
});

test.each([
  ['is out of reach', cut],
  ['has had too many requests', { status: 429, body: { success: false } }],
])(
  'nothing is sent again while the service %s, and cannot tell of the first time',
  async (_, reply) => {
    scriptedFetch(({ method }) => {
      if (method !== 'GET') rows = [...rows, { ...before, uuid: 'new', created_at: now() }];
      return cut;
    });
    expect(await add({ proof })).toBe('unknown');
    const silent = scriptedFetch(() => reply);
    expect(await add({ proof })).toBe('unknown');
    expect(changesIn(silent)).toBe(0);
    const sent = service();
    expect(await add({ proof })).toBe('new');
    expect(changesIn(sent)).toBe(0);
  },
);

test('reading takes 12 seconds: the next press waits for it, and sends nothing', async () => {
  jest.useFakeTimers();
  const sent = service();
  const slowProof: typeof proof = async (sentAt) => {
    await new Promise((resolve) => setTimeout(resolve, 12_000));
    return proof(sentAt);
  };
  const press = async () => {
    const outcome = add({ proof: slowProof });
    await jest.advanceTimersByTimeAsync(40_000);
    return outcome;
  };
  expect(await press()).toBe('unknown');
  expect(await press()).toBe('new 1');
  jest.useRealTimers();
  expect(changesIn(sent)).toBe(1);
});

test('another change at the same address is sent, whatever became of the one before', async () => {
  const sent = service();
  const remind = (channel: string) =>
    changing().post('/api/remind', { channel }, { proof: isReminded }).catch(failureOf);
  let isReminded = async () => false;
  expect(await remind('in-app')).toBe('unknown');
  isReminded = async () => true;
  await remind('push');
  expect(changesIn(sent)).toBe(2);
});

test('what is on its way is not sent again, another emoji is', async () => {
  const sent = scriptedFetch(() => ({ body: { success: true } }));
  await Promise.all(['👍', '😂', '👍'].map((emoji) => changing().post('/api/react', { emoji })));
  expect(sent.map(({ body }) => body)).toEqual([{ emoji: '👍' }, { emoji: '😂' }]);
});

test('a gateway instead of an answer to a form with files tells as little', async () => {
  service({ answer: gateway });
  const sending = changing().upload('/api/books', new FormData());
  expect(await sending.catch(failureOf)).toBe('unknown');
});

test('a refusal that a framework words in its own way is one, also for a form with files', async () => {
  scriptedFetch(() => ({ status: 404, body: { message: 'Route inconnue' } }));
  const refusal = { success: false, message: 'Route inconnue' };
  expect(await changing().post('/api/books')).toMatchObject(refusal);
  expect(await changing().upload('/api/books', new FormData())).toMatchObject(refusal);
});

test.each([
  ['stands as wanted already', async () => true, { success: true }, 0],
  ['has moved on', async () => 'Déjà remis.', { success: false, message: 'Déjà remis.' }, 0],
  ['is as the member saw it', async () => false, { success: true }, 1],
  ['cannot be read', () => Promise.reject(new NetworkError()), 'cut', 0],
])('a record that %s, seen by a look before the change', async (_what, look, outcome, times) => {
  const sent = scriptedFetch(() => ({ body: { success: true } }));
  const answer = await changing().post('/api/close', {}, { look }).catch(failureOf);
  expect(answer).toEqual(outcome);
  expect(changesIn(sent)).toBe(times);
});

test('a refused proof proves nothing', async () => {
  scriptedFetch(({ method }) => (method === 'GET' ? { body: { success: false } } : cut));
  expect(await add({ proof: saysNow(list, (all) => all.length === 0) })).toBe('unknown');
});

test.each([
  ['a list as text', { preferred_genres: '["Roman"]' }, { preferred_genres: ['Roman'] }, true],
  ['another list', { preferred_genres: '["Art"]' }, { preferred_genres: ['Roman'] }, false],
  ['fewer decimals', { latitude: -18.5 }, { latitude: -18.50000004 }, true],
  ['another place', { latitude: -18.5 }, { latitude: -18.51 }, false],
  ['nothing where all was emptied', {}, { relay_hours: null, pseudo: '', tags: [] }, true],
  ['an empty list as text', { preferred_genres: '[]' }, { preferred_genres: [] }, true],
  ['something that was to be emptied', { relay_hours: '7j/7' }, { relay_hours: null }, false],
  ['nothing where 0 was meant', {}, { latitude: 0 }, false],
  ['one of two fields', { city: 'Ivato', name: 'Soa' }, { city: 'Ivato', name: 'Lova' }, false],
])('a record with %s: was the change stored?', (_what, record, sent, stored) =>
  expect(hasValues(record, sent)).toBe(stored),
);
