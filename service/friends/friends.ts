import { Hono } from 'hono';

import type { FriendshipStatus } from '../../src/api/friends';
import { isHandedOver, isOpen } from '../books/catalogue';
import { daysAgo } from '../demoValues';
import { ok, okPage, refuse } from '../http';
import { lendersTo } from '../lending/lendersAt';
import { accountById, accountByUuid } from '../members/accounts';
import type { Account } from '../members/members';
import { notify } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store, Subject } from '../store';

interface Friendship {
  requesterId: number;
  receiverId: number;
  status: 'pending' | 'accepted';
  created_at: string;
}

/** Two members have a book to hand over, so they may write to each other without being friends. */
function meetForBook(store: Store, one: Account, other: Account): boolean {
  const places = new Map(store.copies.map(({ id, place }) => [id, place]));
  const readers = new Map(
    store.loans.filter(isHandedOver).map(({ copyId, borrowerId }) => [copyId, borrowerId]),
  );
  const meets = (borrower: Account, holder: Account) =>
    store.loans
      .filter((loan) => isOpen(loan) && loan.borrowerId === borrower.id)
      .some(({ copyId }) => {
        const place = places.get(copyId);
        const isLender = place && lendersTo(store, borrower.id, place).includes(holder);
        return isLender || readers.get(copyId) === holder.id;
      });
  return meets(one, other) || meets(other, one);
}

const friendshipOf = (store: Store, one: Account, other: Account) =>
  store.friendships.find(
    ({ requesterId, receiverId }) =>
      (requesterId === one.id && receiverId === other.id) ||
      (requesterId === other.id && receiverId === one.id),
  );

function statusBetween(
  store: Store,
  member: Account,
  other: Account,
): FriendshipStatus['status'] {
  const friendship = friendshipOf(store, member, other);
  if (!friendship) return 'none';
  if (friendship.status === 'accepted') return 'accepted';
  return friendship.requesterId === member.id ? 'pending_sent' : 'pending_received';
}

const routes = new Hono<MemberEnv>();
routes.use(membersOnly);

routes.get('/', (c) => {
  const { store, member } = c.var;
  const friends = store.friendships
    .filter(({ status, requesterId, receiverId }) =>
      status === 'accepted' && [requesterId, receiverId].includes(member.id))
    .flatMap(({ requesterId, receiverId }) =>
      accountById(store, requesterId === member.id ? receiverId : requesterId) ?? [])
    .map(({ id, uuid, name, avatar_url, city }) => ({ id, uuid, name, avatar_url, city }))
    .sort((a, b) => a.name.localeCompare(b.name, 'fr'));
  return c.req.query('page') ? okPage(c, friends) : ok(c, friends);
});

routes.get('/status/:uuid', (c) => {
  const { store, member } = c.var;
  const other = accountByUuid(store, c.req.param('uuid'));
  if (!other) return refuse(c, 404, 'Utilisateur introuvable.');
  const status = statusBetween(store, member, other);
  const messagingAllowed = status === 'accepted' || meetForBook(store, member, other);
  return ok<FriendshipStatus>(c, { status, messagingAllowed });
});

routes.post('/:uuid', (c) => {
  const { store, member } = c.var;
  const other = accountByUuid(store, c.req.param('uuid'));
  if (!other || other === member) return refuse(c, 404, 'Utilisateur introuvable.');
  const data = { friendUuid: member.uuid };
  switch (statusBetween(store, member, other)) {
    case 'accepted':
      return refuse(c, 409, 'Vous êtes déjà amis.');
    case 'pending_sent':
      return refuse(c, 409, 'Votre demande est déjà envoyée.');
    case 'pending_received':
      Object.assign(friendshipOf(store, member, other) ?? {}, { status: 'accepted' });
      notify(store, other, {
        type: 'friend_accepted',
        title: "Demande d'ami acceptée",
        body: `${member.name} a accepté votre demande.`,
        data,
      });
      return ok(c, undefined, { message: 'Vous êtes maintenant amis.' });
    default:
      store.friendships.push({
        requesterId: member.id,
        receiverId: other.id,
        status: 'pending',
        created_at: new Date().toISOString(),
      });
      notify(store, other, {
        type: 'friend_request',
        title: "Demande d'ami",
        body: `${member.name} souhaite devenir votre ami.`,
        data,
      });
      return ok(c, undefined, { message: "Demande d'ami envoyée." });
  }
});

const seedFriendships = (): Friendship[] => [
  { requesterId: 1, receiverId: 2, status: 'accepted', created_at: daysAgo(90) },
  { requesterId: 3, receiverId: 2, status: 'accepted', created_at: daysAgo(60) },
  { requesterId: 11, receiverId: 1, status: 'pending', created_at: daysAgo(0.03) },
];

export const friends: Subject<{ friendships: Friendship[] }> = {
  seed: () => ({ friendships: seedFriendships() }),
  routes: [['/api/friends', routes]],
};
