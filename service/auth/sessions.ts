import { randomBytes } from 'node:crypto';
import type { Context } from 'hono';

import { MINUTE } from '../../src/utils/durations';
import { daysAgo } from '../demoValues';
import { type Env, callerOf } from '../http';
import type { Account } from '../members/members';
import type { MemberEnv } from '../signedIn';
import { type Store, newId } from '../store';
import type { Session } from './auth';

const newToken = () => randomBytes(32).toString('base64url');

function newAccessToken(session: Session): string {
  const token = newToken();
  const { refreshToken } = session;
  session.accessTokens.set(token, { endsAt: Date.now() + 15 * MINUTE, refreshToken });
  return token;
}

const LIFETIME_DAYS = 90;

export function openSession(c: Context<Env>, account: Account) {
  const { store } = c.var;
  const session: Session = {
    id: newId(store),
    accountId: account.id,
    userAgent: c.req.header('user-agent') ?? null,
    ip: callerOf(c),
    created_at: new Date().toISOString(),
    expires_at: daysAgo(-LIFETIME_DAYS),
    refreshToken: newToken(),
    formerToken: null,
    accessTokens: new Map(),
  };
  store.sessions.push(session);
  return { accessToken: newAccessToken(session), refreshToken: session.refreshToken };
}

export const isHeldWith = (session: Session, refreshToken?: string) =>
  !!refreshToken && [session.refreshToken, session.formerToken].includes(refreshToken);

/**
 * Gives a new pair of tokens. An old refresh token gets the same new one again until the phone has
 * used the new one. So a lost answer signs nobody out, and a stolen old token is soon worthless.
 */
export function renewSession(store: Store, refreshToken: string) {
  const session = store.sessions.find((each) => isHeldWith(each, refreshToken));
  if (!session) return null;
  if (session.refreshToken === refreshToken) {
    session.formerToken = refreshToken;
    session.refreshToken = newToken();
  }
  return { accessToken: newAccessToken(session), refreshToken: session.refreshToken };
}

export function endSessions(store: Store, isOver: (session: Session) => boolean): void {
  store.sessions.filter(isOver).forEach((session) => store.channel.close(session));
  store.sessions = store.sessions.filter((session) => !isOver(session));
}

/** The session an access token belongs to, also when the token itself has run out. */
export const sessionOf = (store: Store, accessToken: string) =>
  store.sessions.find((session) => session.accessTokens.has(accessToken));

/** The first use of a new pair of tokens ends the old one. */
export function acceptToken(session: Session, accessToken: string): boolean {
  const token = session.accessTokens.get(accessToken);
  if (!token || token.endsAt <= Date.now()) return false;
  if (token.refreshToken === session.refreshToken) session.formerToken = null;
  return true;
}

/** The session of the phone that sends the request, which names it by its refresh token. */
export const namedSession = ({ req, var: { store, member } }: Context<MemberEnv>) =>
  store.sessions.find(
    (session) =>
      session.accountId === member.id && isHeldWith(session, req.header('x-tezi-refresh-token')),
  );

export const seedSessions = (): Session[] => [
  {
    id: 1,
    accountId: 1,
    userAgent:
      'Mozilla/5.0 (Linux; Android 13; Tablet) AppleWebKit/537.36 Chrome/128.0.0.0 Safari/537.36',
    ip: '41.188.12.7',
    created_at: daysAgo(12),
    expires_at: daysAgo(12 - LIFETIME_DAYS),
    refreshToken: newToken(),
    formerToken: null,
    accessTokens: new Map(),
  },
];
