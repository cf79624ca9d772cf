import { useOnlineStatus } from './useOnlineStatus';

/** For forms: what cannot be done offline is disabled and dimmed. */
export function useOfflineDisabled() {
  const isOffline = !useOnlineStatus();
  return { isOffline, disabledProps: { disabled: isOffline, opacity: isOffline ? 0.4 : 1 } };
}
