import type { SalonMessage } from '../../../api/salons';
import { serviceKey, timeOf, type ChatMessage } from '../../../utils/chatMessages';
import { formatDay } from '../../../utils/dates';

export type RoomMessage = SalonMessage & ChatMessage;
export type ThreadOrder = 'chrono' | 'reactions';

export interface ThreadRow {
  message: RoomMessage;
  /** 0 for the first message of a thread, 1 for an answer to it, 2 for an answer to that. */
  depth: number;
  /** The key of the thread's first message: opens and closes the thread. */
  thread: string;
  isOpen: boolean;
  /** All answers of the thread, at every depth. */
  replyCount: number;
  /** To the thread's first message. */
  reactionCount: number;
  /** Stands above the first message of a day. */
  day: string | null;
}

const byTime = (a: RoomMessage, b: RoomMessage) => timeOf(a) - timeOf(b);

const reactionsTo = ({ reactions }: RoomMessage) =>
  (reactions ?? []).reduce((sum, { count }) => sum + (Number(count) || 0), 0);

function createParentFinder(messages: RoomMessage[]) {
  const byKey = new Map<string, RoomMessage>();
  for (const message of messages) byKey.set(message.uuid, message);
  for (const message of messages) {
    const { server_uuid: key } = message;
    if (key && !byKey.has(key)) byKey.set(key, message);
  }
  return ({ reply_to_uuid: key }: RoomMessage) => (key ? byKey.get(key) : undefined);
}

export function firstOfThread(messages: RoomMessage[], message: RoomMessage): RoomMessage {
  const parentOf = createParentFinder(messages);
  // Two messages that answer each other would loop for ever.
  const passed = new Set<RoomMessage>();
  let first = message;
  for (let next = parentOf(first); next && !passed.has(next); next = parentOf(first)) {
    passed.add(first);
    first = next;
  }
  return first;
}

const rows = new WeakMap<RoomMessage, ThreadRow>();

/** The list draws again only rows that are new objects, so an unchanged row keeps its earlier one. */
function unchanged(row: ThreadRow): ThreadRow {
  const known = rows.get(row.message);
  const isSame =
    known && (Object.keys(row) as (keyof ThreadRow)[]).every((key) => known[key] === row[key]);
  if (isSame) return known;
  rows.set(row.message, row);
  return row;
}

export function threadRows(
  messages: RoomMessage[],
  order: ThreadOrder,
  open: ReadonlySet<string>,
): ThreadRow[] {
  const parentOf = createParentFinder(messages);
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
    const row = unchanged({
      message: first,
      depth: 0,
      day: day === lastDay ? null : day,
      ...shared,
    });
    // An answer that was not sent shows in a closed thread too, or the member could not send it again.
    const shown = isOpen ? replies : replies.filter(({ message }) => message.failed);
    // Answers may be of other days: the next thread names its day again.
    lastDay = shown.length > 0 ? null : day;
    return [row, ...shown.map((reply) => unchanged({ ...reply, day: null, ...shared }))];
  });
}
