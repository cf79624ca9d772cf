import { oneTabAtATime } from '../../platform/device/otherTabs';
import { NetworkError, REFRESH_TRANSIENT, SESSION_EXPIRED } from './errors';
import { clearTokens, currentSession, getRefreshToken, getToken, storeTokens } from './session';
import { readJson, send } from './transport';

const RENEWAL_TIMEOUT = 10000;

interface TokenPair {
  accessToken: string;
  refreshToken: string;
}

/** The stored access token, when it is another than the refused one. */
async function newerThan(refused: string): Promise<string | null> {
  const stored = await getToken();
  return stored === refused ? null : stored;
}

/**
 * Asks for a new pair and gives the new access token. Only a refusal ends the session: after a lost
 * or unreadable answer the tokens stay, and the renewal is tried again with the next request.
 */
async function renew(session: number, refused: string): Promise<string> {
  // Renewed since the request left, perhaps by another tab of the browser.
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
    // A pair can be renewed once: where another tab was faster, its new one is good for both.
    const byOtherTab = await newerThan(refused);
    if (byOtherTab && session === currentSession()) return byOtherTab;
  }
  await clearTokens(session);
  throw new Error(SESSION_EXPIRED);
}

let running: { session: number; token: Promise<string> } | null = null;

/**
 * The access token that takes the place of a refused one. Requests that meet a 401 together share
 * one renewal.
 */
export function renewedToken(session: number, refused: string): Promise<string> {
  if (running?.session === session) return running.token;
  const mine = { session, token: oneTabAtATime(() => renew(session, refused)) };
  running = mine;
  const done = () => {
    if (running === mine) running = null;
  };
  mine.token.then(done, done);
  return mine.token;
}
