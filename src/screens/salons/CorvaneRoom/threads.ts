import type { SalonMessage } from '../../../api/salons';
import { serviceKey, type ChatMessage } from '../../../utils/chatMessages';
import { formatDay } from '../../../utils/dates';

export type RoomMessage = SalonMessage & ChatMessage;
export type ThreadOrder = 'chrono' | 'reactions';

/** A message as the list draws it: the first of a thread, or an answer below it. */
export interface ThreadRow {
  message: RoomMessage;
  /** 0 for the first message of a thread, 1 for an answer to it, 2 for an answer to that. */
  depth: number;
  /** By which the thread is opened and closed. */
  thread: string;
  isOpen: boolean;
  /** At every depth. */
  replyCount: number;
  /** To the thread's first message. */
  reactionCount: number;
  /** Written above the first message of a day. */
  day: string | null;
}

const byTime = (a: RoomMessage, b: RoomMessage) =>
  a.created_at < b.created_at ? -1 : Number(a.created_at > b.created_at);

const reactionsTo = ({ reactions }: RoomMessage) =>
  (reactions ?? []).reduce((sum, { count }) => sum + (Number(count) || 0), 0);

/** Finds what a message answers, as long as that is among the messages. */
function createParents(messages: RoomMessage[]) {
  const byKey = new Map<string, RoomMessage>();
  for (const message of messages) byKey.set(message.uuid, message);
  for (const message of messages) {
    const { server_uuid: key } = message;
    if (key && !byKey.has(key)) byKey.set(key, message);
  }
  return ({ reply_to_uuid: key }: RoomMessage) => (key ? byKey.get(key) : undefined);
}

/** The first message of the thread that a message stands in. */
export function threadOf(messages: RoomMessage[], message: RoomMessage): RoomMessage {
  const parentOf = createParents(messages);
  const passed = new Set<RoomMessage>();
  let first = message;
  for (let next = parentOf(first); next && !passed.has(next); next = parentOf(first)) {
    passed.add(first);
    first = next;
  }
  return first;
}

const rows = new WeakMap<RoomMessage, ThreadRow>();

/** The same row as before while it says the same: the list draws it again only when it changes. */
function kept(row: ThreadRow): ThreadRow {
  const known = rows.get(row.message);
  const isSame =
    known && (Object.keys(row) as (keyof ThreadRow)[]).every((key) => known[key] === row[key]);
  if (isSame) return known;
  rows.set(row.message, row);
  return row;
}

/** The messages as threads; of a closed one only the first message shows. */
export function threadRows(
  messages: RoomMessage[],
  order: ThreadOrder,
  open: ReadonlySet<string>,
): ThreadRow[] {
  const parentOf = createParents(messages);
  const answers = new Map<RoomMessage, RoomMessage[]>();
  const firsts: RoomMessage[] = [];
  for (const message of [...messages].sort(byTime)) {
    const parent = parentOf(message);
    if (!parent) firsts.push(message);
    else if (answers.has(parent)) answers.get(parent)!.push(message);
    else answers.set(parent, [message]);
  }

  const below = (parent: RoomMessage, depth: number): { message: RoomMessage; depth: number }[] =>
    (answers.get(parent) ?? []).flatMap((message) => [
      { message, depth },
      ...below(message, depth + 1),
    ]);
  const threads = firsts.map((first) => {
    const replies = below(first, 1);
    const reactionCount = reactionsTo(first);
    return { first, replies, reactionCount, score: reactionCount + 2 * replies.length };
  });
  if (order === 'reactions') {
    threads.sort((a, b) => b.score - a.score || byTime(b.first, a.first));
  }

  let lastDay: string | null = null;
  return threads.flatMap(({ first, replies, reactionCount }) => {
    const thread = serviceKey(first);
    const isOpen = open.has(thread);
    const shared = { thread, isOpen, replyCount: replies.length, reactionCount };
    const day = formatDay(first.created_at);
    const row = kept({ message: first, depth: 0, day: day === lastDay ? null : day, ...shared });
    const shown = isOpen ? replies : [];
    // After the answers of another day, the next message says its own again.
    lastDay = shown.length > 0 ? null : day;
    return [row, ...shown.map((reply) => kept({ ...reply, day: null, ...shared }))];
  });
}
