import { useOnlineStatus } from './useOnlineStatus';

/** For controls that need a network. A `Button` usually takes `needsNetwork` instead. */
export function useOfflineDisabled() {
  const isOffline = !useOnlineStatus();
  return { isOffline, disabledProps: { disabled: isOffline, opacity: isOffline ? 0.4 : 1 } };
}
