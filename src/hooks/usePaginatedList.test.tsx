import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import type { ApiResponse, Pagination } from '../api/client/api';
import { RefusedError } from '../api/client/errors';
import { queryClient } from '../api/client/queryClient';
import { tellChanged } from '../api/client/reloads';
import { usePaginatedList } from './usePaginatedList';

interface Row {
  uuid: string;
}

interface Waiting {
  resolve: (answer: ApiResponse<Row[]>) => void;
  reject: (error: Error) => void;
}

const withCache = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

beforeEach(() => {
  queryClient.clear();
  queryClient.setDefaultOptions({ queries: { gcTime: Infinity } });
});

/** Pages have two rows. Requests wait until the test answers them. */
async function openList({ autoFetch = true, pageSize = 2, freshFor = 0 } = {}) {
  const asked: number[] = [];
  const waiting: Waiting[] = [];
  const fetcher = (page: number) => {
    asked.push(page);
    return new Promise<ApiResponse<Row[]>>((resolve, reject) => waiting.push({ resolve, reject }));
  };
  const { result, rerender } = renderHook(
    ({ search }: { search: string }) =>
      usePaginatedList<Row>({
        key: ['rows', search],
        fetcher,
        pageSize,
        autoFetch,
        freshFor,
        shows: ['salons a'],
      }),
    { initialProps: { search: '' }, wrapper: withCache },
  );
  const settle = async (n: number, reply: (request: Waiting) => void) => {
    await waitFor(() => expect(waiting.length).toBeGreaterThan(n));
    await act(async () => {
      reply(waiting[n]!);
      // React Query updates the hook some tasks later. On a busy machine one long wait may end before them.
      for (let task = 0; task < 5; task += 1)
        await new Promise((resolve) => setTimeout(resolve, 4));
    });
  };
  return {
    asked,
    result,
    rerender,
    answer: (n: number, letters: string, pagination?: Pagination) =>
      settle(n, ({ resolve }) =>
        resolve({ success: true, data: [...letters].map((uuid) => ({ uuid })), pagination }),
      ),
    refuse: (n: number, message?: string) =>
      settle(n, ({ resolve }) => resolve({ success: false, message })),
    lose: (n: number, error = new Error('offline')) => settle(n, ({ reject }) => reject(error)),
    shown: () => result.current.data.map(({ uuid }) => uuid).join(''),
  };
}

test('pages follow one another, without the rows that a new one pushed down', async () => {
  const { asked, result, answer, shown } = await openList();
  await act(async () => result.current.onEndReached());
  expect(asked).toEqual([1]);
  await answer(0, 'ab');
  await act(async () => [1, 2, 3].forEach(() => result.current.onEndReached()));
  await waitFor(() => expect(result.current.loadingMore).toBe(true));
  expect(asked).toEqual([1, 2]);
  await answer(1, 'bc');
  await act(async () => result.current.onEndReached());
  await answer(2, 'd');
  expect(shown()).toBe('abcd');
  expect(result.current).toMatchObject({ hasMore: false, loadingMore: false });
  await act(async () => result.current.onEndReached());
  expect(asked).toEqual([1, 2, 3]);
});

test.each([
  ['ab', undefined, true],
  ['a', undefined, false],
  ['', undefined, false],
  ['ab', { hasMore: false }, false],
  ['a', { hasMore: true }, true],
  ['ab', { total: 2 }, true],
])('after a page "%s" with %j there is more: %s', async (letters, pagination, hasMore) => {
  const { result, answer } = await openList();
  await answer(0, letters, pagination);
  await waitFor(() => expect(result.current).toMatchObject({ hasMore, loading: false }));
});

test('a list that comes in one page has no other, whatever the service says', async () => {
  const { result, answer } = await openList({ pageSize: Infinity });
  await answer(0, 'ab', { hasMore: true });
  await waitFor(() => expect(result.current).toMatchObject({ hasMore: false, loading: false }));
});

test('the newest request has the last word', async () => {
  const { result, rerender, answer, lose, shown } = await openList();
  await act(async () => result.current.reset());
  await answer(0, 'ab');
  expect([shown(), result.current.loading]).toEqual(['', true]);
  await answer(1, 'cd');
  expect([shown(), result.current.loading]).toEqual(['cd', false]);

  await act(async () => result.current.onEndReached());
  rerender({ search: 'x' });
  expect([shown(), result.current.loading]).toEqual(['', true]);
  await answer(3, 'ef');
  await lose(2);
  expect([shown(), result.current.error]).toEqual(['ef', null]);
});

test('rows stay while the first page is asked for again, however young, and take its place', async () => {
  const { asked, result, answer, lose, shown } = await openList({ freshFor: 60_000 });
  await answer(0, 'ab');
  await act(async () => result.current.onEndReached());
  await answer(1, 'cd');
  await act(async () => void result.current.onRefresh());
  expect([shown(), result.current.refreshing]).toEqual(['abcd', true]);
  await act(async () => result.current.onEndReached());
  await lose(2);
  expect([shown(), result.current.refreshing]).toEqual(['abcd', false]);
  await act(async () => void result.current.onRefresh());
  await answer(3, 'xy');
  expect([shown(), asked, result.current.refreshing]).toEqual(['xy', [1, 2, 1, 1], false]);
});

test('a list that failed is loading, not empty, while it is refreshed', async () => {
  const { result, answer, refuse, shown } = await openList();
  await refuse(0);
  await act(async () => void result.current.onRefresh());
  await waitFor(() => expect(result.current).toMatchObject({ loading: true, refreshing: true }));
  await answer(1, 'a');
  expect([shown(), result.current.loading]).toEqual(['a', false]);
});

test('back on the page, the first rows tell whether the others are asked for again', async () => {
  const { asked, result, answer, shown } = await openList();
  await answer(0, 'ab');
  await act(async () => result.current.onEndReached());
  await answer(1, 'cd');
  const comeBack = () => act(async () => void queryClient.refetchQueries({ queryKey: ['rows'] }));
  await comeBack();
  await answer(2, 'ab');
  expect([shown(), asked]).toEqual(['abcd', [1, 2, 1]]);
  await comeBack();
  await answer(3, 'xa');
  await answer(4, 'bc');
  expect([shown(), asked]).toEqual(['xabc', [1, 2, 1, 1, 2]]);
  await act(async () => tellChanged('salons'));
  await answer(5, 'xa');
  await answer(6, 'bc');
  expect(asked).toHaveLength(7);
});

test('a page that failed is asked for again', async () => {
  const { asked, result, answer, refuse, lose, shown } = await openList();
  await lose(0);
  expect(result.current).toMatchObject({ error: 'Connexion indisponible.', loading: false });
  await act(async () => result.current.reset());
  await answer(1, 'ab');
  for (const [n, message, text] of [
    [2, 'Trop de demandes.', 'Trop de demandes.'],
    [3, undefined, 'Erreur lors du chargement.'],
  ] as const) {
    await act(async () => result.current.onEndReached());
    await refuse(n, message);
    expect([shown(), result.current.error, result.current.hasMore]).toEqual(['ab', text, true]);
  }
  await act(async () => result.current.onEndReached());
  await answer(4, 'c');
  expect([shown(), asked]).toEqual(['abc', [1, 1, 2, 2, 2]]);
});

test('rows stay when a reload is refused, until the member may no longer see them', async () => {
  const { result, answer, refuse, lose, shown } = await openList();
  await answer(0, 'a');
  const comeBack = () => act(async () => void queryClient.refetchQueries({ queryKey: ['rows'] }));
  await comeBack();
  await refuse(1, 'Service en pause.');
  expect([shown(), result.current.error]).toEqual(['a', 'Service en pause.']);
  await comeBack();
  await lose(2, new RefusedError('Ce relais est fermé.', 403));
  expect([shown(), result.current.error]).toEqual(['', 'Ce relais est fermé.']);
  await comeBack();
  await answer(3, 'a');
  expect([shown(), result.current.error]).toEqual(['a', null]);
});

test('rows that have gone meanwhile pull others over the edge: the list loads again', async () => {
  const { asked, result, answer, shown } = await openList();
  await answer(0, 'ab', { total: 5 });
  await act(async () => result.current.onEndReached());
  // "a" has gone, and "c" is on the first page now.
  await answer(1, 'de', { total: 4 });
  expect(shown()).toBe('abde');
  await answer(2, 'bc', { total: 4 });
  await answer(3, 'de', { total: 4 });
  expect([shown(), asked]).toEqual(['bcde', [1, 2, 1, 2]]);
});

test.each([
  ['no total', [undefined, undefined, undefined], [1, 2, 3]],
  ['another total on each page', [5, 4, 3], [1, 2, 1, 2, 3]],
])('with %s, a list does not load again and again', async (_, totals, pages) => {
  const { asked, result, answer } = await openList();
  for (const [n, page] of pages.entries()) {
    if (asked.length === n) await act(async () => result.current.onEndReached());
    await answer(n, 'ab', { total: totals[page - 1], hasMore: true });
  }
  expect(asked).toEqual(pages);
});

test('nothing is asked before it is wanted; what changed is asked for again, all of it', async () => {
  const { asked, result, answer, shown } = await openList({ autoFetch: false });
  expect([asked, result.current.loading]).toEqual([[], true]);
  await act(async () => result.current.load());
  await answer(0, 'ab');
  await act(async () => result.current.onEndReached());
  await answer(1, 'c');
  await act(async () => tellChanged('salons b', 'loans'));
  expect(asked).toEqual([1, 2]);
  await act(async () => tellChanged('salons'));
  expect(shown()).toBe('abc');
  await answer(2, 'xa');
  await answer(3, 'b');
  expect([shown(), asked]).toEqual(['xab', [1, 2, 1, 2]]);
});

test('the next page goes before rows that are asked for again, which are made up for', async () => {
  const { asked, result, answer, shown } = await openList();
  await answer(0, 'ab');
  await act(async () => tellChanged('salons'));
  await act(async () => result.current.onEndReached());
  await answer(1, 'xy');
  await answer(2, 'c');
  expect([shown(), asked.slice(0, 4)]).toEqual(['abc', [1, 1, 2, 1]]);
  await answer(3, 'xa');
  await answer(4, 'b');
  expect(shown()).toBe('xab');
});

test('toggles on rows hear that the rows were asked for again, not that the next page came', async () => {
  const { result, answer } = await openList();
  await answer(0, 'ab');
  const { answer: first, data } = result.current;
  await act(async () => result.current.onEndReached());
  await answer(1, 'c');
  expect(result.current.answer).toBe(first);
  await act(async () => tellChanged('salons'));
  await answer(2, 'ab');
  await answer(3, 'c');
  expect(result.current.answer).not.toBe(first);
  expect(result.current.data[0]).toBe(data[0]);
});
