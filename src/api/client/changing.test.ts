import { onlineManager, QueryObserver } from '@tanstack/react-query';
import { waitFor } from '@testing-library/react-native';

import { connect } from '../../testing/connect';
import { scriptedFetch } from '../../testing/scriptedFetch';
import { api } from './api';
import { changing, changingInFront, changingQuietly } from './changing';
import { serviceTime } from './clock';
import { failureOf } from './errors';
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
// Many callers spread the answer into another object.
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

test('something new is sent once, and the page loads again', async () => {
  const sent = service();
  const { page, stop } = await openPage();
  expect(await add()).toBe('unknown');
  expect(changesIn(sent)).toBe(1);
  await waitFor(() => expect(page.getCurrentResult().data).toMatchObject({ data: rows }));
  stop();
});

test.each([
  ['made, answer lost', { arrives: true, answer: cut }, 'new 1', 1],
  ['made, a gateway answers', { arrives: true, answer: gateway }, 'new 1', 1],
  ['never arrived, beside an older record that reads the same', { arrives: false }, 'cut', 3],
])('%s: the proof tells whether it is sent again', async (_what, how, outcome, times) => {
  const sent = service(how);
  expect(await add({ proof })).toBe(outcome);
  expect(changesIn(sent)).toBe(times);
});

const done = { body: { success: true } };
const refused = { body: { success: false, message: 'Déjà fait.' } };
const gone = { status: 404, body: { success: false } };

test.each([
  ['a value', 'patch', [cut, cut, done], [], done.body],
  ['a value that never arrives', 'put', [cut, cut, cut], [], 'cut'],
  ['a state that an earlier try has set', 'set', [cut, refused], [false, true], done.body],
  ['a state that the service refuses', 'set', [cut, refused], [false, false], refused.body],
  ['a state of which nothing tells', 'set', [cut, refused], [], 'unknown'],
  ['a deletion that has counted', 'delete', [cut, gone], [], done.body],
  ['a record that was never there', 'delete', [gone], [], gone.body],
] as const)('%s is sent until an answer comes', async (_what, method, replies, found, outcome) => {
  const [answers, proofs] = [[...replies], [...found]];
  const sent = scriptedFetch(() => answers.shift()!);
  const options = { proof: async () => proofs.shift() };
  const answer = await changing()[method]('/api/state', {}, options).catch(failureOf);
  expect(answer).toEqual(typeof outcome === 'string' ? outcome : expect.objectContaining(outcome));
  expect(sent).toHaveLength(replies.length);
});

test.each([
  ['changingQuietly', changingQuietly],
  ['changingInFront', changingInFront],
])('%s: the page in front loads again only after a refusal', async (_name, changes) => {
  const answers = [done, refused];
  const sent = scriptedFetch(({ method }) => (method === 'GET' ? done : answers.shift()!));
  const { stop } = await openPage();
  sent.length = 0;
  await changes('books').set('/api/state');
  await new Promise((resolve) => setTimeout(resolve, 20));
  await changes('books').set('/api/state');
  await waitFor(() => expect(sent.map(({ method }) => method)).toEqual(['POST', 'POST', 'GET']));
  stop();
});

test.each([
  [429, 'busy'],
  [503, 'busy'],
  [500, 'unknown'],
])('something new that meets a %i: may it be sent again? %s', async (status, outcome) => {
  scriptedFetch(() => ({ status, body: { success: false } }));
  expect(await add()).toBe(outcome);
});

test('a service that writes the record otherwise does not get it three times', async () => {
  const sent = service();
  expect(await add({ proof: hasNew(copied, () => false) })).toBe('unknown');
  expect(changesIn(sent)).toBe(1);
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

test('what is on its way is not sent again, another emoji is', async () => {
  const sent = scriptedFetch(() => ({ body: { success: true } }));
  await Promise.all(['👍', '😂', '👍'].map((emoji) => changing().post('/api/react', { emoji })));
  expect(sent.map(({ body }) => body)).toEqual([{ emoji: '👍' }, { emoji: '😂' }]);
  await Promise.all([true, false].map((wanted) => changing().post('/api/like', {}, { wanted })));
  expect(sent).toHaveLength(4);
});

test("a change whose answer was lost is not sent again in the next member's name", async () => {
  const sent = scriptedFetch(() => {
    setTimeout(startNewSession, 100);
    return cut;
  });
  void changing('member').patch('/api/users/me', { name: 'Hery' });
  await new Promise((resolve) => setTimeout(resolve, 1000));
  expect(sent).toHaveLength(1);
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
  ['nothing where 0 was meant', { latitude: null }, { latitude: 0 }, false],
  ['one of two fields', { city: 'Ivato', name: 'Soa' }, { city: 'Ivato', name: 'Lova' }, false],
])('a record with %s: was the change stored?', (_what, record, sent, stored) =>
  expect(hasValues(record, sent)).toBe(stored),
);
