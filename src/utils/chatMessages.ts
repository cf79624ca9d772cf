import { isSince } from '../api/client/clock';
import type { Flag } from '../api/client/oneForm';

/** Set only on messages sent from this phone. */
interface LocalFields {
  /** Given before the service knows the message, and kept afterwards, so that its row does not jump. */
  tempId?: string;
  server_uuid?: string;
  pending?: boolean;
  /** Set while the message waits for a connection. Identifies its request in the phone's queue. */
  queuedAt?: number;
  failed?: boolean;
}

export interface ChatMessage extends LocalFields {
  uuid: string;
  id?: number;
  content: string;
  created_at: string;
  /** The service may go on listing a deleted message, which then shows as deleted. */
  is_deleted?: Flag;
}

const LOCAL = 'local-';
/** The row of a text that is not sent yet. */
export function newRow(content: string, now: number) {
  const tempId = LOCAL + Math.random().toString(36).slice(2);
  const created_at = new Date(now).toISOString();
  return { uuid: tempId, tempId, content, created_at, pending: true, failed: false };
}

/** Undefined for a message that the service does not have yet: it would refuse a reply with that key. */
export const keyToAnswer = (key?: string) => (key?.startsWith(LOCAL) ? undefined : key);

export const serviceKey = ({ uuid, server_uuid }: ChatMessage) => server_uuid ?? uuid;

export const hasKey = (message: ChatMessage, key: string) =>
  message.uuid === key || message.server_uuid === key;

export const isWaiting = ({ pending, failed }: ChatMessage) => !!pending || !!failed;

/** The text waits on the phone for a connection, or could not be sent. */
export const isUnsent = ({ queuedAt, failed }: ChatMessage) => !!queuedAt || !!failed;

interface SentText {
  content: string;
  /** By the service's clock. */
  sentAt: number;
  /** Keys of messages that other requests have made: none of them is this text. */
  others?: string[];
}

/** Whether an own message from the service is this text. Members repeat themselves, so the words alone do not tell. */
export const isSentText = (message: ChatMessage, { content, sentAt, others = [] }: SentText) =>
  message.content === content &&
  isSince(message.created_at, sentAt) &&
  !others.includes(serviceKey(message));

/**
 * Finds the local row of an own message that has just come from the service. Of several, the one being sent
 * comes first, then waiting ones, then failed ones.
 */
function rowOf<Message extends ChatMessage>(list: Message[], { content }: Message) {
  const rows = list.filter(
    (each) => isWaiting(each) && !each.server_uuid && each.content === content,
  );
  return (
    rows.find(({ pending, queuedAt }) => pending && !queuedAt) ??
    rows.find(({ pending }) => pending) ??
    rows[0]
  );
}

function completed<Message extends ChatMessage>(row: Message, said: Message): Message {
  if (!row.tempId) return { ...row, ...said };
  const { uuid, tempId, server_uuid } = row;
  return {
    ...row,
    ...said,
    // The member can react to a text before the service knows it.
    ...(!server_uuid && 'reactions' in row && { reactions: row.reactions }),
    uuid,
    tempId,
    server_uuid: said.uuid,
    queuedAt: undefined,
    pending: false,
    failed: false,
  };
}

/** The phone and the service may write the same moment in different zones. */
export const timeOf = ({ created_at }: Pick<ChatMessage, 'created_at'>) => Date.parse(created_at);

const isLater = (one: ChatMessage, other: ChatMessage) =>
  timeOf(one) === timeOf(other) ? (one.id ?? 0) > (other.id ?? 0) : timeOf(one) > timeOf(other);

/** Puts a message from the service where the service has it: everybody reads the same order. */
function inPlace<Message extends ChatMessage>(list: Message[], message: Message): Message[] {
  const others = list.filter(({ uuid }) => uuid !== message.uuid);
  const before = others.findLastIndex((each) => !each.pending && !isLater(each, message));
  return [...others.slice(0, before + 1), message, ...others.slice(before + 1)];
}

/** Applies the answer to a sent text. The live channel may already have brought a newer version. */
export function withAnswer<Message extends ChatMessage>(
  list: Message[],
  tempId: string,
  sent?: Message,
): Message[] {
  const row = list.find((each) => each.tempId === tempId);
  if (!row) return list;
  if (sent && !row.server_uuid) return inPlace(list, completed(row, sent));
  return list.map((each) => (each === row ? { ...row, pending: false, failed: false } : each));
}

/** Adds or updates a message from the live channel. Own messages come back on it too. */
export function withLiveMessage<Message extends ChatMessage>(
  list: Message[],
  message: Message,
  isOwn: boolean,
): Message[] {
  let known = list.find((each) => hasKey(each, message.uuid));
  if (!known) {
    const oldest = list.find((each) => !isWaiting(each));
    // An edit of an older message that is not loaded yet.
    if (oldest && timeOf(message) < timeOf(oldest)) return list;
    if (isOwn) known = rowOf(list, message);
  }
  return inPlace(list, known ? completed(known, message) : message);
}

interface Merge<Message> {
  /** The list when the page was requested. */
  before: Message[];
  isOwn: (message: Message) => boolean;
  /** Keeps the older pages, unless messages between them and this page would be missing. */
  keepsOlder?: boolean;
}

/**
 * Merges a reloaded newest page. Messages that the service did not know yet stay at the end: those being
 * sent, and those that arrived while the page was loading.
 */
export function withNewestPage<Message extends ChatMessage>(
  list: Message[],
  page: Message[],
  { before, isOwn, keepsOlder = false }: Merge<Message>,
): Message[] {
  const keys = new Set(page.map(({ uuid }) => uuid));
  const isHeld = (message: Message) => keys.has(serviceKey(message));
  const held = new Map(list.filter(isHeld).map((each) => [serviceKey(each), each]));
  const delivered = new Set<Message>();
  const rows = page.map((message) => {
    const isSame = (each: Message) =>
      !delivered.has(each) &&
      isSentText(message, { content: each.content, sentAt: Date.parse(each.created_at) });
    const known =
      held.get(message.uuid) ?? (isOwn(message) ? rowOf(list.filter(isSame), message) : undefined);
    if (!known?.tempId) return message;
    delivered.add(known);
    // The row keeps its local key: an open answer or correction refers to it.
    return { ...message, uuid: known.uuid, tempId: known.tempId, server_uuid: message.uuid };
  });

  const older: Message[] = [];
  const later: Message[] = [];
  const asked = new Set(before.map(serviceKey));
  const first = page[0] ? timeOf(page[0]) : 0;
  for (const message of list) {
    if (isHeld(message) || delivered.has(message)) continue;
    const isOlder = timeOf(message) < first;
    if (isWaiting(message) || !(isOlder || asked.has(serviceKey(message)))) later.push(message);
    else if (isOlder) older.push(message);
  }
  return [...(keepsOlder && held.size > 0 ? older : []), ...rows, ...later];
}

/** Pages shift when new messages come, so the older page may repeat some. */
export function withOlderPage<Message extends ChatMessage>(
  list: Message[],
  page: Message[],
): Message[] {
  const known = new Set(list.map(serviceKey));
  return [...page.filter(({ uuid }) => !known.has(uuid)), ...list];
}

interface Reaction {
  emoji: string;
  count: number;
}

/** Adds or removes this member's reaction. `mine` names the field that marks own reactions. */
export function withPress<Mine extends string, Each extends Reaction & { [key in Mine]: unknown }>(
  reactions: Each[] | null | undefined,
  emoji: string,
  mine: Mine,
): Each[] {
  const all = reactions ?? [];
  if (!all.some((each) => each.emoji === emoji)) {
    return [...all, { emoji, count: 1, [mine]: true } as unknown as Each];
  }
  return all
    .map((each) =>
      each.emoji === emoji
        ? { ...each, count: each.count + (each[mine] ? -1 : 1), [mine]: !each[mine] }
        : each,
    )
    .filter(({ count }) => count > 0);
}
