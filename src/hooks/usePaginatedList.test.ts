import { act, renderHook } from '@testing-library/react-native';

import type { ApiResponse, Pagination } from '../api/client';
import { usePaginatedList } from './usePaginatedList';

interface Row {
  uuid: string;
}

interface Waiting {
  resolve: (answer: ApiResponse<Row[]>) => void;
  reject: (error: Error) => void;
}

/** A list with pages of two rows, whose requests wait until the test answers them. */
function openList(options: { autoFetch?: boolean; onError?: (error: unknown) => void } = {}) {
  const asked: number[] = [];
  const waiting: Waiting[] = [];
  const fetcher = (page: number) => {
    asked.push(page);
    return new Promise<ApiResponse<Row[]>>((resolve, reject) => waiting.push({ resolve, reject }));
  };
  const { result, rerender } = renderHook(
    (latest: Partial<Parameters<typeof usePaginatedList<Row>>[0]>) =>
      usePaginatedList<Row>({ fetcher, pageSize: 2, ...options, ...latest }),
    { initialProps: {} },
  );
  return {
    asked,
    result,
    rerender,
    /** Answers the n-th request with rows named by one letter each. */
    answer: (n: number, letters: string, pagination?: Pagination) =>
      act(async () => {
        const data = [...letters].map((uuid) => ({ uuid }));
        waiting[n]?.resolve({ success: true, data, pagination });
      }),
    refuse: (n: number, message?: string) =>
      act(async () => waiting[n]?.resolve({ success: false, message })),
    lose: (n: number) => act(async () => waiting[n]?.reject(new Error('offline'))),
    shown: () => result.current.data.map(({ uuid }) => uuid).join(''),
  };
}

test('pages follow one another, without the rows that a new one pushed down', async () => {
  const { asked, result, answer, shown } = openList();
  await act(async () => result.current.onEndReached());
  expect(asked).toEqual([1]);
  await answer(0, 'ab');
  // The platform reports one end several times before the next draw.
  await act(async () => [1, 2, 3].forEach(() => result.current.onEndReached()));
  expect([asked, result.current.loadingMore]).toEqual([[1, 2], true]);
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
  const { result, answer } = openList();
  await answer(0, letters, pagination);
  expect(result.current).toMatchObject({ hasMore, loading: false });
});

test('the newest request has the last word', async () => {
  const { result, answer, lose, shown } = openList();
  await act(async () => result.current.reset());
  await answer(0, 'ab');
  expect([shown(), result.current.loading]).toEqual(['', true]);
  await answer(1, 'cd');
  expect([shown(), result.current.loading]).toEqual(['cd', false]);

  await act(async () => result.current.onEndReached());
  await act(async () => result.current.reset());
  await answer(3, 'ef');
  await lose(2);
  expect([shown(), result.current.error]).toEqual(['ef', null]);
});

test('the end that an emptied list reports does not overtake its refresh', async () => {
  const { asked, result, answer, shown } = openList();
  await answer(0, 'ab');
  let isOver = false;
  await act(async () => {
    void result.current.onRefresh().then(() => {
      isOver = true;
    });
  });
  expect(result.current).toMatchObject({ data: [], refreshing: true, loading: false });
  await act(async () => result.current.onEndReached());
  expect([asked, isOver]).toEqual([[1, 1], false]);
  await answer(1, 'cd');
  expect([shown(), result.current.refreshing, isOver]).toEqual(['cd', false, true]);
});

test('a page that failed is asked for again', async () => {
  const onError = jest.fn();
  const { asked, result, answer, refuse, lose, shown } = openList({ onError });
  await lose(0);
  expect(result.current).toMatchObject({ error: 'Connexion indisponible.', loading: false });
  expect(onError).toHaveBeenCalledTimes(1);
  await act(async () => result.current.onEndReached());
  expect(result.current.error).toBeNull();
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
  expect(onError).toHaveBeenCalledTimes(1);
});

test('the operations stay the same, and call the latest fetcher', async () => {
  const { asked, result, rerender, shown } = openList({ autoFetch: false });
  const { load, reset, onEndReached, onRefresh } = result.current;
  rerender({ fetcher: async () => ({ success: true, data: [{ uuid: 'z' }] }) });
  expect([asked, result.current.loading]).toEqual([[], true]);
  expect(result.current).toMatchObject({ load, reset, onEndReached, onRefresh });
  await act(async () => load());
  expect([shown(), asked]).toEqual(['z', []]);
});
