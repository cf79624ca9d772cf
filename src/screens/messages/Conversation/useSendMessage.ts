import { useRef, useState } from 'react';

import type { ApiResponse } from '../../../api/client/api';
import { isDone, outcomeOf } from '../../../api/client/attempt';
import { apiErrorMessage, failureOf, isForbidden } from '../../../api/client/errors';
import { dequeue, endResend, startResend, updateEntry } from '../../../api/client/offlineStore';
import { messages, messagesTo, type DirectMessage } from '../../../api/messages';
import { useToast } from '../../../feedback/useToast';
import { useFailureToast } from '../../../hooks/useSend';
import { keyToAnswer, serviceKey, withAnswer } from '../../../utils/chatMessages';
import { haptic } from '../../../utils/haptic';
import type { Conversation, Message } from './useConversation';

export interface ReplyTarget {
  uuid: string;
  content: string;
  author_uuid: string;
  author_name: string;
}

interface Options {
  peer: string;
  conversation: Conversation;
  onAdded: () => void;
  onRestricted: (reason: string) => void;
}

const RESTRICTED = ['NOT_FRIENDS', 'MESSAGES_RESTRICTED'];

type Sent = ApiResponse<DirectMessage> & { code?: string };

/** A text shows in the conversation at once, as a row that carries a `tempId` until it is sent. */
export function useSendMessage({ peer, conversation, onAdded, onRestricted }: Options) {
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const [isSending, setSending] = useState(false);
  // A second press can come before `isSending` has been drawn.
  const isPending = useRef(false);
  const { change, find, loadNewest, createRow, hasArrived } = conversation;

  const mark = (tempId: string, changes: Partial<Message>) =>
    change((list) => list.map((each) => (each.tempId === tempId ? { ...each, ...changes } : each)));

  const confirm = (tempId: string, sent?: DirectMessage) =>
    change((list) => withAnswer(list, tempId, sent));

  const restrict = (reason = '') => {
    onRestricted(reason);
    showToast(reason || 'Messagerie restreinte', 'error');
  };

  const fail = (tempId: string, outcome: Sent | Error) => {
    if (hasArrived(tempId, outcome)) return;
    void haptic('error');
    if (outcome instanceof Error && failureOf(outcome) === 'unsent') {
      tellFailure(outcome, { failure: () => 'Message en file, sera envoyé à la reconnexion.' });
      return;
    }
    mark(tempId, { pending: false, failed: true });
    if (outcome instanceof Error) {
      // The message may have arrived.
      void loadNewest({ quietly: true });
      tellFailure(outcome, { failure: () => 'Erreur réseau' });
    } else if (RESTRICTED.includes(outcome.code ?? '') || isForbidden(outcome))
      restrict(outcome.message);
    else showToast(outcome.message || 'Erreur', 'error');
  };

  const send = async (text: string, replyTarget: ReplyTarget | null) => {
    if (isPending.current) return;
    isPending.current = true;
    void haptic('light');
    // The answered message may have been sent since it was chosen, and then has a new key.
    const answered = replyTarget && find(replyTarget.uuid);
    const replyToUuid = keyToAnswer(answered ? serviceKey(answered) : replyTarget?.uuid);
    const row = createRow(text, {
      reply_to_uuid: replyToUuid || null,
      reply_to_content: replyTarget?.content || null,
      reply_to_author_uuid: replyTarget?.author_uuid || null,
      reply_to_author_name: replyTarget?.author_name || null,
    });
    change((list) => [...list, row]);
    setSending(true);
    onAdded();
    const outcome: Sent | Error = await outcomeOf(
      messages.send(peer, { content: text, ...(replyToUuid && { replyToUuid }) }),
    );
    setSending(false);
    isPending.current = false;
    if (isDone(outcome)) confirm(row.uuid, outcome.data);
    else fail(row.uuid, outcome);
  };

  const resend = async (tempId: string) => {
    const row = find(tempId);
    if (!row?.failed) return;
    void haptic('light');
    mark(tempId, { pending: true, failed: false });
    setSending(true);
    const { content, reply_to_uuid: replyToUuid, queuedAt } = row;
    const unsent = queuedAt && { path: messagesTo(peer), queuedAt };
    if (unsent) await startResend(unsent);
    const answer = await outcomeOf(
      messages.resend(peer, { content, ...(replyToUuid && { replyToUuid }) }),
    );
    // Another text may still be on its way.
    setSending(isPending.current);
    const isLost = answer instanceof Error;
    if (unsent && isDone(answer)) await dequeue(unsent, answer.data?.uuid);
    if (unsent && !isDone(answer))
      await updateEntry(unsent, { givenUp: apiErrorMessage(answer), isTold: true });
    if (unsent) endResend(unsent);
    if (isDone(answer)) confirm(tempId, answer.data);
    else if (!hasArrived(tempId, answer)) mark(tempId, { pending: false, failed: true });
    // Only the answer may be lost: if the message has arrived, it takes the row's place.
    if (isLost) await loadNewest({ quietly: true });
    if (find(tempId)?.failed) tellFailure(answer, { failure: () => 'Erreur réseau' });
  };

  return {
    isSending,
    send: (text: string, replyTarget: ReplyTarget | null) => void send(text, replyTarget),
    resend: (tempId: string) => void resend(tempId),
  };
}
