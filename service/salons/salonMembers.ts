import { type Context, Hono } from 'hono';

import { ok, readTexts, refuse, stop } from '../http';
import { accountById, accountByUuid } from '../members/accounts';
import type { Account } from '../members/members';
import { dropNotifications, markSettled, notify } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { isClosedTo, moderatedSalon, salonOf } from './salonAccess';
import type { StoredSalon } from './salons';

export const salonMembers = new Hono<MemberEnv>();
salonMembers.use(membersOnly);

const roomOf = ({ uuid, name }: StoredSalon) => ({ roomUuid: uuid, roomName: name });

function endInvitation(store: Store, { invitations, uuid }: StoredSalon, { id }: Account) {
  invitations.delete(id);
  markSettled(store, /^corvane_invite$/, [uuid], id);
}

function letIn(store: Store, salon: StoredSalon, member: Account) {
  salon.roles.set(member.id, 'member');
  salon.excluded.delete(member.id);
  endInvitation(store, salon, member);
  markSettled(store, /^corvane_join_request$/, [salon.uuid, member.uuid]);
}

salonMembers.post('/:salon/join', (c) => {
  const { store, member } = c.var;
  const salon = salonOf(c);
  if (salon.roles.has(member.id)) return refuse(c, 409, 'Vous êtes déjà membre de ce salon.');
  if (!isClosedTo(salon, member) || salon.invitations.get(member.id) === 'pending') {
    letIn(store, salon, member);
    return ok(c, undefined, { message: 'Vous avez rejoint le salon.' });
  }
  const creator = accountById(store, salon.creatorId);
  if (creator?.status !== 'active') {
    return refuse(c, 409, 'Le créateur de ce salon est absent : personne ne peut vous répondre.');
  }
  // The service does not hear of refusals. A member who was refused may ask again: the creator is told anew.
  dropNotifications(
    store,
    ({ corvaneUuid, requesterUuid }) => corvaneUuid === salon.uuid && requesterUuid === member.uuid,
  );
  notify(store, creator, {
    type: 'corvane_join_request',
    title: 'Demande à rejoindre',
    body: `${member.name} aimerait rejoindre « ${salon.name} ».`,
    data: {
      corvaneUuid: salon.uuid,
      ...roomOf(salon),
      requesterUuid: member.uuid,
      requesterName: member.name,
    },
  });
  return refuse(c, 409, 'Votre demande a été envoyée au créateur du salon.', {
    code: 'JOIN_REQUEST_SENT',
  });
});

salonMembers.post('/:salon/invitation/respond', async (c) => {
  const { store, member } = c.var;
  const salon = salonOf(c);
  const { action } = await readTexts(c, 'action');
  if (action !== 'accept' && action !== 'decline') return refuse(c, 400, 'Réponse inconnue.');
  if (salon.invitations.get(member.id) !== 'pending') {
    return refuse(c, 409, "Cette invitation n'est plus en attente.");
  }
  if (action === 'decline') endInvitation(store, salon, member);
  else letIn(store, salon, member);
  return ok(c);
});

function otherMember(c: Context<MemberEnv>, uuid: string): Account {
  const account = accountByUuid(c.var.store, uuid);
  return account?.status === 'active' ? account : stop(c, 404, 'Utilisateur introuvable.');
}

/** Invites a member, or lets in one who has asked. */
salonMembers.post('/:salon/invite', async (c) => {
  const { store, member } = c.var;
  const salon = moderatedSalon(c);
  const { userUuid, action } = await readTexts(c, 'userUuid', 'action');
  const guest = otherMember(c, userUuid);
  if (salon.roles.has(guest.id)) return refuse(c, 409, 'Ce membre est déjà dans le salon.');
  if (action === 'approve_join') {
    letIn(store, salon, guest);
    notify(store, guest, {
      type: 'corvane_join_approved',
      title: 'Demande acceptée',
      body: `Vous êtes maintenant membre du salon « ${salon.name} ».`,
      data: roomOf(salon),
    });
    return ok(c);
  }
  if (salon.invitations.get(guest.id) === 'pending') {
    return refuse(c, 409, 'Ce membre est déjà invité.');
  }
  salon.invitations.set(guest.id, 'pending');
  notify(store, guest, {
    type: 'corvane_invite',
    title: 'Invitation',
    body: `${member.name} vous invite dans « ${salon.name} ».`,
    data: roomOf(salon),
  });
  return ok(c);
});

salonMembers.post('/:salon/moderators', async (c) => {
  const salon = moderatedSalon(c);
  const { userUuid, action } = await readTexts(c, 'userUuid', 'action');
  const other = otherMember(c, userUuid);
  const { id } = other;
  if (action !== 'promote' && action !== 'demote') return refuse(c, 400, 'Action inconnue.');
  if (!salon.roles.has(id)) return refuse(c, 409, "Ce membre n'est plus dans le salon.");
  if (id === salon.creatorId) return refuse(c, 409, 'Le créateur du salon garde son rôle.');
  if (action === 'promote' && salon.roles.get(id) !== 'moderator') {
    notify(c.var.store, other, {
      type: 'corvane',
      title: salon.name,
      body: 'Vous êtes maintenant modérateur de ce salon.',
      data: { corvaneUuid: salon.uuid },
    });
  }
  salon.roles.set(id, action === 'promote' ? 'moderator' : 'member');
  return ok(c);
});

/** Also takes back the notifications that quote the salon's messages. */
function letOut(store: Store, salon: StoredSalon, { id }: Account) {
  salon.roles.delete(id);
  dropNotifications(
    store,
    ({ corvaneUuid, messageUuid }, accountId) =>
      accountId === id && corvaneUuid === salon.uuid && !!messageUuid,
  );
}

salonMembers.delete('/:salon/members/:member', (c) => {
  const { store } = c.var;
  const salon = moderatedSalon(c);
  const excluded = otherMember(c, c.req.param('member'));
  if (excluded.id === salon.creatorId) {
    return refuse(c, 409, 'Le créateur du salon ne peut pas en être exclu.');
  }
  letOut(store, salon, excluded);
  salon.invitations.delete(excluded.id);
  salon.excluded.add(excluded.id);
  store.channel.emitTo(excluded.uuid, 'salon:force_leave', { salonUuid: salon.uuid });
  return ok(c);
});

/** Also succeeds for readers of a public salon who never joined it. */
salonMembers.delete('/:salon/leave', (c) => {
  const salon = salonOf(c);
  if (salon.creatorId === c.var.member.id) {
    return refuse(c, 409, 'Le créateur ne peut pas quitter son salon.');
  }
  letOut(c.var.store, salon, c.var.member);
  return ok(c);
});
