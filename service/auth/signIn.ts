/*
 * Answers sign-in, token renewal, sign-out and the request for a member's own record. A login must
 * pass the limit on recent failures before the password is compared; success clears those failures
 * and opens a session. Renewal and sign-out work from the refresh token alone. Failures are kept
 * in the store under the digits of the phone number, visits under the account's id.
 */
import { Hono } from 'hono';

import type { SignIn } from '../../src/api/auth';
import { MINUTE } from '../../src/utils/durations';
import { type Env, ok, readTexts, refuse } from '../http';
import { accountByPhone, ownRecord, phoneDigits } from '../members/accounts';
import type { Account } from '../members/members';
import { SESSION_OVER, blockOf, liftSuspension, signedIn } from '../signedIn';
import type { Store } from '../store';
import { isPassword } from './passwords';
import { endSessions, isHeldWith, openSession, renewSession } from './sessions';

const MOST_FAILURES = 10;
const PAUSE_BETWEEN_VISITS = 30 * MINUTE;

/** Keeps the time of the previous visit in `last_seen`. A visit is over half an hour after its last `/me`. */
function noteVisit(store: Store, account: Account): void {
  const latest = store.visits.get(account.id);
  const now = Date.now();
  // With calls at 10:00, 10:20 and 10:45 the visit goes on, since each call moves `latest`. A call
  // at 11:30 then sets `last_seen` to 10:45. On the first call there is no `latest`, and
  // `last_seen` stays as it was.
  if (latest && now - latest > PAUSE_BETWEEN_VISITS)
    account.last_seen = new Date(latest).toISOString();
  store.visits.set(account.id, now);
}

export const signIn = new Hono<Env>();

signIn.post('/login', async (c) => {
  const { store } = c.var;
  const { phone, password } = await readTexts(c, 'phone', 'password');
  const digits = phoneDigits(phone);
  const failures = (store.failedSignIns.get(digits) ?? []).filter(
    (time) => time > Date.now() - MINUTE,
  );
  // Even the right password is refused here. Refused attempts are not recorded, so the wait ends
  // once the oldest of the ten failures is a minute old.
  if (failures.length >= MOST_FAILURES) {
    return refuse(c, 429, 'Trop de tentatives de connexion. Réessayez dans une minute.');
  }
  const account = accountByPhone(store, phone);
  if (!account || !isPassword(password, store.passwords.get(account.id))) {
    // Storing the filtered list also drops outdated failures. Numbers without an account are
    // counted too and get the same answer.
    store.failedSignIns.set(digits, [...failures, Date.now()]);
    return refuse(c, 401, 'Numéro de téléphone ou mot de passe incorrect.');
  }
  store.failedSignIns.delete(digits);
  // Comes before the status is read below, so that the check sees the account as this call leaves
  // it.
  liftSuspension(account);
  noteVisit(store, account);
  // Accounts blocked for another reason may sign in: the app then shows their status page.
  if (account.status === 'pending_phone') {
    return refuse(c, 403, blockOf(account)?.message ?? '', { status: account.status });
  }
  return ok<SignIn>(c, { ...openSession(c, account), user: ownRecord(store, account) });
});

signIn.post('/refresh', async (c) => {
  const { refreshToken } = await readTexts(c, 'refreshToken');
  const tokens = renewSession(c.var.store, refreshToken);
  return tokens ? ok(c, tokens) : refuse(c, 401, SESSION_OVER);
});

signIn.post('/logout', async (c) => {
  const { refreshToken } = await readTexts(c, 'refreshToken');
  // The result is not looked at: a token that matches no session gets the same answer.
  endSessions(c.var.store, (session) => isHeldWith(session, refreshToken));
  return ok(c);
});

signIn.get('/me', signedIn, (c) => {
  const { store, member } = c.var;
  noteVisit(store, member);
  return ok(c, ownRecord(store, member));
});
