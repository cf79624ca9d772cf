import { oneTabAtATime } from '../platform/otherTabs';
import { REFRESH_TRANSIENT, SESSION_EXPIRED } from './errors';
import { clearTokens, currentSession, getRefreshToken, getToken, storeTokens } from './session';
import { API_BASE, send } from './transport';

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

/** Asks for a new pair and gives the new access token; every failure but overload ends the session. */
async function renew(session: number, refused: string): Promise<string> {
  let transient = false;
  try {
    // Renewed since the request left, perhaps by another tab of the browser.
    const known = await newerThan(refused);
    if (known) return known;
    const refreshToken = await getRefreshToken();
    if (!API_BASE || !refreshToken) throw new Error(SESSION_EXPIRED);
    const answer = await send(
      '/api/auth/refresh',
      {
        method: 'POST',
        headers: { 'Content-Type': 'application/json' },
        body: JSON.stringify({ refreshToken }),
      },
      RENEWAL_TIMEOUT,
    );
    transient = answer.status === 429 || answer.status >= 500;
    if (!answer.ok) throw new Error(SESSION_EXPIRED);
    const { data } = (await answer.json()) as { data?: Partial<TokenPair> };
    if (!data?.accessToken || !data.refreshToken) throw new Error(SESSION_EXPIRED);
    if (!(await storeTokens(data.accessToken, data.refreshToken, session))) {
      throw new Error(SESSION_EXPIRED);
    }
    return data.accessToken;
  } catch {
    if (transient) throw new Error(REFRESH_TRANSIENT);
    // A pair can be renewed once: where another tab was faster, its new one is good for both.
    const known = await newerThan(refused).catch(() => null);
    if (known && session === currentSession()) return known;
    await clearTokens(session).catch(() => undefined);
    throw new Error(SESSION_EXPIRED);
  }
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
