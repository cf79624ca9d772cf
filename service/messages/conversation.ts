import { randomUUID } from 'node:crypto';
import { type Context, Hono } from 'hono';

import { mayWriteTo } from '../friends/mayWriteTo';
import { ok, pageOf, readBody, readTexts, refuse, rowInPath, textOrNull } from '../http';
import type { Account } from '../members/members';
import { markSettled, notify } from '../notifications/notify';
import { type MemberEnv, membersOnly } from '../signedIn';
import { type Store, newId } from '../store';
import { receiveFile } from '../uploads/uploads';
import { exchanged, messageRecord, showLive } from './messageRecords';
import type { StoredMessage } from './messages';

const MOST_LETTERS = 1000;

export const attachments = new Hono<MemberEnv>();
attachments.post('/attachments', membersOnly, async (c) =>
  ok(c, { url: await receiveFile(c, 'file', 5) }),
);

export const conversation = new Hono<MemberEnv>();
conversation.use(membersOnly);

const peerOf = (c: Context<MemberEnv>): Account =>
  rowInPath(c, c.var.store.accounts, 'peer', 'Utilisateur introuvable.');

/** Marks the notifications too, or the bell would go on counting what the member has read. */
function markRead(store: Store, member: Account, peer: Account): void {
  store.messages
    .filter(({ senderId, receiverId }) => senderId === peer.id && receiverId === member.id)
    .forEach((row) => (row.is_read = true));
  markSettled(store, /^message$/, [peer.uuid], member.id);
}

/** The newest messages are page 1; each page begins with its oldest one. */
conversation.get('/:peer', (c) => {
  const { store, member } = c.var;
  const peer = peerOf(c);
  markRead(store, member, peer);
  const { rows, pagination } = pageOf(c, exchanged(store, member, peer).toReversed());
  const page = rows.toReversed().map((row) => messageRecord(store, row, member));
  return ok(c, page, { pagination });
});

conversation.post('/:peer', async (c) => {
  const { store, member } = c.var;
  const peer = peerOf(c);
  const { content, replyToUuid, attachment_url: attachment } = await readBody(c);
  const text = textOrNull(content);
  const picture = textOrNull(attachment);
  if (!mayWriteTo(store, member, peer)) {
    return refuse(c, 409, `Vous devez être ami avec ${peer.name} pour envoyer des messages.`, {
      code: 'NOT_FRIENDS',
    });
  }
  if (!text && !picture) return refuse(c, 400, 'Écrivez votre message.');
  if (text && text.length > MOST_LETTERS)
    return refuse(c, 400, `${MOST_LETTERS} caractères au plus.`);
  if (picture && !store.uploads.has(picture.replace('/uploads/', ''))) {
    return refuse(c, 400, "Cette image n'est plus là. Envoyez-la de nouveau.");
  }
  const quoted = exchanged(store, member, peer).find(({ uuid }) => uuid === replyToUuid);
  const message: StoredMessage = {
    id: newId(store),
    uuid: randomUUID(),
    senderId: member.id,
    receiverId: peer.id,
    content: text ?? '',
    replyToUuid: quoted?.uuid ?? null,
    attachment_url: picture,
    is_read: false,
    created_at: new Date().toISOString(),
    reactions: [],
  };
  store.messages.push(message);
  showLive(store, message);
  notify(store, peer, {
    type: 'message',
    title: `Message de ${member.name}`,
    body: text ?? 'Photo',
    data: { senderUuid: member.uuid },
  });
  return ok(c, messageRecord(store, message, member));
});

async function react(c: Context<MemberEnv>, isGiven: boolean) {
  const { store, member } = c.var;
  const message = store.messages.find(({ uuid }) => uuid === c.req.param('message'));
  const isTheirs = message && [message.senderId, message.receiverId].includes(member.id);
  if (!isTheirs) return refuse(c, 404, 'Message introuvable.');
  const { emoji } = await readTexts(c, 'emoji');
  if (!emoji || emoji.length > 8) return refuse(c, 400, 'Réaction inconnue.');
  message.reactions = message.reactions.filter(
    (row) => row.memberId !== member.id || row.emoji !== emoji,
  );
  if (isGiven) message.reactions.push({ memberId: member.id, emoji });
  showLive(store, message);
  return ok(c);
}

conversation.post('/:message/react', (c) => react(c, true));
conversation.delete('/:message/react', (c) => react(c, false));
