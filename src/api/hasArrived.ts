import { messages } from './messages';
import { madeByService, type OfflineQueueEntry } from './offlineStore';
import { salons } from './salons';
import { serviceTime } from './transport';
import { parseJson } from '../utils/parseJson';

/** A text has left this long before it was kept, at most. */
const BEFORE = 60_000;

const DIRECT = /^\/api\/messages\/([^/]+)$/;
const IN_SALON = /^\/api\/corvane\/([^/]+)\/messages$/;
const NEWEST = 30;

/**
 * Whether a kept text stands in its conversation already: its answer was lost, not the text, and
 * sent again it would stand there twice. Other requests count only once.
 */
export async function hasArrived(entry: OfflineQueueEntry): Promise<boolean> {
  const { path, options, queuedAt, memberUuid } = entry;
  const [, peer] = DIRECT.exec(path) ?? [];
  const [, salon] = IN_SALON.exec(path) ?? [];
  if (!peer && !salon) return false;
  const { content } = (parseJson(options.body ?? '') ?? {}) as { content?: string };
  const isSince = (at?: string | null) => Date.parse(at ?? '') > serviceTime(queuedAt) - BEFORE;
  /** Each message stands for one text. */
  const isIt = (author: string, text: string, at: string, uuid: string) => {
    if (author !== memberUuid || text !== content || !isSince(at) || madeByService.has(uuid)) return false;
    madeByService.add(uuid);
    return true;
  };

  if (salon) {
    const { data = [] } = await salons.messages(salon, { limit: 2 * NEWEST });
    return data.some((each) => isIt(each.author_uuid, each.content, each.created_at, each.uuid));
  }
  if (!peer) return false;
  // Reading a conversation marks it as read: only where something has been written since.
  const { data: conversations = [] } = await messages.conversations();
  const known = conversations.find(({ user_uuid: uuid }) => uuid === peer);
  if (!known || !isSince(known.last_at)) return false;
  const { data = [] } = await messages.list(peer, 1, NEWEST);
  return data.some((each) => isIt(each.sender_uuid, each.content, each.created_at, each.uuid));
}
