import { useEffect, useEffectEvent, useRef } from 'react';
import { AppState } from 'react-native';

import { serviceTime } from '../../../api/client/clock';
import { tellChanged } from '../../../api/client/reloads';
import type { ServerEvents } from '../../../api/realtime';
import { messagesInSalon, salons } from '../../../api/salons';
import { useChatPages } from '../../../hooks/useChatPages';
import { useIsInFront } from '../../../hooks/useIsInFront';
import { useReturn } from '../../../hooks/useReturn';
import { useUnsentTexts } from '../../../hooks/useUnsentTexts';
import { useAuth } from '../../../session/AuthProvider';
import { useNotifications } from '../../../session/NotificationsProvider';
import { useSocket } from '../../../session/SocketProvider';
import { useChannelGaps } from '../../../session/useChannelGaps';
import { hasKey, newRow, withLiveMessage } from '../../../utils/chatMessages';
import type { RoomMessage } from './threads';

const PAGE_SIZE = 60;
const RELOAD_EVERY_MS = 5000;
const MARK_READ_EVERY_MS = 5000;

const markRead = (salon: string) => salons.markRead(salon).catch(() => undefined);

function withOthersReaction(
  { reactions = [] }: RoomMessage,
  { emoji, previousEmoji }: ServerEvents['reaction_changed'],
) {
  const left = reactions
    .map((each) => (each.emoji === previousEmoji ? { ...each, count: each.count - 1 } : each))
    .filter(({ count }) => count > 0);
  if (!emoji) return left;
  if (!left.some((each) => each.emoji === emoji)) {
    return [...left, { emoji, count: 1, userReacted: false }];
  }
  return left.map((each) => (each.emoji === emoji ? { ...each, count: each.count + 1 } : each));
}

/** Marks messages from the channel as read, with one request for those that follow each other closely. */
function useReadMarks(salon: string) {
  const { refreshUnread } = useNotifications();
  const markedAt = useRef(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const mark = () => {
    clearTimeout(timer.current);
    timer.current = undefined;
    markedAt.current = Date.now();
    return markRead(salon);
  };
  const onLeave = useEffectEvent(async () => {
    if (timer.current) {
      await mark();
      // The list of salons may have been loaded meanwhile, with these messages as unread.
      tellChanged('salonMessages');
    }
    await refreshUnread();
  });
  useEffect(() => () => void onLeave(), []);
  return () => {
    if (timer.current) return;
    const pause = Math.max(0, markedAt.current + MARK_READ_EVERY_MS - Date.now());
    const markInFront = () => {
      // With the app in the background, nobody has seen the messages.
      if (AppState.currentState !== 'background') void mark();
      else timer.current = setTimeout(markInFront, MARK_READ_EVERY_MS);
    };
    timer.current = setTimeout(markInFront, pause);
  };
}

export function useDiscussion(salon: string) {
  const { user } = useAuth();
  const { isConnected, joinSalon, leaveSalon, ...channel } = useSocket();
  const isOwn = ({ author_uuid: author }: RoomMessage) => !!author && author === user?.uuid;
  const createRow = (content: string, answered: Partial<RoomMessage> = {}): RoomMessage => ({
    ...newRow(content, serviceTime()),
    author_uuid: user?.uuid ?? '',
    author_name: user?.name ?? '',
    author_avatar: user?.avatar_url ?? null,
    is_deleted: 0,
    ...answered,
  });
  const chat = useChatPages<RoomMessage>({
    ask: async () => {
      const answer = await salons.messages(salon, { limit: PAGE_SIZE });
      if (answer.success) void markRead(salon);
      const isWhole = (answer.data?.length ?? 0) < PAGE_SIZE;
      return isWhole ? { ...answer, pagination: { hasMore: false } } : answer;
    },
    isOwn,
    mayBecomeEmpty: true,
    storeAs: { name: 'corvane_messages', key: salon, maxEntries: 20, ttl: 600000 },
  });
  const unsent = useUnsentTexts(chat, { path: messagesInSalon(salon), isOwn, createRow });

  // Joins the channel before the messages are loaded, so that none is missed in between.
  const hasJoined = useRef(false);
  useEffect(() => {
    if (!isConnected) return;
    joinSalon(salon);
    // After a lost connection, votes and pinned messages may have been missed.
    if (hasJoined.current) tellChanged(`salons ${salon}`);
    hasJoined.current = true;
    return () => leaveSalon(salon);
  }, [isConnected, joinSalon, leaveSalon, salon]);
  useChannelGaps(() => void chat.loadNewest({ quietly: true }), { every: RELOAD_EVERY_MS });
  useReturn(() => void chat.loadNewest({ quietly: true }));

  const markSoon = useReadMarks(salon);
  const isInFront = useIsInFront();
  const onMessage = useEffectEvent(({ message }: ServerEvents['salon:message']) => {
    if (!message?.uuid) return;
    if (!isOwn(message) && isInFront) markSoon();
    // The event may be older than the reactions shown, which come in events of their own.
    const reactions = chat.find(message.uuid)?.reactions ?? message.reactions;
    chat.change((list) => withLiveMessage(list, { ...message, reactions }, isOwn(message)));
  });
  /** Shows a change by another member. Messages that are still loading may lack it: they are loaded again. */
  const follow: typeof chat.change = (apply) => {
    chat.change(apply);
    if (chat.isLoading) void chat.loadNewest({ quietly: true });
  };
  const onChange = useEffectEvent(
    (key: string, apply: (message: RoomMessage) => Partial<RoomMessage>, change = follow) =>
      change((list) =>
        list.map((each) => (hasKey(each, key) ? { ...each, ...apply(each) } : each)),
      ),
  );
  const onReaction = useEffectEvent((payload: ServerEvents['reaction_changed']) => {
    if (payload.userUuid && payload.userUuid === user?.uuid) return;
    const react = (message: RoomMessage) => ({ reactions: withOthersReaction(message, payload) });
    // Reactions may be too many to load the messages again for each.
    onChange(payload.messageUuid, react, chat.change);
  });
  const onDeleted = useEffectEvent(chat.remove);

  const { onSalonMessage, onReactionChanged, onMessageDeleted, onMessageEdited, onMessagePinned } =
    channel;
  useEffect(() => {
    const here =
      <Payload extends { salonUuid: string }>(listener: (payload: Payload) => void) =>
      (payload: Payload) => {
        if (payload.salonUuid === salon) listener(payload);
      };
    const endings = [
      onSalonMessage(here((payload) => onMessage(payload))),
      onReactionChanged(here((payload) => onReaction(payload))),
      onMessageDeleted(here(({ messageUuid }) => onDeleted(messageUuid))),
      onMessageEdited(
        here(({ messageUuid, content, attachment_url, attachment_type, updated_at }) =>
          onChange(messageUuid, () => ({
            content,
            attachment_url,
            attachment_type,
            updated_at,
            is_edited: 1,
          })),
        ),
      ),
      onMessagePinned(
        here(({ messageUuid, isPinned }) =>
          onChange(messageUuid, () => ({ is_pinned: isPinned ? 1 : 0 })),
        ),
      ),
    ];
    return () => endings.forEach((end) => end());
  }, [
    salon,
    onSalonMessage,
    onReactionChanged,
    onMessageDeleted,
    onMessageEdited,
    onMessagePinned,
  ]);

  return { ...chat, ...unsent, isOwn, createRow };
}

export type SalonChat = ReturnType<typeof useDiscussion>;
