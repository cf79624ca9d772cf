import { NavigationContext } from '@react-navigation/native';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ComponentProps, ReactNode } from 'react';
import { AppState } from 'react-native';

import { RefusedError } from '../api/client/errors';
import { queryClient } from '../api/client/queryClient';
import { tellChanged } from '../api/client/reloads';
import { useRecord } from './useRecord';

function page() {
  const listeners = new Set<() => void>();
  let isFocused = true;
  const navigation = {
    isFocused: () => isFocused,
    addListener: (_event: string, tell: () => void) => {
      listeners.add(tell);
      return () => void listeners.delete(tell);
    },
  } as unknown as ComponentProps<typeof NavigationContext>['value'];
  return {
    wrapper: ({ children }: { children: ReactNode }) => (
      <QueryClientProvider client={queryClient}>
        <NavigationContext value={navigation}>{children}</NavigationContext>
      </QueryClientProvider>
    ),
    cover: (isCovered: boolean) =>
      act(async () => {
        isFocused = !isCovered;
        listeners.forEach((tell) => tell());
      }),
  };
}

beforeEach(() => {
  queryClient.clear();
  queryClient.setDefaultOptions({ queries: { gcTime: Infinity } });
});

test('a change is seen at once in front, and at the next look behind another page', async () => {
  const { wrapper, cover } = page();
  let count = 0;
  const ask = jest.fn(async () => ({ success: true, data: (count += 1) }));
  const { result } = renderHook(() => useRecord(['n'], ask, { shows: ['loans'] }), { wrapper });
  expect(result.current).toMatchObject({ data: undefined, isLoading: true });
  await waitFor(() => expect(result.current).toMatchObject({ data: 1, isLoading: false }));

  await cover(true);
  await cover(false);
  expect(ask).toHaveBeenCalledTimes(1);

  await act(async () => tellChanged('loans'));
  await waitFor(() => expect(result.current.data).toBe(2));

  await cover(true);
  await act(async () => tellChanged('loans'));
  expect(ask).toHaveBeenCalledTimes(2);
  await cover(false);
  await waitFor(() => expect(result.current.data).toBe(3));
});

test('a failed request keeps what was there, counts as no loading, and shows the stored answer first', async () => {
  const { wrapper, cover } = page();
  const storeAs = { name: 'borrows_mine' } as const;
  const [stored, fresh] = [[{ uuid: 'stored' }], [{ uuid: 'new' }]];
  const ask = jest.fn(async () => ({ success: true, data: stored }));
  const first = renderHook(() => useRecord(['a'], ask, { storeAs }), { wrapper });
  await waitFor(() => expect(first.result.current.data).toEqual(stored));
  first.unmount();

  queryClient.clear();
  ask.mockRejectedValue(new Error('Service en panne.'));
  const { result } = renderHook(() => useRecord(['a'], ask, { storeAs }), { wrapper });
  await waitFor(() => expect(result.current.failure).toBe('Service en panne.'));
  await waitFor(() => expect(result.current.data).toEqual(stored));
  expect(result.current.stored).toMatchObject({ stale: false });

  ask.mockResolvedValue({ success: true, data: fresh });
  await cover(true);
  await cover(false);
  await waitFor(() =>
    expect(result.current).toMatchObject({ data: fresh, stored: null, failure: null }),
  );

  // Once the record is deleted, the phone's copy does not show either.
  ask.mockRejectedValue(new RefusedError('Supprimé hier.', 404));
  await act(() => result.current.refresh());
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  expect(result.current).toMatchObject({ data: undefined, failure: 'Supprimé hier.' });
});

test('a form keeps the record that it started from under other pages, and the next form asks anew', async () => {
  queryClient.setDefaultOptions({ queries: { gcTime: 0 } });
  const { wrapper, cover } = page();
  const ask = async () => ({ success: true, data: 1 });
  const { result } = renderHook(() => useRecord(['form'], ask, { onlyNew: true }), { wrapper });
  await waitFor(() => expect(result.current.data).toBe(1));
  await cover(true);
  await act(() => new Promise((resolve) => setTimeout(resolve, 20)));
  expect(queryClient.getQueryData(['form'])).toMatchObject({ data: 1 });
  const next = renderHook(() => useRecord(['form'], ask, { onlyNew: true }), { wrapper });
  expect(next.result.current.data).toBeUndefined();
  await cover(false);
  await waitFor(() => expect(next.result.current.data).toBe(1));
});

test('a second answer is a new one, though it says the same', async () => {
  const ask = async () => ({ success: true, data: [{ uuid: 'a' }] });
  const { result } = renderHook(() => useRecord(['same'], ask), { wrapper: page().wrapper });
  await waitFor(() => expect(result.current.answer).toBeDefined());
  const { answer, data } = result.current;
  await act(() => result.current.refresh());
  expect(result.current.answer).not.toBe(answer);
  expect(result.current.data).toBe(data);
});

test('a page in front asks again when the member is back in the app after a minute', async () => {
  // Those of earlier tests, which are over.
  jest.mocked(AppState.addEventListener).mockClear();
  const { wrapper } = page();
  const answer = async () => ({ success: true, data: 1 });
  const ask = jest.fn(answer);
  const kept = jest.fn(answer);
  renderHook(
    () => [useRecord(['a'], ask, { freshFor: 0 }), useRecord(['b'], kept, { shows: ['events'] })],
    { wrapper },
  );
  await waitFor(() => expect(ask).toHaveBeenCalledTimes(1));
  const start = Date.now();
  const comeBackAfter = (seconds: number) => {
    const listeners = jest.mocked(AppState.addEventListener).mock.calls;
    const clock = jest.spyOn(Date, 'now').mockReturnValue(start);
    listeners.forEach(([, tell]) => tell('background'));
    clock.mockReturnValue(start + seconds * 1000);
    return act(async () => listeners.forEach(([, tell]) => tell('active')));
  };
  await comeBackAfter(50);
  expect([ask, kept].map((each) => each.mock.calls.length)).toEqual([1, 1]);
  await comeBackAfter(70);
  expect([ask, kept].map((each) => each.mock.calls.length)).toEqual([2, 2]);
});
