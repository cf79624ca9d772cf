import { setStringAsync } from 'expo-clipboard';
import { useRef, useState } from 'react';

import type { ApiResponse } from '../../../api/client';
import { failureOf } from '../../../api/errors';
import { messages, messagesTo, type DirectMessage } from '../../../api/messages';
import { dequeue } from '../../../api/offlineStore';
import { TeziAlert } from '../../../feedback/TeziAlert';
import { useToast } from '../../../feedback/ToastProvider';
import { completed, hasKey, serviceKey, withPress } from '../../../utils/chatMessages';
import { haptic } from '../../../utils/haptic';
import { previewOf } from './messageTexts';
import type { Message, useConversation } from './useConversation';
import type { useMessaging } from './useMessaging';

/** The message that the next one answers. */
export interface ReplyTarget {
  uuid: string;
  content: string;
  author_uuid: string;
  author_name: string;
}

interface Options {
  peer: string;
  userName: string;
  conversation: ReturnType<typeof useConversation>;
  messaging: ReturnType<typeof useMessaging>;
  onAdded: () => void;
}

const RESTRICTED = ['NOT_FRIENDS', 'MESSAGES_RESTRICTED'];

type Sent = ApiResponse<DirectMessage> & { code?: string };

/** What a member does with messages: send, send again, answer, react, copy. */
export function useMessageActions({ peer, userName, conversation, messaging, onAdded }: Options) {
  const { showToast } = useToast();
  const [isSending, setSending] = useState(false);
  // A second press can come before the first has been drawn.
  const isOnItsWay = useRef(false);
  const [replyTarget, setReplyTarget] = useState<ReplyTarget | null>(null);
  const [reactionTarget, setReactionTarget] = useState<string | null>(null);
  const { change, find, isOwn, loadNewest, write } = conversation;

  const mark = (tempId: string, changes: Partial<Message>) =>
    change((list) => list.map((each) => (each.tempId === tempId ? { ...each, ...changes } : each)));

  /** By which the service knows a message now. */
  const keyNow = (key: string) => {
    const message = find(key);
    return message ? serviceKey(message) : key;
  };

  const confirm = (tempId: string, said?: DirectMessage) =>
    change((list) =>
      list.map((each) => {
        if (each.tempId !== tempId) return each;
        return said ? completed(each, said) : { ...each, pending: false, failed: false };
      }),
    );

  const restrict = (reason = '') => {
    messaging.refuse(reason);
    showToast(reason || 'Messagerie restreinte', 'error');
  };

  const fail = (tempId: string, outcome: Sent | Error) => {
    void haptic('error');
    if (outcome instanceof Error && failureOf(outcome) === 'kept') {
      showToast('Message en file, sera envoyé à la reconnexion.', 'info');
      return;
    }
    mark(tempId, { pending: false, failed: true });
    if (outcome instanceof Error) {
      if (failureOf(outcome) === 'forbidden') restrict(outcome.message);
      else {
        // A lost answer is no refusal: the message may stand there.
        void loadNewest({ quietly: true });
        showToast('Erreur réseau', 'error');
      }
    } else if (RESTRICTED.includes(outcome.code ?? '')) restrict(outcome.message);
    else showToast(outcome.message || 'Erreur', 'error');
  };

  const send = async (text: string) => {
    if (isOnItsWay.current) return;
    isOnItsWay.current = true;
    void haptic('light');
    // It may have been a copy on its way when it was chosen.
    const answered = replyTarget && keyNow(replyTarget.uuid);
    const copy = write(text, {
      reply_to_uuid: answered || null,
      reply_to_content: replyTarget?.content || null,
      reply_to_author_uuid: replyTarget?.author_uuid || null,
      reply_to_author_name: replyTarget?.author_name || null,
    });
    const tempId = copy.uuid;
    change((list) => [...list, copy]);
    setReplyTarget(null);
    setSending(true);
    onAdded();
    const outcome: Sent | Error = await messages
      .send(peer, { content: text, ...(answered && { replyToUuid: answered }) })
      .catch((error: unknown) => (error instanceof Error ? error : new Error()));
    setSending(false);
    isOnItsWay.current = false;
    if (!(outcome instanceof Error) && outcome.success) confirm(tempId, outcome.data);
    else fail(tempId, outcome);
  };

  const resend = async (tempId: string) => {
    const copy = find(tempId);
    // A second press can come before the first has been drawn.
    if (!copy?.failed) return;
    void haptic('light');
    mark(tempId, { pending: true, failed: false });
    setSending(true);
    const { content, reply_to_uuid: replyToUuid, keptAt } = copy;
    const answer = await messages
      .resend(peer, { content, ...(replyToUuid && { replyToUuid }) })
      .catch(() => null);
    setSending(false);
    if (answer?.success) confirm(tempId, answer.data);
    else mark(tempId, { pending: false, failed: true });
    // A lost answer is no refusal: the message may stand there, in the copy's place.
    if (!answer) await loadNewest({ quietly: true });
    const hasArrived = !find(tempId)?.failed;
    if (hasArrived && keptAt) await dequeue({ path: messagesTo(peer), queuedAt: keptAt });
    if (hasArrived) return;
    showToast(answer ? answer.message || 'Erreur' : 'Erreur réseau', 'error');
  };

  const react = async (key: string, emoji: string, isMine: boolean) => {
    change((list) =>
      list.map((each) =>
        hasKey(each, key)
          ? { ...each, reactions: withPress(each.reactions, emoji, 'user_reacted') }
          : each,
      ),
    );
    const request = isMine ? messages.removeReaction : messages.react;
    const answer = await request(key, emoji).catch(() => null);
    if (!answer?.success) void loadNewest({ quietly: true });
  };

  const copyText = ({ content }: Message) =>
    setStringAsync(content).then(
      () => {
        void haptic('success');
        showToast('Texte copié dans le presse-papier.');
      },
      () => showToast('Copie impossible.', 'error'),
    );

  const reply = (message: Message) =>
    setReplyTarget({
      uuid: serviceKey(message),
      content: message.content,
      author_uuid: message.sender_uuid,
      author_name: isOwn(message) ? 'Vous' : message.sender_name || userName,
    });

  return {
    send: (text: string) => void send(text),
    isSending,
    resend: (tempId: string) => void resend(tempId),
    replyTarget,
    clearReply: () => setReplyTarget(null),
    react: (key: string, emoji: string, isMine: boolean) => void react(key, emoji, isMine),
    isPickingReaction: reactionTarget !== null,
    stopPicking: () => setReactionTarget(null),
    pickReaction: (emoji: string) => {
      const message = find(reactionTarget ?? '');
      setReactionTarget(null);
      if (!message) return;
      const given = message.reactions?.find((each) => each.emoji === emoji);
      void react(serviceKey(message), emoji, !!given?.user_reacted);
    },
    offer: (message: Message) => {
      void haptic('light');
      TeziAlert.show('Action sur le message', `" ${previewOf(message)} "`, [
        { text: 'Répondre', onPress: () => reply(message) },
        { text: 'Réagir', onPress: () => setReactionTarget(serviceKey(message)) },
        { text: 'Copier le texte', onPress: () => copyText(message) },
        { text: 'Annuler', style: 'cancel' },
      ]);
    },
  };
}
