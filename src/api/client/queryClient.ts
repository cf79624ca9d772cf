import { QueryClient, focusManager, onlineManager } from '@tanstack/react-query';
import { AppState } from 'react-native';

import { watchNetwork } from '../../platform/device/network';
import type { ApiResponse } from './api';
import type { Subject } from './changes';
import { refusalIn } from './errors';

declare module '@tanstack/react-query' {
  interface Register {
    /** `shows`: what the answer tells of. When that changes, it is asked for again. */
    queryMeta: { shows?: Subject[] };
  }
}

/** Answers that several screens read. Another member's are forgotten at sign-in. */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: 300000,
      gcTime: 1800000,
      retry: 2,
      refetchOnWindowFocus: false,
      refetchOnReconnect: true,
    },
  },
});

onlineManager.setEventListener((setOnline) => watchNetwork(setOnline) ?? undefined);

focusManager.setEventListener((onReturn) => {
  const listener = AppState.addEventListener('change', (state) => {
    if (state === 'active') onReturn();
  });
  return () => listener.remove();
});

/** In milliseconds: younger answers are not asked for again when the member comes back to the app. */
const LEAST_AGE = 60_000;

/**
 * How screens ask. The service's client repeats a request itself, and finds out by itself that there
 * is no network: the cache would hold the request back without a word, and the page load for ever.
 */
export const ASKING = {
  networkMode: 'always',
  retry: false,
  refetchOnReconnect: true,
  refetchOnWindowFocus: ({ state }: { state: { dataUpdatedAt: number } }) =>
    Date.now() - state.dataUpdatedAt >= LEAST_AGE,
} as const;

/** The cache keeps answers and drops errors, so a refusal becomes one. */
export async function served<Answer extends ApiResponse & { status?: number }>(
  request: () => Promise<Answer>,
  refusal: string,
): Promise<Answer> {
  const answer = await request();
  if (!answer.success) throw refusalIn(answer, refusal);
  return answer;
}
