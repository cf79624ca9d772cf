import { Hono } from 'hono';

import type { ConversationSummary, MessagingStatus } from '../../src/api/messages';
import { mayWriteTo } from '../friends/mayWriteTo';
import { ok, rowInPath } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import { exchanged } from './messageRecords';

export const conversations = new Hono<MemberEnv>();
conversations.use(membersOnly);

conversations.get('/', (c) => {
  const { store, member } = c.var;
  const rows = store.accounts.flatMap((other) => {
    const all = exchanged(store, member, other);
    const last = all.at(-1);
    if (!last) return [];
    return {
      user_uuid: other.uuid,
      user_name: other.name,
      user_avatar_url: other.avatar_url ?? null,
      last_message: last.content || 'Photo',
      last_at: last.created_at,
      unread: all.filter((row) => row.senderId === other.id && !row.is_read).length,
    };
  });
  rows.sort((a, b) => b.last_at.localeCompare(a.last_at));
  return ok<ConversationSummary[]>(c, rows);
});

conversations.get('/status/:peer', (c) => {
  const { store, member } = c.var;
  const peer = rowInPath(c, store.accounts, 'peer', 'Utilisateur introuvable.');
  const canMessage = mayWriteTo(store, member, peer);
  return ok<MessagingStatus>(c, { canMessage, otherName: peer.name });
});
