import { secureStore } from '../../platform/device/secureStore';

const ACCESS = 'tezi_access_token';
const REFRESH = 'tezi_refresh_token';

let session = 0;

/** The number of the session in force; work keeps the number it began under. */
export const currentSession = () => session;

/** Called at sign-in, at sign-out and when a session ends: what began before no longer counts. */
export function startNewSession(): number {
  session += 1;
  return session;
}

let lastWrite: Promise<unknown> = Promise.resolve();

/** One write after the other, so that a pair is never half of one member and half of another. */
function write(forSession: number, work: () => Promise<void>): Promise<boolean> {
  const turn = lastWrite.then(async () => {
    if (forSession !== session) return false;
    await work();
    return true;
  });
  lastWrite = turn.catch(() => undefined);
  return turn;
}

export const getToken = () => secureStore.get(ACCESS);
export const getRefreshToken = () => secureStore.get(REFRESH);

/** Stores the pair, unless the session it belongs to has ended; tells whether it did. */
export function storeTokens(access: string, refresh: string, forSession = session) {
  return write(forSession, async () => {
    await secureStore.set(ACCESS, access);
    await secureStore.set(REFRESH, refresh);
  });
}

/** Deletes the pair, unless another session has begun; tells whether it did. */
export function clearTokens(forSession = session) {
  return write(forSession, async () => {
    await secureStore.remove(ACCESS);
    await secureStore.remove(REFRESH);
  });
}
