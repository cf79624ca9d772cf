import { auth } from '../api/auth';
import { books } from '../api/books';
import { bookUuidOf, borrows, BORROWS, isOngoing, type Borrow } from '../api/borrows';
import type { ApiResponse } from '../api/client/api';
import { attempt } from '../api/client/attempt';
import { isSince } from '../api/client/clock';
import { madeByService, type OfflineQueueEntry } from '../api/client/offlineStore';
import { parseJson } from '../api/client/parseJson';
import { answerOrThrow } from '../api/client/queryClient';
import { messages } from '../api/messages';
import { salons } from '../api/salons';
import { isSentText, type ChatMessage } from '../utils/chatMessages';

/** Time for a request, a renewal of the session, the same request again, and a late arrival. */
const LONGEST_JOURNEY_MS = 60_000;

const DIRECT = /^\/api\/messages\/([^/]+)$/;
const IN_SALON = /^\/api\/corvane\/([^/]+)\/messages$/;
const NEWEST = 30;

/** A refused look-up must not pass for an empty conversation. */
const dataOf = async <Data>(ask: () => Promise<ApiResponse<Data>>) =>
  (await answerOrThrow(ask, 'Envoi refusé.')).data;

/**
 * Whether a request that waits on the phone has arrived after all, and only its answer was lost. Sent again, it
 * would make a second record.
 */
export async function hasArrived(entry: OfflineQueueEntry): Promise<boolean> {
  const { path, options, queuedAt, sentAt = queuedAt, others = [], memberUuid } = entry;
  const body = (parseJson(options.body ?? '') ?? {}) as Partial<{
    content: string;
    bookUuid: string;
  }>;

  if (!entry.sentAt && entry.madeAt) return false;
  if (path === BORROWS && body.bookUuid) return isRequested(body.bookUuid, sentAt);

  /** One message proves the arrival of one unsent message only. */
  const isThisMessage = (isOwn: boolean, message: ChatMessage) => {
    const text = { content: body.content ?? '', sentAt, others: [...others, ...madeByService] };
    const isFound =
      isOwn &&
      isSentText(message, text) &&
      Date.parse(message.created_at) <= sentAt + LONGEST_JOURNEY_MS;
    if (isFound) madeByService.add(message.uuid);
    return isFound;
  };

  const [, salon] = IN_SALON.exec(path) ?? [];
  if (salon) {
    const newest = await dataOf(() => salons.messages(salon, { limit: 2 * NEWEST }));
    return !!newest?.some((each) => isThisMessage(each.author_uuid === memberUuid, each));
  }
  const [, peer] = DIRECT.exec(path) ?? [];
  if (!peer) return false;
  // Loading a conversation marks it as read, so do that only when it has a new message.
  const conversations = await dataOf(messages.conversations);
  const lastAt = conversations?.find(({ user_uuid: uuid }) => uuid === peer)?.last_at;
  if (!isSince(lastAt, sentAt)) return false;
  const newest = (await dataOf(() => messages.list(peer, 1, NEWEST))) ?? [];
  // Some messages name their author by the internal id alone.
  const isNamed = newest.every((each) => each.sender_uuid);
  const ownId = isNamed ? undefined : (await dataOf(auth.me))?.id;
  return newest.some((each) => {
    const { sender_uuid: author, sender_id: id } = each;
    return isThisMessage(author ? author === memberUuid : !!id && id === ownId, each);
  });
}

/** Also true if the holder has refused the request since. */
async function isRequested(book: string, sentAt: number): Promise<boolean> {
  const loans = await dataOf(() => borrows.mine({ limit: 100 }));
  const isThisRequest = (loan: Borrow) =>
    bookUuidOf(loan) === book && (isOngoing(loan) || isSince(loan.created_at, sentAt));
  if (loans?.some(isThisRequest)) return true;
  // Where the queue can't be read, the service itself refuses a second request.
  return !!(await attempt(() => books.queue(book)))?.data?.userPosition;
}
