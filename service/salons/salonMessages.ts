import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import type { NotificationData } from '../../src/api/notifications';
import { folded } from '../folded';
import { ok, readBody, readTexts, refuse, rowInPath, stop, textOrNull } from '../http';
import { accountById } from '../members/accounts';
import type { Account } from '../members/members';
import { dropNotifications, notify } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Store } from '../store';
import { receiveFile } from '../uploads/uploads';
import {
  isModerator,
  moderatedSalon,
  readableSalon,
  tellSalon,
  writableSalon,
} from './salonAccess';
import { messageRecord, messagesOf } from './salonRecords';
import type { StoredSalon, StoredSalonMessage } from './salons';

const MOST_LETTERS = 2000;

export const salonMessages = new Hono<MemberEnv>();
salonMessages.use(membersOnly);

const records = (c: Context<MemberEnv>, salon: StoredSalon, rows: StoredSalonMessage[]) =>
  ok(
    c,
    rows.map((row) => messageRecord(c.var.store, salon, row, c.var.member)),
  );

salonMessages.get('/:salon/messages', (c) => {
  const salon = readableSalon(c);
  const limit = Math.min(Number(c.req.query('limit')) || 60, 200);
  return records(c, salon, messagesOf(c.var.store, salon).slice(-limit));
});

salonMessages.get('/:salon/pinned', (c) => {
  const salon = readableSalon(c);
  return records(
    c,
    salon,
    messagesOf(c.var.store, salon).filter(({ isPinned }) => isPinned),
  );
});

salonMessages.get('/:salon/search', (c) => {
  const salon = readableSalon(c);
  const wanted = folded(c.req.query('q') ?? '');
  const found = messagesOf(c.var.store, salon).filter((row) =>
    folded(row.content).includes(wanted),
  );
  return records(c, salon, wanted ? found : []);
});

/** The member's notification of unread messages in a salon. */
const unreadNews = (store: Store, memberId: number, salon: StoredSalon) =>
  store.notifications.find(({ accountId, type, is_read: isRead, data }) => {
    const { corvaneUuid, messageUuid } = data as NotificationData;
    const isNews = accountId === memberId && type === 'corvane' && !isRead;
    return isNews && corvaneUuid === salon.uuid && !!messageUuid;
  });

salonMessages.post('/:salon/read', (c) => {
  const { store, member } = c.var;
  const salon = readableSalon(c);
  salon.readAt.set(member.id, new Date().toISOString());
  // The bell and the tab would go on counting what the member has read.
  const news = unreadNews(store, member.id, salon);
  if (news) news.is_read = true;
  return ok(c);
});

salonMessages.post('/:salon/attachments', async (c) => {
  writableSalon(c, 'pièce jointe');
  return ok(c, { url: await receiveFile(c, 'file', 5) });
});

const quoted = (author: Account, text: string) => `${author.name} : ${text || 'Photo'}`;

/** Each member has one unread notification a salon at most. It says how many members have written. */
function tellMembers(
  store: Store,
  salon: StoredSalon,
  message: StoredSalonMessage,
  author: Account,
) {
  const actor = { uuid: author.uuid, name: author.name, avatar: author.avatar_url ?? null };
  for (const id of salon.roles.keys()) {
    const member = accountById(store, id);
    if (!member || member === author) continue;
    const former = unreadNews(store, id, salon);
    const known = typeof former?.data === 'object' ? (former.data.actors ?? []) : [];
    const actors = [actor, ...known.filter(({ uuid }) => uuid !== author.uuid)];
    store.notifications = store.notifications.filter((row) => row !== former);
    notify(store, member, {
      type: 'corvane',
      title: salon.name,
      body: quoted(author, message.content),
      data: {
        corvaneUuid: salon.uuid,
        messageUuid: message.uuid,
        actors,
        count: actors.length,
      },
    });
  }
}

salonMessages.post('/:salon/messages', async (c) => {
  const { store, member } = c.var;
  const salon = writableSalon(c, 'message');
  const { content, reply_to_uuid: replyTo, attachment_url: attachment } = await readBody(c);
  const text = textOrNull(content) ?? '';
  const picture = textOrNull(attachment);
  if (!text && !picture) return refuse(c, 400, 'Écrivez votre message.');
  if (text.length > MOST_LETTERS) return refuse(c, 400, `${MOST_LETTERS} caractères au plus.`);
  if (picture && !store.uploads.has(picture.replace('/uploads/', ''))) {
    return refuse(c, 400, "Cette image n'est plus là. Envoyez-la de nouveau.");
  }
  const answered = messagesOf(store, salon).find(({ uuid }) => uuid === replyTo);
  const message: StoredSalonMessage = {
    uuid: randomUUID(),
    salonUuid: salon.uuid,
    memberId: member.id,
    content: text,
    attachment_url: picture,
    replyToUuid: answered?.uuid ?? null,
    created_at: new Date().toISOString(),
    reactions: [],
  };
  store.salonMessages.push(message);
  // The same record can go to everybody: only reactions differ by reader, and there are none yet.
  tellSalon(store, salon, 'salon:message', {
    message: messageRecord(store, salon, message, member),
  });
  tellMembers(store, salon, message, member);
  return ok(c, { uuid: message.uuid });
});

const messageOf = (c: Context<MemberEnv>, salon: StoredSalon): StoredSalonMessage =>
  rowInPath(c, messagesOf(c.var.store, salon), 'message', 'Message introuvable.');

function ownMessage(c: Context<MemberEnv>, salon: StoredSalon): StoredSalonMessage {
  const message = messageOf(c, salon);
  if (message.memberId !== c.var.member.id && !isModerator(salon, c.var.member)) {
    stop(c, 409, "Ce message est celui d'un autre membre.");
  }
  return message;
}

salonMessages.patch('/:salon/messages/:message', async (c) => {
  const { store } = c.var;
  const salon = readableSalon(c);
  const message = ownMessage(c, salon);
  const { content } = await readTexts(c, 'content');
  const text = content.trim();
  if (!text || text.length > MOST_LETTERS)
    return refuse(c, 400, 'Le message ne peut pas être vide.');
  const updated_at = new Date().toISOString();
  Object.assign(message, { content: text, isEdited: true, updated_at });
  const author = accountById(store, message.memberId);
  store.notifications
    .filter(({ data }) => (data as NotificationData).messageUuid === message.uuid)
    .forEach((row) => author && (row.body = quoted(author, text)));
  tellSalon(store, salon, 'message_edited', {
    messageUuid: message.uuid,
    content: text,
    attachment_url: message.attachment_url,
    attachment_type: message.attachment_url ? 'image' : null,
    updated_at,
  });
  return ok(c);
});

/** Unread notifications of a deleted message quote the newest other unread message. Without one, they are deleted. */
function takeBack(store: Store, salon: StoredSalon, { uuid }: StoredSalonMessage) {
  for (const row of store.notifications) {
    const data = row.data as NotificationData;
    if (row.is_read || data.messageUuid !== uuid) continue;
    const readAt = salon.readAt.get(row.accountId) ?? '';
    const left = messagesOf(store, salon)
      .filter(({ memberId, created_at: at }) => memberId !== row.accountId && at > readAt)
      .at(-1);
    const author = left && accountById(store, left.memberId);
    if (!author) continue;
    row.body = quoted(author, left.content);
    row.data = { ...data, messageUuid: left.uuid };
  }
  dropNotifications(store, ({ messageUuid }) => messageUuid === uuid);
}

salonMessages.delete('/:salon/messages/:message', (c) => {
  const { store } = c.var;
  const salon = readableSalon(c);
  const message = ownMessage(c, salon);
  store.salonMessages = store.salonMessages.filter((row) => row !== message);
  takeBack(store, salon, message);
  tellSalon(store, salon, 'message_deleted', { messageUuid: message.uuid });
  return ok(c);
});

salonMessages.patch('/:salon/messages/:message/pin', async (c) => {
  const salon = moderatedSalon(c);
  const message = messageOf(c, salon);
  const { pinned } = await readBody(c);
  message.isPinned = pinned === true;
  tellSalon(c.var.store, salon, 'message_pinned', {
    messageUuid: message.uuid,
    isPinned: message.isPinned,
  });
  return ok(c);
});

async function react(c: Context<MemberEnv>, isGiven: boolean) {
  const { store, member } = c.var;
  const salon = readableSalon(c);
  const message = messageOf(c, salon);
  const { emoji } = await readTexts(c, 'emoji');
  if (!emoji || emoji.length > 8) return refuse(c, 400, 'Réaction inconnue.');
  const isOwn = (row: { memberId: number; emoji: string }) =>
    row.memberId === member.id && row.emoji === emoji;
  if (message.reactions.some(isOwn) === isGiven) return ok(c);
  if (isGiven) message.reactions.push({ memberId: member.id, emoji });
  else message.reactions = message.reactions.filter((row) => !isOwn(row));
  tellSalon(store, salon, 'reaction_changed', {
    messageUuid: message.uuid,
    userUuid: member.uuid,
    ...(isGiven ? { emoji } : { previousEmoji: emoji }),
  });
  return ok(c);
}

salonMessages.post('/:salon/messages/:message/react', (c) => react(c, true));
salonMessages.delete('/:salon/messages/:message/react', (c) => react(c, false));
