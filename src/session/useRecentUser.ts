import { useRecord } from '../hooks/useRecord';
import { useAuth } from './AuthProvider';

/** For pages that show the member's counters: loads their record again when it is older than half a minute. */
export function useRecentUser() {
  const { refreshUser } = useAuth();
  return useRecord(['recent user'], async () => ({ success: await refreshUser() }), {
    isShared: true,
    freshFor: 30_000,
    // On return to the app, the record itself loads again.
    refetchOnWindowFocus: false,
  });
}
