import { useEffect, useEffectEvent, useRef } from 'react';

import { serviceTime } from '../api/client/clock';
import {
  dequeue,
  isUnderWay,
  watchQueue,
  withdraw,
  type OfflineQueueEntry,
} from '../api/client/offlineStore';
import { parseJson } from '../api/client/parseJson';
import { useToast } from '../feedback/useToast';
import {
  isSentText,
  isUnsent,
  isWaiting,
  serviceKey,
  type ChatMessage,
} from '../utils/chatMessages';
import type { useChatPages } from './useChatPages';

interface SentText {
  content: string;
  replyToUuid?: string;
  reply_to_uuid?: string | null;
}

interface Options<Message> {
  path: string;
  isOwn: (message: Message) => boolean;
  createRow: (content: string, answered: Pick<SentText, 'reply_to_uuid'>) => Message;
}

const textOf = ({ options }: OfflineQueueEntry) =>
  (parseJson(options.body ?? '') ?? { content: '' }) as SentText;
const writtenAt = ({ madeAt, queuedAt }: OfflineQueueEntry) => madeAt ?? queuedAt;
const stateOf = ({ queuedAt, givenUp }: OfflineQueueEntry) => ({
  queuedAt,
  pending: !givenUp,
  failed: !!givenUp,
});

/** Shows the texts that wait on the phone in their chat, until the service has them or the member deletes them. */
export function useUnsentTexts<Message extends ChatMessage>(
  { messages, get, afterSending, change, loadNewest }: ReturnType<typeof useChatPages<Message>>,
  { path, isOwn, createRow }: Options<Message>,
) {
  const { showToast } = useToast();
  const unsent = useRef<OfflineQueueEntry[]>([]);
  /** The member's messages that may be this text: they have the same words, and wait or were sent since. */
  const rowsLike = (entry: OfflineQueueEntry) => {
    const { content } = textOf(entry);
    const text = { content, sentAt: entry.sentAt ?? writtenAt(entry), others: entry.others };
    const own = get().filter((each) => isOwn(each) && each.content === content);
    return own.filter((each) => isWaiting(each) || isSentText(each, text));
  };
  /** The service's message with this text. Undefined while a row with the same words waits: it may be that row's. */
  const arrivedAs = (entry: OfflineQueueEntry) => {
    const rows = rowsLike(entry);
    return rows.some(isWaiting) ? undefined : rows[0];
  };
  /** A text that has arrived must not be sent again: the member may have corrected or deleted it since. */
  const dropArrived = useEffectEvent(() => {
    for (const entry of unsent.current) {
      const message = entry.sentAt && arrivedAs(entry);
      if (message) void dequeue(entry, serviceKey(message));
    }
  });
  useEffect(() => dropArrived(), [messages]);

  const openedAt = useRef(Infinity);
  const follow = useEffectEvent((queue: OfflineQueueEntry[]) => {
    const entries = queue.filter((entry) => entry.path === path);
    unsent.current = entries;
    dropArrived();
    const rows = get();
    if (entries.length === 0 && !rows.some(({ queuedAt }) => queuedAt)) return;
    const rowOf = (entry: OfflineQueueEntry) =>
      rows.find(({ queuedAt }) => queuedAt === entry.queuedAt) ??
      rows.find((row) => row.pending && !row.queuedAt && row.content === textOf(entry).content);
    const known = rows.map((row) => {
      const entry = entries.findLast((each) => rowOf(each) === row);
      if (!entry) return row.queuedAt ? { ...row, queuedAt: undefined } : row;
      // During its first sending, the page that sends a text changes the row itself.
      return isUnderWay(entry) ? row : { ...row, ...stateOf(entry) };
    });
    /** Equal texts cannot be told apart, so their rows are counted: there must be one for each. */
    const hasRow = (entry: OfflineQueueEntry) => {
      const equal = entries.filter((each) => textOf(each).content === textOf(entry).content);
      return !!rowOf(entry) || rowsLike(entry).length >= equal.length;
    };
    const added: Message[] = [];
    for (const entry of entries) {
      // A text written on this page had a row. If that is gone while the text is being sent, the member deleted it.
      const isDeleted = isUnderWay(entry) && writtenAt(entry) >= openedAt.current;
      if (hasRow(entry) || arrivedAs(entry) || isDeleted) continue;
      const { content, replyToUuid, reply_to_uuid = replyToUuid } = textOf(entry);
      const created_at = new Date(writtenAt(entry)).toISOString();
      added.push({ ...createRow(content, { reply_to_uuid }), ...stateOf(entry), created_at });
    }
    change(() => [...known, ...added]);
    if (known.some((row, place) => !row.queuedAt && rows[place]?.queuedAt))
      void loadNewest({ quietly: true });
  });
  useEffect(() => {
    openedAt.current = serviceTime();
    return watchQueue((queue) => follow(queue), true);
  }, [path]);

  /** Deletes a text that only the phone has. Gives false when the service has it, or is about to. */
  const takeBack = async (message: Message): Promise<boolean> => {
    const row = await afterSending(message);
    if (!row || !isUnsent(row)) return false;
    if (row.queuedAt) {
      const entry = await withdraw({ path, queuedAt: row.queuedAt });
      if (!entry) return false;
      if (entry.sentAt && !entry.givenUp)
        showToast('Ce message est peut-être déjà arrivé : vérifiez la discussion.', 'info');
    }
    change((all) => all.filter(({ uuid }) => uuid !== row.uuid));
    return true;
  };

  /** Whether a text has arrived although its request failed: the chat already shows the service's message. */
  const hasArrived = (uuid: string, outcome: unknown): boolean =>
    outcome instanceof Error && !get().some((row) => row.uuid === uuid && isWaiting(row));

  return { takeBack, hasArrived };
}
