import { QueryClientProvider, QueryObserver } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';

import { saveCache } from '../api/client/cache';
import { BusyError } from '../api/client/errors';
import { tellChanged } from '../api/client/reloads';
import { queryClient } from '../api/client/queryClient';
import { useNewFailure } from './useNewFailure';
import { useOutdatedPage } from './useOutdatedPage';
import { usePaginatedList } from './usePaginatedList';

afterEach(() => jest.useRealTimers());

test('a page that could not be loaded again is outdated until a later try succeeds', async () => {
  let isCut = false;
  const load = jest.fn(async () => {
    if (isCut) throw new TypeError('Network request failed');
    return 'rows';
  });
  const page = new QueryObserver(queryClient, {
    queryKey: ['page'],
    queryFn: load,
    retry: false,
    meta: { shows: ['loans'] },
  });
  const close = page.subscribe(() => undefined);
  await waitFor(() => expect(page.getCurrentResult().isSuccess).toBe(true));
  jest.useFakeTimers();
  const { result } = renderHook(() => useOutdatedPage());
  expect(result.current).toBe(false);

  isCut = true;
  await act(async () => {
    tellChanged('loans');
    await jest.advanceTimersByTimeAsync(100);
  });
  expect(result.current).toBe(true);

  isCut = false;
  await act(() => jest.advanceTimersByTimeAsync(6000));
  expect(result.current).toBe(false);
  expect(load).toHaveBeenCalledTimes(3);
  close();
});

test('a page that a busy service left empty asks again, and says nothing of old rows', async () => {
  let isBusy = true;
  const load = jest.fn(async () => {
    if (isBusy) throw new BusyError(503);
    return 'rows';
  });
  jest.useFakeTimers();
  const page = new QueryObserver(queryClient, { queryKey: ['busy'], queryFn: load, retry: false });
  const close = page.subscribe(() => undefined);
  const { result } = renderHook(() => useOutdatedPage());
  const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
  await pass(6);
  await pass(11);
  expect([load.mock.calls.length, result.current]).toEqual([3, false]);
  isBusy = false;
  await pass(21);
  expect(page.getCurrentResult().data).toBe('rows');
  close();
});

test("a list that opens with the phone's copy gets its rows later, and one that goes on the next ones alone; failures are told once", async () => {
  await saveCache('catalog', [{ id: 0 }]);
  let isCut = true;
  const told = jest.fn();
  const fetcher = jest.fn(async (page: number) => {
    if (isCut) throw new TypeError('Network request failed');
    return { success: true, data: [{ id: page }], pagination: { hasMore: page < 2 } };
  });
  jest.useFakeTimers();
  const wrapper = ({ children }: { children: ReactNode }) =>
    createElement(QueryClientProvider, { client: queryClient }, children);
  const { result, unmount } = renderHook(
    () => {
      const list = usePaginatedList({ key: ['rows'], fetcher, keep: { name: 'catalog' } });
      useNewFailure(list.cause, told);
      return { isOutdated: useOutdatedPage(), list };
    },
    { wrapper },
  );
  const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));
  const shown = () => [result.current.list.data, result.current.isOutdated];
  await pass(1);
  expect(shown()).toEqual([[{ id: 0 }], true]);
  await pass(6);
  expect(fetcher).toHaveBeenCalledTimes(2);
  expect(told).toHaveBeenCalledTimes(1);

  isCut = false;
  await pass(11);
  expect(shown()).toEqual([[{ id: 1 }], false]);

  isCut = true;
  act(() => result.current.list.onEndReached());
  await pass(1);
  expect(shown()).toEqual([[{ id: 1 }], true]);
  isCut = false;
  await pass(6);
  expect(shown()).toEqual([[{ id: 1 }, { id: 2 }], false]);
  expect(fetcher.mock.calls).toEqual([[1], [1], [1], [2], [2]]);
  expect(told).toHaveBeenCalledTimes(2);
  unmount();
});
