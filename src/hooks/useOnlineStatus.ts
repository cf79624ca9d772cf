import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';

import { isOnline, watchOnline } from '../api/client/queryClient';

export const useOnlineStatus = () => useSyncExternalStore(watchOnline, isOnline, isOnline);

export function useNetworkReturn(onReturn: () => void, enabled = true): void {
  const tell = useEffectEvent(onReturn);
  useEffect(() => {
    if (!enabled) return;
    return watchOnline((isBack) => {
      if (isBack) tell();
    });
  }, [enabled]);
}
