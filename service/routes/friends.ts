import { Hono } from 'hono';

import type { FriendshipStatus } from '../../src/api/friends';
import { ok, refuse } from '../http';
import { meetForBook } from '../lending/meetForBook';
import { type MemberEnv, membersOnly } from '../signedIn';
import { type Store, accountByUuid, notify } from '../store';
import type { Account } from '../tables';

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

export const friends = new Hono<MemberEnv>();
friends.use(membersOnly);

friends.get('/status/:uuid', (c) => {
  const { store, member } = c.var;
  const other = accountByUuid(store, c.req.param('uuid'));
  if (!other) return refuse(c, 404, 'Utilisateur introuvable.');
  const status = statusBetween(store, member, other);
  const messagingAllowed = status === 'accepted' || meetForBook(store, member, other);
  return ok<FriendshipStatus>(c, { status, messagingAllowed });
});

friends.post('/:uuid', (c) => {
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
