import { useEffect, useEffectEvent, useState, type RefObject } from 'react';

import { useToast } from '../../../feedback/ToastProvider';
import type { MessageListHandle } from '../../../platform/messageListProps';
import { hasKey, serviceKey } from '../../../utils/chatMessages';
import { threadOf, threadRows, type RoomMessage, type ThreadOrder, type ThreadRow } from './threads';

const AGAIN_AFTER = 100;
/** A message that is not there by then is older than those that are loaded. */
const ATTEMPTS = 12;
const HIGHLIGHTED_FOR = 5000;

interface Way {
  wanted: { uuid: string } | null;
  isLoading: boolean;
  /** Brings the message into view: true once it stands in the list. */
  show: (uuid: string) => boolean;
}

/** Leads to a message as soon as it is there, and gives the key of the one to highlight. */
function useShowMessage({ wanted, isLoading, show }: Way): string | null {
  const { showToast } = useToast();
  const [shown, setShown] = useState<{ uuid: string } | null>(null);

  const attempt = useEffectEvent((target: { uuid: string }) => {
    if (!show(target.uuid)) return isLoading ? 'waiting' : 'missing';
    setShown({ uuid: target.uuid });
    return 'shown';
  });
  const onMissing = useEffectEvent(() =>
    showToast('Message plus ancien — scrollez pour le retrouver.'),
  );
  useEffect(() => {
    if (!wanted) return;
    let missed = 0;
    let timer = setTimeout(function look() {
      const outcome = attempt(wanted);
      if (outcome === 'shown') return;
      // A slow network does not count.
      if (outcome === 'missing') missed += 1;
      if (missed === ATTEMPTS) onMissing();
      else timer = setTimeout(look, AGAIN_AFTER);
    }, AGAIN_AFTER);
    return () => clearTimeout(timer);
  }, [wanted]);

  useEffect(() => {
    if (!shown) return;
    const timer = setTimeout(() => setShown(null), HIGHLIGHTED_FOR);
    return () => clearTimeout(timer);
  }, [shown]);

  return shown?.uuid ?? null;
}

interface Options {
  messages: RoomMessage[];
  isOwn: (message: RoomMessage) => boolean;
  isLoading: boolean;
  /** The message to bring into view. */
  wanted: { uuid: string } | null;
  list: RefObject<MessageListHandle | null>;
}

/** After what has changed in the list is drawn. */
const SOON = 50;

/** The discussion as threads: their order, which are open, and the way to one message. */
export function useThreads({ messages, isOwn, isLoading, wanted, list }: Options) {
  const [order, setOrder] = useState<ThreadOrder>('chrono');
  const [open, setOpen] = useState<ReadonlySet<string>>(() => new Set());
  const rows = threadRows(messages, order, open);

  const highlighted = useShowMessage({
    wanted,
    isLoading,
    show: (uuid) => {
      const row = rows.find(({ message }) => hasKey(message, uuid));
      if (row) list.current?.scrollToMessage(row.message.uuid);
      const message = row ? undefined : messages.find((each) => hasKey(each, uuid));
      // In a closed thread: the row is there at the next look.
      if (message) {
        const thread = serviceKey(threadOf(messages, message));
        setOpen((all) => new Set(all).add(thread));
      }
      return !!row;
    },
  });

  // Whoever reads further up keeps their place, as does who has just been led to a message.
  const follow = useEffectEvent((isAtEnd: boolean) => {
    if (highlighted) return;
    const last = messages.at(-1);
    // By debate, a new text stands somewhere between the others.
    if (order === 'chrono' && isAtEnd) list.current?.scrollToNewest();
    if (order === 'reactions' && last && isOwn(last)) list.current?.keepInView(last.uuid);
  });
  const newest = messages.at(-1)?.uuid;
  useEffect(() => {
    if (!newest) return;
    const isAtEnd = !!list.current?.isNearNewest();
    const timer = setTimeout(() => follow(isAtEnd), SOON);
    return () => clearTimeout(timer);
  }, [newest, list]);

  return {
    rows,
    highlighted,
    order,
    sortBy: (next: ThreadOrder) => {
      setOrder(next);
      // Each order begins at its own end.
      setTimeout(() => {
        if (next === 'reactions') list.current?.scrollToOldest();
        else list.current?.scrollToNewest();
      }, SOON);
    },
    toggle: ({ thread, isOpen, message }: ThreadRow) => {
      setOpen((all) => {
        const next = new Set(all);
        if (!next.delete(thread)) next.add(thread);
        return next;
      });
      if (!isOpen) setTimeout(() => list.current?.keepInView(message.uuid), SOON);
    },
  };
}
