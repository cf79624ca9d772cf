import { QueryClient, focusManager, onlineManager, type Query } from '@tanstack/react-query';
import { AppState } from 'react-native';

import { watchNetwork } from '../../platform/device/network';
import type { ApiResponse } from './api';
import { NetworkError, refusalIn } from './errors';
import type { Topic } from './reloads';

declare module '@tanstack/react-query' {
  interface Register {
    queryMeta: {
      /** Topics of the answer: when one of them changes, the answer is loaded again. */
      shows?: Topic[];
    };
  }
}

/** Emptied when another member signs in. */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: 300000,
      gcTime: 1800000,
      // `api` has repeated what got no answer.
      retry: (failures, error) => failures < 2 && !(error instanceof NetworkError),
      refetchOnWindowFocus: false,
      refetchOnReconnect: true,
    },
  },
});

onlineManager.setEventListener(watchNetwork);
export const isOnline = () => onlineManager.isOnline();
export const watchOnline = (onChange: (isOnline: boolean) => void) =>
  onlineManager.subscribe(onChange);

const LONG_ABSENCE_MS = 60_000;
let leftAt = Infinity;
let wasAwayLong = false;

focusManager.setEventListener((onReturn) => {
  const listener = AppState.addEventListener('change', (state) => {
    if (state === 'background') leftAt = Date.now();
    if (state !== 'active') return;
    wasAwayLong = Date.now() - leftAt >= LONG_ABSENCE_MS;
    leftAt = Infinity;
    onReturn();
  });
  return () => listener.remove();
});

/**
 * For the queries of screens. `api` itself repeats requests and notices a missing network. The cache would then
 * hold requests back without an error, and the page would load for ever.
 */
export const SCREEN_QUERY = {
  networkMode: 'always',
  retry: false,
  refetchOnReconnect: true,
  // After a short absence the real-time channel tells what is new. `true` would leave out answers that a page keeps
  // until something changes.
  refetchOnWindowFocus: ({ meta, state }: Pick<Query, 'meta' | 'state'>) =>
    (wasAwayLong || state.data === undefined) && (meta?.shows ? 'always' : true),
} as const;

/** Throws a refusal, which the query cache would keep as an answer. */
export async function answerOrThrow<Answer extends ApiResponse>(
  request: () => Promise<Answer>,
  refusal: string,
): Promise<Answer> {
  const answer = await request();
  if (!answer.success) throw refusalIn(answer, refusal);
  return answer;
}
