import { QueryClient, onlineManager } from '@tanstack/react-query';

import { watchNetwork } from '../platform/network';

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
