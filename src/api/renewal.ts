import { REFRESH_TRANSIENT, SESSION_EXPIRED } from './errors';
import { clearTokens, getRefreshToken, storeTokens } from './session';
import { API_BASE, send } from './transport';

const RENEWAL_TIMEOUT = 10000;

interface TokenPair {
  accessToken: string;
  refreshToken: string;
}

/** Asks for a new pair and gives the new access token; every failure but overload ends the session. */
async function renew(session: number): Promise<string> {
  let transient = false;
  try {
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
    await clearTokens(session).catch(() => undefined);
    throw new Error(SESSION_EXPIRED);
  }
}

let running: { session: number; token: Promise<string> } | null = null;

/** The renewed access token of a session. Requests that meet a 401 together share one renewal. */
export function renewedToken(session: number): Promise<string> {
  if (running?.session === session) return running.token;
  const mine = { session, token: renew(session) };
  running = mine;
  const done = () => {
    if (running === mine) running = null;
  };
  mine.token.then(done, done);
  return mine.token;
}
