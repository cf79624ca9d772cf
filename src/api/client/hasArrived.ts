import { messages } from '../messages';
import { salons } from '../salons';
import { madeByService, type OfflineQueueEntry } from './offlineStore';
import { parseJson } from './parseJson';
import { serviceTime } from './transport';

/** The service writes its times in whole seconds. */
const ROUNDING = 2000;
/** A request that the phone no longer waits for can still arrive a little later. */
const LATEST_ARRIVAL = 10_000;

const DIRECT = /^\/api\/messages\/([^/]+)$/;
const IN_SALON = /^\/api\/corvane\/([^/]+)\/messages$/;
const NEWEST = 30;

/** A text that a member wrote to another one or in a salon. */
export const isText = ({ path }: Pick<OfflineQueueEntry, 'path'>) =>
  DIRECT.test(path) || IN_SALON.test(path);

/**
 * Whether a kept text stands in its conversation already: its answer was lost, not the text, and sent again
 * it would stand there twice. It came into being while its request was under way: the same words written
 * before, or later from another phone, are another message. Other requests count only once.
 */
export async function hasArrived(entry: OfflineQueueEntry): Promise<boolean> {
  const { path, options, queuedAt, sentAt = serviceTime(queuedAt), memberUuid } = entry;
  const [, peer] = DIRECT.exec(path) ?? [];
  const [, salon] = IN_SALON.exec(path) ?? [];
  const { content } = (parseJson(options.body ?? '') ?? {}) as { content?: string };
  const isSince = (at?: string | null) => Date.parse(at ?? '') >= sentAt - ROUNDING;
  const isDuring = (at: string) => isSince(at) && Date.parse(at) <= serviceTime(queuedAt) + LATEST_ARRIVAL;
  /** Each message stands for one text. */
  const isIt = (author: string, text: string, at: string, uuid: string) => {
    if (author !== memberUuid || text !== content || !isDuring(at) || madeByService.has(uuid)) return false;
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
