import type { DirectMessage } from '../../src/api/messages';
import { groupBy } from '../groupBy';
import { accountById } from '../members/accounts';
import type { Account } from '../members/members';
import type { Store } from '../store';
import type { StoredMessage } from './messages';

export const exchanged = (store: Store, one: Account, other: Account): StoredMessage[] =>
  store.messages
    .filter(
      ({ senderId, receiverId }) =>
        (senderId === one.id && receiverId === other.id) ||
        (senderId === other.id && receiverId === one.id),
    )
    .sort((a, b) => a.created_at.localeCompare(b.created_at));

export function messageRecord(
  store: Store,
  message: StoredMessage,
  member: Account,
): DirectMessage {
  const sender = accountById(store, message.senderId);
  const quoted = store.messages.find(({ uuid }) => uuid === message.replyToUuid);
  const quotedAuthor = quoted && accountById(store, quoted.senderId);
  const { id, uuid, content, created_at, is_read, bookTitle, attachment_url } = message;
  return {
    id,
    uuid,
    content,
    created_at,
    is_read,
    sender_uuid: sender?.uuid ?? '',
    sender_id: message.senderId,
    sender_name: sender?.name ?? '',
    reply_to_uuid: quoted?.uuid ?? null,
    reply_to_content: quoted?.content ?? null,
    reply_to_author_uuid: quotedAuthor?.uuid ?? null,
    reply_to_author_name: quotedAuthor?.name ?? null,
    ref_book_title: bookTitle ?? null,
    attachment_url: attachment_url ?? null,
    attachment_type: attachment_url ? 'image' : null,
    reactions: [...groupBy(message.reactions, ({ emoji }) => emoji)].map(([emoji, all]) => ({
      emoji,
      count: all.length,
      user_reacted: all.some(({ memberId }) => memberId === member.id),
    })),
  };
}

export function showLive(store: Store, message: StoredMessage): void {
  const sender = accountById(store, message.senderId);
  const receiver = accountById(store, message.receiverId);
  if (!sender || !receiver) return;
  for (const member of new Set([sender, receiver])) {
    // Suspended members read their messages once they are back.
    if (member.status !== 'active') continue;
    store.channel.emitTo(member.uuid, 'chat:message', {
      fromUserUuid: sender.uuid,
      toUserUuid: receiver.uuid,
      message: messageRecord(store, message, member),
    });
  }
}
