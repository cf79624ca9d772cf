import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { serviceTime } from '../../../api/client/clock';
import { tellChanged } from '../../../api/client/reloads';
import { messages, messagesTo, type DirectMessage } from '../../../api/messages';
import type { ServerEvents } from '../../../api/realtime';
import { useChatPages } from '../../../hooks/useChatPages';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { useReturn } from '../../../hooks/useReturn';
import { useUnsentTexts } from '../../../hooks/useUnsentTexts';
import { useAuth } from '../../../session/AuthProvider';
import { useNotifications } from '../../../session/NotificationsProvider';
import { useSocket } from '../../../session/SocketProvider';
import { useChannelGaps } from '../../../session/useChannelGaps';
import { newRow, withLiveMessage, type ChatMessage } from '../../../utils/chatMessages';

export type Message = DirectMessage & ChatMessage;

const PAGE_SIZE = 30;
/** Phones send "typing" again and again while their member writes. */
const TYPING_LASTS_MS = 3000;

/** The service sends the message in `message`, or its fields directly in the payload. */
function messageIn(payload: ServerEvents['chat:message']): Message | null {
  const message = payload.message?.uuid ? payload.message : payload;
  return message.uuid ? (message as Message) : null;
}

/** A broken link may bring no valid uuid. The page then says so once it loads. */
function pathOf(peer: string): string {
  try {
    return messagesTo(peer);
  } catch {
    return '';
  }
}

export function useConversation(peer: string) {
  const { user } = useAuth();
  const { onMessage, onTyping, onStopTyping } = useSocket();
  const isOwn = ({ sender_uuid, sender_id }: Message) =>
    (!!sender_uuid && sender_uuid === user?.uuid) || (!!sender_id && sender_id === user?.id);
  const createRow = (content: string, answered: Partial<Message> = {}): Message => ({
    ...newRow(content, serviceTime()),
    sender_uuid: user?.uuid ?? '',
    sender_id: user?.id,
    is_read: false,
    ...answered,
  });
  const chat = useChatPages<Message>({
    ask: (page) => messages.list(peer, page, PAGE_SIZE),
    isOwn,
    storeAs: { name: 'messages', key: peer, maxEntries: 20, ttl: 600000 },
  });
  const unsent = useUnsentTexts(chat, { path: pathOf(peer), isOwn, createRow });
  useReturn(() => void chat.loadNewest());
  // Above stored messages, no notice says that the newest failed to load.
  const isBehind = chat.failure !== null && chat.messages.length > 0;
  useChannelGaps(() => void chat.loadNewest({ quietly: true }), { isBehind });

  // The service marks messages as read when their page is requested. Those that arrived over the
  // channel are requested once more on leaving.
  const { refreshUnread } = useNotifications();
  const isInFront = useIsInFront();
  const hasUnreadLive = useRef(false);
  const onLeave = useEffectEvent(async () => {
    if (hasUnreadLive.current) {
      hasUnreadLive.current = false;
      await messages.list(peer, 1, PAGE_SIZE).catch(() => null);
      tellChanged('messages', 'notifications');
    }
    await refreshUnread();
  });
  useEffect(() => {
    if (!isInFront) return;
    return () => void onLeave();
  }, [isInFront]);

  const [typingSince, setTypingSince] = useState<object | null>(null);
  useEffect(() => {
    if (!typingSince) return;
    const timer = setTimeout(() => setTypingSince(null), TYPING_LASTS_MS);
    return () => clearTimeout(timer);
  }, [typingSince]);

  const onLiveMessage = useEffectEvent((payload: ServerEvents['chat:message']) => {
    const message = messageIn(payload);
    if (!message || (payload.fromUserUuid !== peer && payload.toUserUuid !== peer)) return;
    setTypingSince(null);
    if (isInFront && !isOwn(message)) hasUnreadLive.current = true;
    chat.change((list) => withLiveMessage(list, message, isOwn(message)));
  });
  useEffect(() => {
    const endings = [
      onMessage((payload) => onLiveMessage(payload)),
      onTyping(({ fromUserUuid }) => fromUserUuid === peer && setTypingSince({})),
      onStopTyping(({ fromUserUuid }) => fromUserUuid === peer && setTypingSince(null)),
    ];
    return () => endings.forEach((end) => end());
  }, [onMessage, onTyping, onStopTyping, peer]);

  return { ...chat, ...unsent, isOwn, createRow, isPeerTyping: typingSince !== null };
}

export type Conversation = ReturnType<typeof useConversation>;
