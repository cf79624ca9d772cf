import { NavigationContext } from '@react-navigation/native';
import { replaceEqualDeep } from '@tanstack/react-query';
import { use, useEffect, useEffectEvent, useRef, useState } from 'react';

import type { ApiResponse } from '../api/client/api';
import { isDone, outcomeOf } from '../api/client/attempt';
import { loadCache, saveCache } from '../api/client/cache';
import { apiErrorMessage, RefusedError } from '../api/client/errors';
import {
  hasKey,
  isWaiting,
  keyToAnswer,
  serviceKey,
  withNewestPage,
  withOlderPage,
  type ChatMessage,
} from '../utils/chatMessages';
import type { StoreAs } from './useStoredAnswer';

interface Options<Message> {
  /** Page 1 has the newest messages. Within a page, the oldest come first. */
  ask: (page: number) => Promise<ApiResponse<Message[]>>;
  isOwn: (message: Message) => boolean;
  /** Where members can delete messages, none may be left. Elsewhere an empty page is a slip of the service. */
  mayBecomeEmpty?: boolean;
  storeAs: StoreAs<Message[]>;
}

const MOST_STORED = 60;

/** Kept outside React's state, so that a late answer merges into the current list. */
function createList<Message extends ChatMessage>(draw: (list: Message[]) => void) {
  let list: Message[] = [];
  let waiting: (() => void)[] = [];
  const turns = new Map<string, Promise<unknown>>();

  const find = (key: string) => list.find((each) => hasKey(each, key));
  const atRest = async (uuid: string, isBusy: (message: Message) => boolean) => {
    for (;;) {
      const message = find(uuid);
      if (!message || !isBusy(message)) return message;
      await new Promise<void>((resolve) => waiting.push(resolve));
    }
  };
  const keyOnceSent = async (message: Message): Promise<string> => {
    const latest = (await atRest(message.uuid, ({ pending }) => !!pending)) ?? message;
    const key = latest.failed ? undefined : keyToAnswer(serviceKey(latest));
    if (!key) throw new RefusedError('Ce message vient de partir. Réessayez.');
    return key;
  };
  return {
    /** The current list. `messages` is updated only when the page is drawn. */
    get: () => list,
    find,
    change(apply: (list: Message[]) => Message[]) {
      const next = apply(list);
      if (next === list) return;
      list = next;
      draw(next);
      const told = waiting;
      waiting = [];
      told.forEach((tell) => tell());
    },
    afterSending: ({ uuid }: Message) =>
      atRest(uuid, ({ pending, queuedAt }) => !!pending && !queuedAt),
    /** Edits, reactions and deletions are sent in order, and only after the message itself. */
    async inTurn<Answer>(
      message: Message,
      send: (key: string) => Promise<Answer>,
    ): Promise<Answer> {
      const before = turns.get(message.uuid);
      const sent = (async () => {
        await before?.catch(() => undefined);
        return send(await keyOnceSent(message));
      })();
      turns.set(message.uuid, sent);
      return sent;
    },
  };
}

/** Keeps unchanged objects, so that their rows do not render again. */
const unchanged = <Message extends ChatMessage>(list: Message[], next: Message[]) =>
  next.map((message) => {
    const known = list.find((each) => hasKey(each, message.uuid));
    return known ? replaceEqualDeep(known, message) : message;
  });

export function useChatPages<Message extends ChatMessage>({
  ask,
  isOwn,
  mayBecomeEmpty = false,
  storeAs,
}: Options<Message>) {
  const screen = use(NavigationContext);
  const [messages, draw] = useState<Message[]>([]);
  const [list] = useState(() => createList(draw));
  const [isLoading, setLoading] = useState(true);
  const [failure, setFailure] = useState<string | null>(null);
  const [older, setOlder] = useState({ page: 1, hasMore: false });
  const [isLoadingOlder, setLoadingOlder] = useState(false);
  const requests = useRef({ asked: 0, applied: 0, running: 0, older: null as object | null });
  /** The service's keys of deleted messages: a page requested before must not bring them back. */
  const [deleted] = useState(() => new Set<string>());

  const change: typeof list.change = (apply) => {
    const before = list.get();
    list.change(apply);
    if (list.get().length >= before.length) return;
    for (const row of before) if (!list.find(row.uuid)) deleted.add(serviceKey(row));
  };

  /** For a message that another member has deleted. It may still be on its way here. */
  const remove = (key: string) => {
    deleted.add(key);
    list.change((now) => now.filter((each) => !hasKey(each, key)));
  };

  /**
   * `quietly` keeps older pages and hides failures. It does nothing while another page is in front, since loading
   * marks messages as read.
   */
  const loadNewest = async ({ quietly = false } = {}): Promise<boolean> => {
    if (quietly && screen?.isFocused() === false) return false;
    const before = list.get();
    const number = (requests.current.asked += 1);
    requests.current.running += 1;
    const answer = await outcomeOf(ask(1));
    requests.current.running -= 1;
    if (number < requests.current.applied) return true;
    const hasFailed = !isDone(answer);
    if (hasFailed && quietly) return false;
    setLoading(false);
    if (hasFailed) {
      const text = answer instanceof Error ? apiErrorMessage(answer) : answer.message;
      setFailure(text || 'Impossible de charger les messages.');
      return false;
    }
    requests.current.applied = number;
    const newest = (answer.data ?? []).filter(
      ({ uuid, is_deleted }) => is_deleted || !deleted.has(uuid) || list.find(uuid),
    );
    // If this page is the whole chat, older messages in the list have been deleted.
    const mayHaveOlder = quietly && answer.pagination?.hasMore !== false;
    setFailure(null);
    if (quietly && newest.length === 0 && !(mayBecomeEmpty && answer.data)) return true;
    const first = list.get()[0]?.uuid;
    list.change((now) =>
      unchanged(now, withNewestPage(now, newest, { before, isOwn, keepsOlder: mayHaveOlder })),
    );
    const keepsOlder = quietly && list.find(newest[0]?.uuid ?? '') !== list.get()[0];
    // Older messages may come from the phone's store, before any older page was loaded.
    setOlder((now) =>
      keepsOlder && now.page > 1 ? now : { page: 1, hasMore: answer.pagination?.hasMore ?? false },
    );
    if (first !== list.get()[0]?.uuid) {
      // The list now starts elsewhere, so an older page still loading no longer fits.
      requests.current.older = null;
      setLoadingOlder(false);
    }
    return true;
  };

  /** If the newest page was loading during the change, it may not include the change: load it again. */
  const inTurn: typeof list.inTurn = async (message, send) => {
    const { asked, running } = requests.current;
    const answer = await list.inTurn(message, send);
    if (running > 0 || requests.current.asked > asked) void loadNewest({ quietly: true });
    return answer;
  };

  const loadOlder = async () => {
    if (!older.hasMore || requests.current.older) return;
    const mine = {};
    requests.current.older = mine;
    setLoadingOlder(true);
    const page = older.page + 1;
    const answer = await ask(page).catch(() => null);
    if (requests.current.older !== mine) return;
    requests.current.older = null;
    setLoadingOlder(false);
    if (!answer?.success) return;
    list.change((now) => withOlderPage(now, answer.data ?? []));
    setOlder({ page, hasMore: answer.pagination?.hasMore ?? false });
  };

  // After each change, not only after loading, so that the stored chat is complete without a network.
  const store = useEffectEvent(() => {
    const known = messages.filter((each) => !isWaiting(each)).slice(-MOST_STORED);
    void saveCache(storeAs.name, known, storeAs);
  });
  useEffect(() => {
    if (!isLoading) store();
  }, [messages, isLoading]);

  const { name, key } = storeAs;
  const onOpen = useEffectEvent((stored: Message[]) => {
    list.change((now) => [...stored, ...now]);
    void loadNewest();
  });
  useEffect(() => {
    void loadCache<Message[]>(name, { key }).then((stored) => onOpen(stored?.data ?? []));
  }, [name, key]);

  return {
    ...list,
    messages,
    change,
    remove,
    inTurn,
    latest: (message: Message) => list.find(message.uuid) ?? message,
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
