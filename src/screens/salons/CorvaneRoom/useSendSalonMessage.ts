import { useRef, useState } from 'react';

import { isDone, outcomeOf } from '../../../api/client/attempt';
import { failureOf } from '../../../api/client/errors';
import { dequeue } from '../../../api/client/offlineStore';
import { tellChanged } from '../../../api/client/reloads';
import { messagesInSalon, salons, type Salon } from '../../../api/salons';
import { useFailureToast } from '../../../hooks/useSend';
import { hasKey, keyToAnswer, serviceKey, timeOf } from '../../../utils/chatMessages';
import { haptic } from '../../../utils/haptic';
import type { RoomMessage } from './threads';
import type { SalonChat } from './useDiscussion';

export interface SalonReplyTarget {
  uuid: string;
  content: string;
  author: string;
}

/** A press that follows sooner is the second half of a double tap. */
const BETWEEN_TEXTS_MS = 1000;

/** A text shows in the discussion at once, as a row that carries a `tempId` until it is sent. */
export function useSendSalonMessage(
  salon: Salon,
  { messages, latest, change, createRow, hasArrived }: SalonChat,
) {
  const tellFailure = useFailureToast();
  const [isSending, setSending] = useState(false);
  const sentAt = useRef(0);

  const deliver = async (row: RoomMessage) => {
    const { content, tempId, reply_to_uuid = null } = row;
    const mark = (changes: Partial<RoomMessage>) =>
      change((list) =>
        list.map((each) => (each.tempId === tempId ? { ...each, ...changes } : each)),
      );
    setSending(true);
    const outcome = await outcomeOf(salons.send(salon.uuid, { content, reply_to_uuid }));
    setSending(false);
    if (isDone(outcome)) {
      mark({ server_uuid: outcome.data?.uuid, pending: false, failed: false });
    } else if (hasArrived(row.uuid, outcome)) {
      return;
    } else if (outcome instanceof Error && failureOf(outcome) === 'unsent') {
      // The send button needs a network. A new text still waits when that fails meanwhile, when the service is
      // busy, or when an earlier text waits.
      tellFailure(outcome, { failure: () => 'Message en file, sera envoyé à la reconnexion.' });
    } else {
      void haptic('error');
      mark({ pending: false, failed: true });
      tellFailure(outcome, { failure: () => 'Erreur réseau' });
      // The salon may have been archived, or closed to the member: load it again.
      tellChanged(`salons ${salon.uuid}`);
    }
  };

  const send = (text: string, replyTarget: SalonReplyTarget | null): boolean => {
    const now = Date.now();
    if (isSending || !text || now - sentAt.current < BETWEEN_TEXTS_MS) return false;
    sentAt.current = now;
    void haptic('light');
    const answered = messages.find((each) => hasKey(each, replyTarget?.uuid ?? ''));
    const last = messages.at(-1);
    const row = createRow(text, {
      reply_to_uuid: keyToAnswer(answered ? serviceKey(answered) : replyTarget?.uuid) ?? null,
      reply_content: replyTarget?.content ?? null,
      reply_author_name: replyTarget?.author ?? null,
    });
    // The phone only estimates the service's time. A new text stands last all the same.
    if (last && timeOf(row) < timeOf(last)) row.created_at = last.created_at;
    change((list) => [...list, row]);
    void deliver(row);
    return true;
  };

  const resend = async (row: RoomMessage) => {
    // A second press can come before the first has been drawn.
    if (!latest(row).failed) return;
    void haptic('light');
    const waiting = { ...row, pending: true, failed: false, queuedAt: undefined };
    change((list) => list.map((each) => (each.tempId === row.tempId ? waiting : each)));
    if (row.queuedAt) await dequeue({ path: messagesInSalon(salon.uuid), queuedAt: row.queuedAt });
    await deliver(waiting);
  };

  return { send, resend, isSending };
}
