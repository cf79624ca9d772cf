import { useOnlineStatus } from './useOnlineStatus';

/** Disables and dims what needs a connection. */
export function useOfflineDisabled() {
  const isOffline = !useOnlineStatus();
  return { isOffline, disabledProps: { disabled: isOffline, opacity: isOffline ? 0.4 : 1 } };
}
