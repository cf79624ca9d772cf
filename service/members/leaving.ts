import { type Context, Hono } from 'hono';

import { isPassword } from '../auth/passwords';
import { endSessions } from '../auth/sessions';
import { copiesAt, isAsked, isHandedOver, keptCopies } from '../books/catalogue';
import { giveUpRequest } from '../borrows/endRequest';
import { statusBetween } from '../friends/friendship';
import { ok, readTexts, refuse } from '../http';
import { notify } from '../notifications/notify';
import { relieve } from '../relayPoints/relieve';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import type { Account } from './members';

type C = Context<MemberEnv>;

function refusalOf({ var: { store, member } }: C, password: string): string | null {
  if (!isPassword(password, store.passwords.get(member.id))) return 'Mot de passe incorrect.';
  const borrowed = store.loans.filter(
    (loan) => loan.borrowerId === member.id && isHandedOver(loan),
  ).length;
  if (borrowed > 0) return `Rendez d'abord vos livres empruntés (${borrowed} en cours).`;
  // A relay point at the member's home closes with the account.
  const homes = store.relayPoints
    .filter(({ member_id, type }) => member_id === member.id && type === 'member')
    .map(({ id }) => ({ type: 'depot' as const, id }));
  const copies = keptCopies(store);
  const held = [{ type: 'member' as const, id: member.id }, ...homes].flatMap((place) =>
    copiesAt(copies, place),
  ).length;
  return held > 0
    ? `Remettez d'abord les livres que vous détenez (${held}). Pour savoir comment, écrivez-nous depuis « Aide & FAQ ».`
    : null;
}

function dropRequests(store: Store, { id }: Account): void {
  for (const request of store.loans.filter((loan) => loan.borrowerId === id && isAsked(loan))) {
    const copy = store.copies.find((each) => each.id === request.copyId);
    if (copy) giveUpRequest(store, request, copy);
  }
  store.reservations
    .filter(({ memberId, status }) => memberId === id && ['waiting', 'confirmed'].includes(status))
    .forEach((row) => (row.status = 'cancelled'));
}

function dropFiles(store: Store, addresses: (string | null | undefined)[]): void {
  const isShown = (address: string) =>
    store.accounts.some((each) => [each.avatar_url, each.residence_doc_url].includes(address));
  for (const address of addresses) {
    if (address && !isShown(address)) store.uploads.delete(address.replace('/uploads/', ''));
  }
}

/** The row stays, since reviews and loans refer to it. */
function forget(store: Store, account: Account): void {
  const { id, uuid, name, avatar_url, cover_url, residence_doc_url } = account;
  // Others' notifications that name the member go too, such as those of messages.
  store.notifications = store.notifications.filter(
    ({ accountId, data }) => accountId !== id && !JSON.stringify(data).includes(uuid),
  );
  store.accounts
    .filter((other) => statusBetween(store, account, other) === 'accepted')
    .forEach((friend) =>
      notify(store, friend, {
        type: 'friend_left',
        title: 'Un ami est parti',
        body: `${name} a supprimé son compte.`,
      }),
    );
  relieve(store, account);
  Object.assign(account, {
    realName: 'Compte supprimé',
    status: 'disabled',
    role: 'user',
    is_contributor: false,
    phone: '',
  });
  const personal = [
    ...['pseudo', 'email', 'avatar_url', 'cover_url', 'bio', 'facebook_profile', 'city', 'address'],
    ...['latitude', 'longitude', 'preferred_genres', 'residence_doc_url'],
  ];
  Object.assign(account, Object.fromEntries(personal.map((name) => [name, null])));
  store.passwords.delete(id);
  store.preferences.delete(id);
  store.friendships = store.friendships.filter(
    ({ requesterId, receiverId }) => requesterId !== id && receiverId !== id,
  );
  const written = [
    ...store.messages.filter(({ senderId, receiverId }) => [senderId, receiverId].includes(id)),
    ...store.salonMessages.filter(({ memberId }) => memberId === id),
  ];
  const pictures = written.map((message) => message.attachment_url);
  dropFiles(store, [avatar_url, cover_url, residence_doc_url, ...pictures]);
  const isKept = (message: object) => !written.some((each) => each === message);
  store.messages = store.messages.filter(isKept);
  store.salonMessages = store.salonMessages.filter(isKept);
}

export const leaving = new Hono<MemberEnv>();
leaving.use(membersOnly);

leaving.post('/disable', async (c) => {
  const { store, member } = c.var;
  const { password, reason } = await readTexts(c, 'password', 'reason');
  const refusal = refusalOf(c, password);
  if (refusal) return refuse(c, 409, refusal);
  dropRequests(store, member);
  Object.assign(member, { status: 'disabled', disabled_reason: reason || null });
  endSessions(store, ({ accountId }) => accountId === member.id);
  return ok(c, undefined, { message: 'Compte désactivé.' });
});

leaving.delete('/', async (c) => {
  const { store, member } = c.var;
  const refusal = refusalOf(c, (await readTexts(c, 'password')).password);
  if (refusal) return refuse(c, 409, refusal);
  dropRequests(store, member);
  forget(store, member);
  endSessions(store, ({ accountId }) => accountId === member.id);
  return ok(c, undefined, { message: 'Compte supprimé.' });
});
