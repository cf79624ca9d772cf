import { replaceEqualDeep } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { loadCache } from '../api/cache';
import type { ApiResponse } from '../api/client';
import { apiErrorMessage } from '../api/errors';
import { flushOfflineQueue } from '../api/offlineQueue';
import {
  hasKey,
  withNewestPage,
  withOlderPage,
  type ChatMessage,
} from '../utils/chatMessages';
import { askAndKeep, type Keep } from './useKeptCopy';

const SEND_EVERY = 20_000;

interface Options<Message> {
  /** Page 1 holds the newest messages, the oldest of them first. */
  ask: (page: number) => Promise<ApiResponse<Message[]>>;
  isOwn: (message: Message) => boolean;
  /** The newest page stays on the phone, and shows until the service has answered. */
  keep: Keep<Message[]>;
}

/** Outside React: an answer merges into the list as it is then, not as it was drawn. */
function createList<Message>(draw: (list: Message[]) => void) {
  let list: Message[] = [];
  return {
    get: () => list,
    change(apply: (list: Message[]) => Message[]) {
      const next = apply(list);
      if (next === list) return;
      list = next;
      draw(next);
    },
  };
}

/** Messages that say the same stay the same, so that their rows are not drawn again. */
const unchanged = <Message extends ChatMessage>(list: Message[], next: Message[]) =>
  next.map((message) => {
    const known = list.find((each) => hasKey(each, message.uuid));
    return known ? replaceEqualDeep(known, message) : message;
  });

/** The messages of a conversation or salon: the newest page, older ones on demand, and what comes live. */
export function useChatPages<Message extends ChatMessage>({ ask, isOwn, keep }: Options<Message>) {
  const [messages, draw] = useState<Message[]>([]);
  const [list] = useState(() => createList(draw));
  const [isLoading, setLoading] = useState(true);
  const [failure, setFailure] = useState<string | null>(null);
  const [older, setOlder] = useState({ page: 1, hasMore: false });
  const [isLoadingOlder, setLoadingOlder] = useState(false);
  const requests = useRef({ asked: 0, applied: 0, isOlderAsked: false });

  /** `quietly`: in the background, with the older pages kept and no word of a failure. */
  const loadNewest = async ({ quietly = false } = {}): Promise<void> => {
    const before = list.get();
    const number = (requests.current.asked += 1);
    const answer = await askAndKeep(() => ask(1), keep).catch((error: unknown) =>
      error instanceof Error ? error : new Error(),
    );
    if (number < requests.current.applied) return;
    setLoading(false);
    if (answer instanceof Error || !answer.success) {
      if (quietly) return;
      const text = answer instanceof Error ? apiErrorMessage(answer) : answer.message;
      setFailure(text || 'Impossible de charger les messages.');
      return;
    }
    requests.current.applied = number;
    const page = answer.data ?? [];
    setFailure(null);
    if (quietly && page.length === 0) return;
    list.change((now) =>
      unchanged(now, withNewestPage(now, page, { before, isOwn, keepsOlder: quietly })),
    );
    const keepsOlder = quietly && list.get()[0]?.uuid !== page[0]?.uuid;
    if (!keepsOlder) setOlder({ page: 1, hasMore: answer.pagination?.hasMore ?? false });
  };

  const loadOlder = async () => {
    if (!older.hasMore || requests.current.isOlderAsked) return;
    requests.current.isOlderAsked = true;
    setLoadingOlder(true);
    const page = older.page + 1;
    const answer = await ask(page).catch(() => null);
    requests.current.isOlderAsked = false;
    setLoadingOlder(false);
    if (!answer?.success) return;
    list.change((now) => withOlderPage(now, answer.data ?? []));
    setOlder({ page, hasMore: answer.pagination?.hasMore ?? false });
  };

  const onOpen = useEffectEvent((copy: Message[]) => {
    list.change((now) => [...copy, ...now]);
    void loadNewest();
  });
  const { name, key } = keep;
  useEffect(() => {
    void loadCache<Message[]>(name, { key }).then((copy) => onOpen(copy?.data ?? []));
  }, [name, key]);

  // On a slow network a text can be kept although nobody is offline, and no connection returns.
  const isWaiting = messages.some(({ pending }) => pending);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setInterval(() => void flushOfflineQueue().catch(() => undefined), SEND_EVERY);
    return () => clearInterval(timer);
  }, [isWaiting]);

  return {
    messages,
    change: list.change,
    /** A message as the list holds it now: what was drawn, or put aside, may have changed since. */
    latest: (message: Message) => list.get().find((each) => hasKey(each, message.uuid)) ?? message,
    isLoading,
    failure,
    loadNewest,
    retry: () => {
      setFailure(null);
      setLoading(true);
      void loadNewest();
    },
    hasOlder: older.hasMore,
    isLoadingOlder,
    loadOlder: () => void loadOlder(),
  };
}
