import { Hono } from 'hono';

import type { User } from '../../src/api/auth';
import type { HolderCandidate } from '../../src/api/copies';
import type { FoundMember } from '../../src/api/relayPoints';
import { looksLikeEmail } from '../../src/utils/looksLikeEmail';
import type { Session } from '../auth/auth';
import { sessionOf } from '../auth/sessions';
import { copyRecord } from '../books/bookRecords';
import { copiesAt, keptCopies } from '../books/catalogue';
import { folded, wordsOf } from '../folded';
import { type Env, isOn, ok, pageOf, readBody, readTexts, refuse, rowInPath } from '../http';
import { preferencesOf } from '../preferences/preferencesOf';
import { adminsOnly, membersOnly, signedIn, staffOnly, tokenIn } from '../signedIn';
import type { Store, Subject } from '../store';
import { accountByUuid } from './accounts';
import { leaving } from './leaving';
import { ownProfile } from './ownProfile';
import { seedAccounts } from './seedAccounts';

/** Fields that are not stored but computed when a member's record is sent: see `ownRecord`. */
type Counters =
  | 'relay_depot_name'
  | 'books_count'
  | 'friends_count'
  | 'review_count'
  | 'total_borrows'
  | 'active_borrows'
  | 'badges_count'
  | 'total_xp'
  | 'rating'
  | 'borrow_duration_default'
  | 'borrow_duration_min'
  | 'borrow_duration_max'
  | 'corvane_messages'
  | 'privacy_profile_visibility'
  | 'privacy_show_email'
  | 'privacy_show_phone';

export type Account = Omit<User, Counters> & {
  realName: string;
  created_at: string;
  relay_hours?: string | null;
  /** 1 once an administrator has accepted the document, 0 once refused. */
  residence_doc_verified?: 0 | 1 | null;
};

const routes = new Hono<Env>();

routes.get('/users/stats', (c) => {
  const { accounts, copies, loans } = c.var.store;
  return ok(c, {
    members_count: accounts.filter(({ status }) => status === 'active').length,
    books_count: copies.filter((copy) => !copy.withdrawal_status).length,
    exchanges_count: loans.filter((loan) => loan.status === 'returned').length,
  });
});

/** The request names the address to verify, which may be a corrected one. */
routes.post('/users/me/verify-email', membersOnly, async (c) => {
  const { store, member } = c.var;
  const email = (await readTexts(c, 'email')).email.trim().toLowerCase();
  if (!looksLikeEmail(email)) return refuse(c, 400, 'Adresse email invalide.');
  const isTaken = store.accounts.some(
    (each) => each !== member && each.email?.toLowerCase() === email,
  );
  if (isTaken) return refuse(c, 409, 'Cet email est déjà utilisé par un autre membre.');
  Object.assign(member, { email, email_verified_at: new Date().toISOString() });
  return ok(c, undefined, { message: 'Adresse email vérifiée.' });
});

const forgetPhone = (sessions: Session[], token: string) =>
  sessions
    .filter(({ pushToken }) => pushToken === token)
    .forEach((session) => delete session.pushToken);

routes.post('/users/me/push-token', signedIn, async (c) => {
  const { token } = await readTexts(c, 'token');
  if (!token) return refuse(c, 400, 'Jeton manquant.');
  const { store } = c.var;
  // A phone belongs to one member at a time. The former member's sign-out may never have arrived.
  forgetPhone(store.sessions, token);
  const session = sessionOf(store, tokenIn(c.req.header('authorization')));
  if (session) session.pushToken = token;
  return ok(c);
});

routes.delete('/users/me/push-token', signedIn, async (c) => {
  const { token } = await readTexts(c, 'token');
  const { store, member } = c.var;
  forgetPhone(
    store.sessions.filter(({ accountId }) => accountId === member.id),
    token,
  );
  return ok(c);
});

routes.get('/users/:uuid/books', membersOnly, (c) => {
  const { store } = c.var;
  const holder = rowInPath(c, store.accounts, 'uuid', 'Membre introuvable.');
  const held = copiesAt(keptCopies(store), { type: 'member', id: holder.id });
  return ok(c, held.map(copyRecord));
});

routes.post('/presence/query', signedIn, async (c) => {
  const { store, member } = c.var;
  const { uuids } = await readBody(c);
  const asked = Array.isArray(uuids) ? uuids.slice(0, 200).map(String) : [];
  const online = asked.filter((uuid) => {
    const account = store.channel.isOnline(uuid) && accountByUuid(store, uuid);
    return account && (account === member || preferencesOf(store, account).privacy_show_online);
  });
  return ok(c, { online });
});

/** Searches by name, and by what `contactOf` gives: details that the searching member may know. */
function findMembers(
  store: Store,
  search = '',
  contactOf: (account: Account) => string,
): Account[] {
  const words = wordsOf(search);
  return store.accounts
    .filter(({ status }) => status === 'active')
    .filter((account) => {
      const contact = contactOf(account);
      const known = folded(`${account.name} ${contact} ${contact.replace(/\s/g, '')}`);
      return words.every((word) => known.includes(word));
    })
    .sort((a, b) => a.name.localeCompare(b.name, 'fr'));
}

routes.get('/books/members-search', staffOnly, (c) => {
  const { relayOnly, search } = c.req.query();
  const found = findMembers(c.var.store, search, ({ is_relay_member: isRelay, phone, city }) =>
    isRelay ? `${phone} ${city}` : '',
  ).filter((account) => !isOn(relayOnly) || account.is_relay_member);
  return ok<HolderCandidate[]>(
    c,
    pageOf(c, found).rows.map(({ id, uuid, name, phone, city, is_relay_member }) => ({
      id,
      uuid,
      name,
      ...(is_relay_member && { phone, city }),
      is_relay_member,
    })),
  );
});

routes.get('/users/search', adminsOnly, (c) => {
  const { q, exclude_relay: withoutRelays } = c.req.query();
  const found = findMembers(c.var.store, q, ({ phone, realName }) => `${phone} ${realName}`).filter(
    (account) => !isOn(withoutRelays) || !account.is_relay_member,
  );
  return ok<FoundMember[]>(
    c,
    pageOf(c, found).rows.map(({ uuid, realName: name, phone, email, is_relay_member }) => ({
      uuid,
      name,
      phone,
      email,
      is_relay_member,
    })),
  );
});

export const members: Subject<{ accounts: Account[] }> = {
  seed: () => ({ accounts: seedAccounts() }),
  routes: [
    ['/api', routes],
    ['/api/users/me', ownProfile],
    ['/api/users/me', leaving],
  ],
};
