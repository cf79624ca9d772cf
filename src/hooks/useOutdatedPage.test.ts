import { QueryObserver } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';

import { tellChanged } from '../api/client/changes';
import { queryClient } from '../api/client/queryClient';
import { useOutdatedPage } from './useOutdatedPage';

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
