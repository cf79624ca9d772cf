import { useOnlineStatus } from './useOnlineStatus';

export function useOfflineDisabled() {
  const isOffline = !useOnlineStatus();
  return { isOffline, disabledProps: { disabled: isOffline, opacity: isOffline ? 0.4 : 1 } };
}
