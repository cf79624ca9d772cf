import { Hono } from 'hono';

import type { ConversationSummary } from '../../src/api/messages';
import { ok } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';

export const messages = new Hono<MemberEnv>();
messages.use(membersOnly);

/** One row for each member written with, the latest conversation first. */
messages.get('/', (c) => {
  const { store, member } = c.var;
  const conversations = store.accounts.flatMap((other) => {
    const exchanged = store.messages
      .filter(
        ({ senderId, receiverId }) =>
          (senderId === member.id && receiverId === other.id) ||
          (senderId === other.id && receiverId === member.id),
      )
      .sort((a, b) => a.created_at.localeCompare(b.created_at));
    const last = exchanged.at(-1);
    if (!last) return [];
    return {
      user_uuid: other.uuid,
      user_name: other.name,
      user_avatar_url: other.avatar_url ?? null,
      last_message: last.content,
      last_at: last.created_at,
      unread: exchanged.filter((row) => row.senderId === other.id && !row.is_read).length,
    };
  });
  conversations.sort((a, b) => b.last_at.localeCompare(a.last_at));
  return ok<ConversationSummary[]>(c, conversations);
});
