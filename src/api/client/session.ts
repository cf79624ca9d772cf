import { secureStore } from '../../platform/device/secureStore';
import { beginSession, currentSession } from '../../platform/device/signedIn';
import { queryClient } from './queryClient';

const ACCESS = 'tezi_access_token';
const REFRESH = 'tezi_refresh_token';

/** For sign-in, sign-out, and a session that ends by itself. */
export function startNewSession(): number {
  const session = beginSession();
  // Requests of the ended session get no answer any more: a page that opens later would wait for them.
  void queryClient.cancelQueries();
  return session;
}

export type BlockingStatus = 'suspended' | 'rejected' | 'pending_admin' | 'pending_phone';

declare global {
  /** Set by `AuthProvider`. */
  var __teziSessionExpired: ((status?: BlockingStatus) => void) | undefined;
}

/** For a session that the service has ended, with a status when it has blocked the account. */
export function reportSessionOver(ended: number, status?: BlockingStatus) {
  if (ended === currentSession()) globalThis.__teziSessionExpired?.(status);
}

let lastWrite: Promise<unknown> = Promise.resolve();

/** One write after the other, so that both tokens always belong to the same member. */
function write(forSession: number, work: () => Promise<void>): Promise<boolean> {
  const turn = lastWrite.then(async () => {
    if (forSession !== currentSession()) return false;
    await work();
    return true;
  });
  lastWrite = turn.catch(() => undefined);
  return turn;
}

export const getToken = () => secureStore.get(ACCESS);
export const getRefreshToken = () => secureStore.get(REFRESH);

/** Gives false, and stores nothing, when the session has ended. */
export function storeTokens(access: string, refresh: string, forSession = currentSession()) {
  return write(forSession, async () => {
    // If the app is closed in between, the new refresh token still renews the old access token.
    await secureStore.set(REFRESH, refresh);
    await secureStore.set(ACCESS, access);
  });
}

export function clearTokens(forSession = currentSession()) {
  return write(forSession, async () => {
    await secureStore.remove(ACCESS);
    await secureStore.remove(REFRESH);
  });
}
