import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';

import { useToast } from '../../../feedback/useToast';
import type { MessageListHandle } from '../../../platform/views/messageListProps';
import { hasKey, serviceKey } from '../../../utils/chatMessages';
import {
  firstOfThread,
  threadRows,
  type RoomMessage,
  type ThreadOrder,
  type ThreadRow,
} from './threads';

const RETRY_AFTER_MS = 100;
/** After so many attempts, the message must be older than the loaded ones. */
const ATTEMPTS = 12;
const HIGHLIGHTED_FOR_MS = 5000;

interface Jump {
  jumpTarget: { uuid: string } | null;
  isLoading: boolean;
  /** Scrolls to the message, and returns false while the list does not hold it. */
  show: (uuid: string) => boolean;
  loadNewest: () => Promise<boolean>;
}

function useShowMessage({ jumpTarget, isLoading, show, loadNewest }: Jump): string | null {
  const { showToast } = useToast();
  const [shown, setShown] = useState<{ uuid: string } | null>(null);

  const attempt = useEffectEvent((target: { uuid: string }) => {
    if (!show(target.uuid)) return isLoading ? 'waiting' : 'missing';
    setShown({ uuid: target.uuid });
    return 'shown';
  });
  const onMissing = useEffectEvent(() => showToast('Message plus ancien ou supprimé.'));
  const load = useEffectEvent(loadNewest);
  useEffect(() => {
    if (!jumpTarget) return;
    let missed = 0;
    let isAsking = false;
    const timer = setInterval(() => {
      const outcome = attempt(jumpTarget);
      // Attempts while the messages are being loaded do not count.
      if (outcome === 'missing' && !isAsking) {
        missed += 1;
        // The first attempt may have opened the message's thread. After the second, the message may be
        // newer than the loaded ones, as when its notification is tapped at once.
        if (missed === 2) {
          isAsking = true;
          void load().then((isLoaded) => {
            if (isLoaded) isAsking = false;
            else clearInterval(timer);
          });
        }
      }
      if (missed === ATTEMPTS) onMissing();
      if (outcome === 'shown' || missed === ATTEMPTS) clearInterval(timer);
    }, RETRY_AFTER_MS);
    return () => clearInterval(timer);
  }, [jumpTarget]);

  useEffect(() => {
    if (!shown) return;
    const timer = setTimeout(() => setShown(null), HIGHLIGHTED_FOR_MS);
    return () => clearTimeout(timer);
  }, [shown]);

  return shown?.uuid ?? null;
}

interface Options {
  messages: RoomMessage[];
  isOwn: (message: RoomMessage) => boolean;
  isLoading: boolean;
  jumpTarget: { uuid: string } | null;
  list: RefObject<MessageListHandle | null>;
  loadNewest: Jump['loadNewest'];
}

/** The list can scroll to new rows once it has drawn them. */
const UNTIL_DRAWN_MS = 50;

export function useThreads({ messages, isOwn, isLoading, jumpTarget, list, loadNewest }: Options) {
  const [order, setOrder] = useState<ThreadOrder>('chrono');
  const [open, setOpen] = useState<ReadonlySet<string>>(() => new Set());
  const rows = threadRows(messages, order, open);
  const following = useRef<ReturnType<typeof setTimeout>>(undefined);

  const highlighted = useShowMessage({
    jumpTarget,
    isLoading,
    loadNewest,
    show: (uuid) => {
      const row = rows.find(({ message }) => hasKey(message, uuid));
      if (row) {
        // Scrolling to the newest message would take the view away again.
        clearTimeout(following.current);
        list.current?.scrollToMessage(row.message.uuid);
      }
      const message = row ? undefined : messages.find((each) => hasKey(each, uuid));
      // The message is in a closed thread: once that is open, the next attempt finds its row.
      if (message) {
        const thread = serviceKey(firstOfThread(messages, message));
        setOpen((all) => new Set(all).add(thread));
      }
      return !!row;
    },
  });

  // Scrolls to new messages, unless the member is reading further up or has just jumped to a message.
  const follow = useEffectEvent((isAtEnd: boolean) => {
    if (highlighted) return;
    const last = messages.at(-1);
    // Sorted by debate, the member's own new text may stand anywhere in the list.
    if (order === 'chrono' && isAtEnd) list.current?.scrollToNewest();
    if (order === 'reactions' && last && isOwn(last)) list.current?.keepInView(last.uuid);
  });
  const newest = messages.at(-1)?.uuid;
  useEffect(() => {
    if (!newest) return;
    const isAtEnd = !!list.current?.isNearNewest();
    following.current = setTimeout(() => follow(isAtEnd), UNTIL_DRAWN_MS);
    return () => clearTimeout(following.current);
  }, [newest, list]);

  return {
    rows,
    highlighted,
    order,
    sortBy: (next: ThreadOrder) => {
      setOrder(next);
      // Sorted by debate, the list is read from the top; by time, from the bottom.
      setTimeout(() => {
        if (next === 'reactions') list.current?.scrollToOldest();
        else list.current?.scrollToNewest();
      }, UNTIL_DRAWN_MS);
    },
    toggle: ({ thread, isOpen, message }: ThreadRow) => {
      setOpen((all) => {
        const next = new Set(all);
        if (!next.delete(thread)) next.add(thread);
        return next;
      });
      if (!isOpen) setTimeout(() => list.current?.keepInView(message.uuid), UNTIL_DRAWN_MS);
    },
  };
}
