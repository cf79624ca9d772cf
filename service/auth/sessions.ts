import { randomBytes } from 'node:crypto';

import type { Account } from '../members/members';
import type { Store } from '../store';
import type { Session } from './auth';

const newToken = () => randomBytes(32).toString('base64url');

function newAccessToken(session: Session): string {
  const token = newToken();
  const seconds = Number(process.env.ACCESS_TOKEN_SECONDS) || 15 * 60;
  session.accessTokens.set(token, Date.now() + seconds * 1000);
  return token;
}

export function openSession(store: Store, account: Account) {
  const session: Session = {
    accountId: account.id,
    refreshToken: newToken(),
    accessTokens: new Map(),
  };
  store.sessions.push(session);
  return { accessToken: newAccessToken(session), refreshToken: session.refreshToken };
}

/** A new pair for the session of a refresh token, which serves only once. */
export function renewSession(store: Store, refreshToken: string) {
  const session = store.sessions.find((each) => each.refreshToken === refreshToken);
  if (!session) return null;
  session.refreshToken = newToken();
  return { accessToken: newAccessToken(session), refreshToken: session.refreshToken };
}

export function endSessions(store: Store, isOver: (session: Session) => boolean): void {
  store.sessions.filter(isOver).forEach((session) => store.channel.close(session));
  store.sessions = store.sessions.filter((session) => !isOver(session));
}

/** The session an access token belongs to, also when the token itself has run out. */
export const sessionOf = (store: Store, accessToken: string) =>
  store.sessions.find((session) => session.accessTokens.has(accessToken));

export const isFresh = (session: Session, accessToken: string) =>
  (session.accessTokens.get(accessToken) ?? 0) > Date.now();
