import { QueryClientProvider } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { wait } from '../../../api/client/api';
import { queryClient } from '../../../api/client/queryClient';
import { scriptedFetch } from '../../../testing/scriptedFetch';
import { useHeldBooks } from './useHeldBooks';

const App = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

test('a search asks once for further books that cannot be loaded', async () => {
  const first = { data: [{ uuid: 'a' }], pagination: { total: 2, hasMore: true } };
  const sent = scriptedFetch(async ({ path }) => {
    await wait(20);
    return path.includes('page=1')
      ? { body: { success: true, ...first } }
      : { status: 400, body: { success: false, message: 'Plus tard.' } };
  });
  const { result } = renderHook(() => useHeldBooks(true), { wrapper: App });
  await waitFor(() => expect(result.current.error).not.toBeNull());
  await act(() => wait(500));
  expect(sent.map(({ path }) => path)).toHaveLength(2);
});
