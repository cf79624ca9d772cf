import { onlineManager, QueryObserver } from '@tanstack/react-query';
import { waitFor } from '@testing-library/react-native';

import { scriptedFetch } from '../../testing/scriptedFetch';
import { api } from './api';
import type { Subject } from './changes';
import { changing } from './changing';
import { failureOf } from './errors';
import { queryClient } from './queryClient';

const cut = new TypeError('Network request failed');

interface Row {
  uuid: string;
  title: string;
  likes: number;
}

let rows: Row[];
let isCut: boolean;
/** Whether a change arrives, though its answer never comes. */
let arrives: boolean;

const service = () =>
  scriptedFetch(({ path, method }) => {
    if (method === 'GET') return isCut ? cut : { body: { success: true, data: rows } };
    if (!arrives) return cut;
    if (method === 'POST')
      rows = [...rows, { uuid: `new ${rows.length}`, title: 'Zadig', likes: 0 }];
    else if (method === 'DELETE') rows = rows.filter(({ uuid }) => !path.endsWith(uuid));
    else
      rows = rows.map((row) => (path.includes(row.uuid) ? { ...row, likes: row.likes + 1 } : row));
    return cut;
  });

/** Loads the list as a page on the screen does. */
async function show(...shows: Subject[]) {
  const list = new QueryObserver(queryClient, {
    queryKey: ['list'],
    queryFn: () => api.get('/api/list', { retries: 0 }),
    retry: false,
    meta: { shows },
  });
  const stop = list.subscribe(() => undefined);
  await list.refetch();
  return stop;
}

beforeEach(() => {
  queryClient.clear();
  queryClient.setDefaultOptions({ queries: { gcTime: Infinity } });
  rows = [
    { uuid: 'b1', title: 'Candide', likes: 3 },
    { uuid: 'b2', title: 'Zadig', likes: 0 },
  ];
  isCut = false;
  arrives = true;
});

const change = changing('books');
const create = () => change.post('/api/books', { title: 'Zadig' });

test.each([
  [
    'a new record, beside an older one that reads the same',
    create,
    { uuid: 'new 2', title: 'Zadig' },
  ],
  ['a change to a record', () => change.patch('/api/books/b1/like'), undefined],
  ['a record taken away', () => change.delete('/api/books/b1'), undefined],
])('%s is found after a lost answer, and sent once', async (_what, make, data) => {
  const sent = service();
  const stop = await show('books');
  await expect(make()).resolves.toMatchObject({ success: true, ...(data && { data }) });
  expect(sent.filter(({ method }) => method !== 'GET')).toHaveLength(1);
  stop();
});

test('what other members do meanwhile does not look like the own change', async () => {
  let event = { uuid: 'e1', attendee_count: 0, attendees: [] as object[] };
  scriptedFetch(({ method }) => {
    if (method === 'GET') return { body: { success: true, data: event } };
    event = { ...event, attendee_count: 1, attendees: [{ uuid: 'm1', name: 'Soa' }] };
    return cut;
  });
  const page = new QueryObserver(queryClient, {
    queryKey: ['event', 'e1'],
    queryFn: () => api.get('/api/events/e1'),
    meta: { shows: ['events e1'] },
  });
  const stop = page.subscribe(() => undefined);
  await page.refetch();
  const registration = changing('events e1').post('/api/events/e1/register', {});
  expect(await registration.then(() => 'made', failureOf)).toBe('cut');
  stop();
});

test('a record of another kind with fields of the same names says nothing', async () => {
  service();
  const stop = await show('books');
  const author = new QueryObserver(queryClient, {
    queryKey: ['author'],
    queryFn: () => Promise.resolve({ success: true, data: { uuid: 'a1', likes: 90 } }),
    meta: { shows: ['books'] },
  });
  const stopAuthor = author.subscribe(() => undefined);
  await author.refetch();
  stop();
  await expect(change.patch('/api/books/b1', { likes: 4 })).resolves.toMatchObject({
    success: true,
  });
  stopAuthor();
});

test('what is known of a change that got no answer', async () => {
  const outcome = (made: Promise<unknown>) => made.then(() => 'made', failureOf);
  const sent = service();
  const stop = await show('books');
  const posted = () => sent.filter(({ method }) => method === 'POST').length;

  arrives = false;
  // The record is as before, so the change was not made.
  expect(await outcome(change.patch('/api/books/b1/like'))).toBe('cut');
  // No answer in memory shows members, so nothing can tell.
  expect(await outcome(changing('members').patch('/api/members/m1/approve'))).toBe('unknown');

  // The change arrives, but no answer does for a while. The next try looks before it sends.
  arrives = true;
  isCut = true;
  expect(await outcome(create())).toBe('unknown');
  isCut = false;
  expect(await outcome(create())).toBe('made');
  expect(posted()).toBe(1);
  expect(rows).toHaveLength(3);

  // A phone without a network has sent nothing.
  onlineManager.setOnline(false);
  arrives = false;
  expect(await outcome(create())).toBe('cut');
  onlineManager.setOnline(true);
  stop();
});

test('a record that no page shows is looked for in a list, as it was before the change', async () => {
  service();
  const appearsIn = () => api.get('/api/list', { retries: 0 });
  const made = await change.post<Row>('/api/books', { title: 'Zadig' }, { appearsIn });
  expect(made.data?.uuid).toBe('new 2');
  arrives = false;
  await expect(change.post('/api/books', { title: 'Zadig' }, { appearsIn })).rejects.toThrow();
});

test.each([
  ['has moved to the next page of the list', { success: true, data: [] }, 'cut'],
  ['is missing from a refusal', { success: false }, 'unknown'],
])('an older record that reads the same and %s is no sign', async (_what, later, outcome) => {
  const answers = [{ success: true, data: rows }, later];
  scriptedFetch(({ method }) => (method === 'GET' ? { body: answers.shift() } : cut));
  const made = change.post(
    '/api/books',
    { title: 'Zadig' },
    { appearsIn: () => api.get('/api/list') },
  );
  expect(await made.then(() => 'made', failureOf)).toBe(outcome);
});

test('a heart whose first press is in doubt can be taken back', async () => {
  const sent = service();
  const stop = await show('books');
  const like = (wanted: boolean) => change.patch('/api/books/b1/like', undefined, { wanted });
  isCut = true;
  expect(await like(true).then(() => 'made', failureOf)).toBe('unknown');
  isCut = false;
  await like(false).catch(() => undefined);
  expect(sent.filter(({ method }) => method === 'PATCH')).toHaveLength(2);
  stop();
});

test('a change that only the second try finds shows on the pages', async () => {
  service();
  const stop = await show('books');
  let looks = 0;
  const appearsIn = () => {
    looks += 1;
    // No answer comes back from the change until the member tries again.
    isCut = looks === 2;
    return api.get('/api/list', { retries: 0 });
  };
  const add = () => change.post('/api/books', { title: 'Zadig' }, { appearsIn });
  await expect(add()).rejects.toThrow();
  await waitFor(() => expect(queryClient.getQueryState(['list'])?.status).toBe('error'));
  await expect(add()).resolves.toMatchObject({ success: true });
  await waitFor(() => expect(queryClient.getQueryData(['list'])).toMatchObject({ data: rows }));
  expect(rows).toHaveLength(3);
  stop();
});

test('a change that arrives after the app has looked is not sent again', async () => {
  jest.useFakeTimers();
  service();
  const stop = await show('books');
  const network = globalThis.fetch;
  const posted = jest.fn();
  globalThis.fetch = (address, init) => {
    if (init?.method !== 'POST') return network(address, init);
    posted();
    return new Promise((_, reject) => init.signal?.addEventListener('abort', reject));
  };
  const appearsIn = () => api.get('/api/list', { retries: 0 });
  const add = () => change.post('/api/books', { title: 'Zadig' }, { appearsIn });
  const slow = expect(add()).rejects.toThrow('Pas de connexion réseau.');
  await jest.advanceTimersByTimeAsync(20_000);
  await slow;
  rows = [...rows, { uuid: 'late', title: 'Zadig', likes: 0 }];
  const again = expect(add()).resolves.toMatchObject({ data: { uuid: 'late' } });
  await jest.advanceTimersByTimeAsync(20_000);
  await again;
  expect(posted).toHaveBeenCalledTimes(1);
  stop();
  jest.useRealTimers();
});
