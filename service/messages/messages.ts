import { Hono } from 'hono';

import type { ConversationSummary } from '../../src/api/messages';
import { daysAgo, uuidOf } from '../demoValues';
import { ok } from '../http';
import { type MemberEnv, membersOnly } from '../signedIn';
import type { Subject } from '../store';

interface Message {
  uuid: string;
  senderId: number;
  receiverId: number;
  content: string;
  is_read: boolean;
  created_at: string;
}

const routes = new Hono<MemberEnv>();
routes.use(membersOnly);

/** One row for each member written with, the latest conversation first. */
routes.get('/', (c) => {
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

const TALK: [senderId: number, receiverId: number, minutesAgo: number, content: string][] = [
  [1, 2, 3000, 'Bonjour Tahina, « Candide » est toujours chez toi ?'],
  [2, 1, 2980, 'Oui ! Je le finis ce soir, il est à toi ensuite.'],
  [1, 2, 2975, 'Merci beaucoup.'],
  [2, 1, 25, "J'ai aussi retrouvé les poèmes de Rabearivelo dont je te parlais."],
  [2, 1, 12, 'Tu passes samedi ?'],
  [3, 2, 600, 'Le relais est fermé lundi, pense à venir avant.'],
];

const seedMessages = (): Message[] =>
  TALK.map(([senderId, receiverId, minutesAgo, content], index) => ({
    uuid: uuidOf('d', index + 1),
    senderId,
    receiverId,
    content,
    is_read: minutesAgo > 60,
    created_at: daysAgo(minutesAgo / 24 / 60),
  }));

export const messages: Subject<{ messages: Message[] }> = {
  seed: () => ({ messages: seedMessages() }),
  routes: [['/api/messages', routes]],
};
