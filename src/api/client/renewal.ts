import { oneTabAtATime } from '../../platform/device/otherTabs';
import { currentSession } from '../../platform/device/signedIn';
import type { ApiResponse } from './api';
import { within } from './attempt';
import { NetworkError, REFRESH_TRANSIENT, SESSION_EXPIRED } from './errors';
import { parseJson } from './parseJson';
import { clearTokens, getRefreshToken, getToken, reportSessionOver, storeTokens } from './session';
import { readText, send } from './transport';

const RENEWAL_TIMEOUT_MS = 10000;

interface TokenPair {
  accessToken: string;
  refreshToken: string;
}

async function newerThan(refused: string): Promise<string | null> {
  const stored = await getToken();
  return stored === refused ? null : stored;
}

/** After a pause of this length, the access token may have run out. */
const LONGEST_TRUST_MS = 5 * 60_000;
const LONGEST_TURN_MS = 5000;

/** When the service last took an access token since the app started. */
let takenAt = Infinity;
let first: Promise<void> | null = null;

/** Waits until it is known whether the access token is still good. */
export async function firstAnswer(): Promise<void> {
  if (first) await within(LONGEST_TURN_MS, () => first!);
}

/**
 * After a pause, one request finds out whether the access token is still good, and has it renewed. The others
 * wait for its answer, or each of them would be sent twice.
 */
export async function inTurn<Outcome>(ask: () => Promise<Outcome>): Promise<Outcome> {
  const isFirst = !first && Date.now() - takenAt > LONGEST_TRUST_MS;
  if (!isFirst) await firstAnswer();
  const asked = ask();
  if (isFirst) {
    const end = () => {
      first = null;
    };
    first = asked.then(end, end);
  }
  const outcome = await asked;
  takenAt = Date.now();
  return outcome;
}

/**
 * Only a refusal ends the session. After a lost or unreadable answer the tokens stay, and the next request
 * tries again.
 */
async function renew(session: number, refused: string): Promise<string> {
  // Another request, or another tab of the browser, may have renewed it meanwhile.
  const known = await newerThan(refused);
  if (session !== currentSession()) throw new Error(SESSION_EXPIRED);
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
      RENEWAL_TIMEOUT_MS,
    );
    if (answer.status === 429 || answer.status >= 500) throw new Error(REFRESH_TRANSIENT);
    const text = await readText(answer);
    const body = parseJson(text) as ApiResponse<Partial<TokenPair>> | undefined;
    // A gateway may answer with a page of its own: only JSON, or a 401 without such a page, is a refusal.
    const isRefused = answer.status === 401 && !text.trimStart().startsWith('<');
    if (typeof body?.success !== 'boolean' && !isRefused) throw new NetworkError();
    if (answer.ok) {
      const data = body?.data;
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
