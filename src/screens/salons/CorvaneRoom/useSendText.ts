import { useRef, useState } from 'react';

import { outcomeOf } from '../../../api/client/attempt';
import { tellChanged } from '../../../api/client/reloads';
import { failureOf } from '../../../api/client/errors';
import { dequeue } from '../../../api/client/offlineStore';
import { messagesInSalon, salons, type Salon } from '../../../api/salons';
import { useFailureToast } from '../../../hooks/useSend';
import { hasKey, keyToAnswer, serviceKey, timeOf } from '../../../utils/chatMessages';
import { haptic } from '../../../utils/haptic';
import type { RoomMessage } from './threads';
import type { SalonChat } from './useDiscussion';

export interface AnsweredMessage {
  uuid: string;
  content: string;
  author: string;
}

/** A press that follows sooner is the second half of a double tap. */
const BETWEEN_TEXTS = 1000;

/** A text shows in the discussion at once, as a copy that carries a `tempId` until it is sent. */
export function useSendText(
  salon: Salon,
  { messages, latest, change, createCopy, isBack }: SalonChat,
) {
  const tellFailure = useFailureToast();
  const [isSending, setSending] = useState(false);
  const sentAt = useRef(0);

  const deliver = async (copy: RoomMessage) => {
    const { content, tempId, reply_to_uuid = null } = copy;
    const mark = (changes: Partial<RoomMessage>) =>
      change((list) =>
        list.map((each) => (each.tempId === tempId ? { ...each, ...changes } : each)),
      );
    setSending(true);
    const outcome = await outcomeOf(salons.send(salon.uuid, { content, reply_to_uuid }));
    setSending(false);
    if (!(outcome instanceof Error) && outcome.success) {
      mark({ server_uuid: outcome.data?.uuid, pending: false, failed: false });
      // The first message in a public salon makes its author a member.
      if (!salon.my_role) tellChanged('salons');
    } else if (isBack(copy.uuid, outcome)) {
      return;
    } else if (outcome instanceof Error && failureOf(outcome) === 'kept') {
      tellFailure(outcome, { failure: () => 'Message en file, sera envoyé à la reconnexion.' });
    } else {
      void haptic('error');
      mark({ pending: false, failed: true });
      tellFailure(outcome, { failure: () => 'Erreur réseau' });
      // The salon may have been archived, or closed to the member: load it again.
      tellChanged(`salons ${salon.uuid}`);
    }
  };

  const send = (text: string, answered: AnsweredMessage | null): boolean => {
    const now = Date.now();
    if (isSending || !text || now - sentAt.current < BETWEEN_TEXTS) return false;
    sentAt.current = now;
    void haptic('light');
    const replied = messages.find((each) => hasKey(each, answered?.uuid ?? ''));
    const last = messages.at(-1);
    const copy = createCopy(text, {
      reply_to_uuid: keyToAnswer(replied ? serviceKey(replied) : answered?.uuid) ?? null,
      reply_content: answered?.content ?? null,
      reply_author_name: answered?.author ?? null,
    });
    // The phone only estimates the service's time. A new text stands last all the same.
    if (last && timeOf(copy) < timeOf(last)) copy.created_at = last.created_at;
    change((list) => [...list, copy]);
    void deliver(copy);
    return true;
  };

  const resend = async (copy: RoomMessage) => {
    // A second press can come before the first has been drawn.
    if (!latest(copy).failed) return;
    void haptic('light');
    const waiting = { ...copy, pending: true, failed: false, keptAt: undefined };
    change((list) => list.map((each) => (each.tempId === copy.tempId ? waiting : each)));
    if (copy.keptAt) await dequeue({ path: messagesInSalon(salon.uuid), queuedAt: copy.keptAt });
    await deliver(waiting);
  };

  return { send, resend, isSending };
}
