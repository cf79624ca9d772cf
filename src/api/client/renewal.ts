import { oneTabAtATime } from '../../platform/device/otherTabs';
import { NetworkError, REFRESH_TRANSIENT, SESSION_EXPIRED } from './errors';
import {
  clearTokens,
  currentSession,
  getRefreshToken,
  getToken,
  reportSessionOver,
  storeTokens,
} from './session';
import { readJson, send } from './transport';

const RENEWAL_TIMEOUT = 10000;

interface TokenPair {
  accessToken: string;
  refreshToken: string;
}

async function newerThan(refused: string): Promise<string | null> {
  const stored = await getToken();
  return stored === refused ? null : stored;
}

/**
 * Only a refusal ends the session. After a lost or unreadable answer the tokens stay, and the next request
 * tries again.
 */
async function renew(session: number, refused: string): Promise<string> {
  // Another request, or another tab of the browser, may have renewed it meanwhile.
  const known = await newerThan(refused);
  if (known) return known;
  const refreshToken = await getRefreshToken();
  if (refreshToken) {
    const answer = await send(
      '/api/auth/refresh',
      {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ refreshToken }),
      },
      RENEWAL_TIMEOUT,
    );
    if (answer.status === 429 || answer.status >= 500) throw new Error(REFRESH_TRANSIENT);
    if (answer.ok) {
      const { data } = ((await readJson(answer)) ?? {}) as { data?: Partial<TokenPair> };
      if (!data?.accessToken || !data.refreshToken) throw new NetworkError();
      if (await storeTokens(data.accessToken, data.refreshToken, session)) return data.accessToken;
      throw new Error(SESSION_EXPIRED);
    }
    // A pair can be renewed only once. When another tab was faster, take its new pair.
    const byOtherTab = await newerThan(refused);
    if (byOtherTab && session === currentSession()) return byOtherTab;
  }
  await clearTokens(session);
  reportSessionOver(session);
  throw new Error(SESSION_EXPIRED);
}

let running: { session: number; token: Promise<string> } | null = null;

/** Requests that are refused together share one renewal. */
export function renewedToken(session: number, refused: string): Promise<string> {
  if (running?.session === session) return running.token;
  const mine = { session, token: oneTabAtATime('session', () => renew(session, refused)) };
  running = mine;
  const done = () => {
    if (running === mine) running = null;
  };
  mine.token.then(done, done);
  return mine.token;
}
