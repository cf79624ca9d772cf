import { messages } from '../messages';
import { salons } from '../salons';
import type { ApiResponse } from './api';
import { madeByService, type OfflineQueueEntry } from './offlineStore';
import { parseJson } from './parseJson';
import { answerOrThrow } from './queryClient';
import { isSince } from './transport';

/** Time for a request, a renewal of the session, the same request again, and a late arrival. */
const LONGEST_JOURNEY = 60_000;

const DIRECT = /^\/api\/messages\/([^/]+)$/;
const IN_SALON = /^\/api\/corvane\/([^/]+)\/messages$/;
const NEWEST = 30;

/** A refused look-up must not pass for an empty conversation. */
const answerOf = <Answer extends ApiResponse>(ask: () => Promise<Answer>) =>
  answerOrThrow(ask, 'Envoi refusé.');

/** A message to a member or in a salon. */
export const isText = ({ path }: Pick<OfflineQueueEntry, 'path'>) =>
  DIRECT.test(path) || IN_SALON.test(path);

/**
 * Whether a kept message stands in its conversation already: perhaps only the answer was lost, and sent
 * again it would stand there twice. Only messages written while the request was under way count, since
 * members repeat themselves. For other requests this is false: the service itself takes them only once.
 */
export async function hasArrived(entry: OfflineQueueEntry): Promise<boolean> {
  const { path, options, queuedAt, sentAt = queuedAt, memberUuid } = entry;
  const [, peer] = DIRECT.exec(path) ?? [];
  const [, salon] = IN_SALON.exec(path) ?? [];
  const { content } = (parseJson(options.body ?? '') ?? {}) as { content?: string };
  const isDuring = (at: string) =>
    isSince(at, sentAt) && Date.parse(at) <= sentAt + LONGEST_JOURNEY;
  /** One message proves the arrival of one kept message only. */
  const isThisMessage = (author: string, text: string, at: string, uuid: string) => {
    if (author !== memberUuid || text !== content || !isDuring(at) || madeByService.has(uuid))
      return false;
    madeByService.add(uuid);
    return true;
  };

  if (salon) {
    const { data = [] } = await answerOf(() => salons.messages(salon, { limit: 2 * NEWEST }));
    return data.some((each) =>
      isThisMessage(each.author_uuid, each.content, each.created_at, each.uuid),
    );
  }
  if (!peer) return false;
  // Loading a conversation marks it as read, so do that only when it has a new message.
  const { data: conversations = [] } = await answerOf(messages.conversations);
  const conversation = conversations.find(({ user_uuid: uuid }) => uuid === peer);
  if (!conversation || !isSince(conversation.last_at, sentAt)) return false;
  const { data = [] } = await answerOf(() => messages.list(peer, 1, NEWEST));
  return data.some((each) =>
    isThisMessage(each.sender_uuid, each.content, each.created_at, each.uuid),
  );
}
