import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, screen, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import type { ApiResponse } from '../api/client/api';
import { NetworkError } from '../api/client/errors';
import { queryClient } from '../api/client/queryClient';
import { ToastProvider } from '../components/feedback/ToastProvider';
import { usePaginatedList } from './usePaginatedList';
import { useToldRefresh } from './useToldRefresh';

const App = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={queryClient}>
    <ToastProvider>{children}</ToastProvider>
  </QueryClientProvider>
);

test.each([
  ['says so and keeps its rows', [{ uuid: 'a' }]],
  ['leaves it to the page, when there are no rows', []],
])('a list pulled without a network %s', async (_what, data) => {
  const fetcher = jest.fn(async (): Promise<ApiResponse<object[]>> => ({ success: true, data }));
  const { result } = renderHook(
    () => useToldRefresh(usePaginatedList({ key: ['pulled', data.length], fetcher })),
    { wrapper: App },
  );
  await waitFor(() => expect(result.current.isKnown).toBe(true));
  fetcher.mockRejectedValueOnce(new NetworkError());
  await act(() => result.current.onRefresh());
  await waitFor(() => expect(result.current.error).toBe('Connexion indisponible.'));
  expect(result.current.data).toEqual(data);
  expect(screen.queryAllByText('Connexion indisponible.')).toHaveLength(data.length);
});
