/** What only this phone knows of a message that it has sent. */
interface LocalCopy {
  /** Its key until the service has given one; the row keeps it, so that it does not jump. */
  tempId?: string;
  /** The service's key, once accepted. */
  server_uuid?: string;
  /** On its way, or waiting for a connection. */
  pending?: boolean;
  /** The phone has kept it, for when there is a connection: tells it from its other kept requests. */
  keptAt?: number;
  failed?: boolean;
}

/** A message of a conversation or of a salon, as its list holds it. */
export interface ChatMessage extends LocalCopy {
  uuid: string;
  content: string;
  created_at: string;
}

export const newLocalId = () =>
  `local-${Date.now()}-${Math.random().toString(36).slice(2, 8)}`;

/** By which the service knows a message. */
export const serviceKey = ({ uuid, server_uuid }: ChatMessage) => server_uuid ?? uuid;

export const hasKey = (message: ChatMessage, key: string) =>
  message.uuid === key || message.server_uuid === key;

const isWaiting = ({ pending, failed }: ChatMessage) => !!pending || !!failed;

/** The phone's clock and the service's may differ by this much. */
const CLOCKS_APART = 5 * 60_000;

const isSince = (copy: ChatMessage, { created_at }: ChatMessage) =>
  Date.parse(created_at) > Date.parse(copy.created_at) - CLOCKS_APART;

/**
 * The copy of an own message whose answer was lost or is still to come: its text tells it. Of several
 * with one text, the one on its way is meant, before those that wait and those that failed.
 */
function copyOf<Message extends ChatMessage>(list: Message[], { content }: Message) {
  const copies = list.filter((each) => isWaiting(each) && !each.server_uuid && each.content === content);
  return (
    copies.find(({ pending, keptAt }) => pending && !keptAt) ??
    copies.find(({ pending }) => pending) ??
    copies[0]
  );
}

/** The copy with what the service says of it. */
export const completed = <Message extends ChatMessage>(copy: Message, said: Message): Message => ({
  ...copy,
  ...said,
  uuid: copy.uuid,
  ...(copy.tempId && { tempId: copy.tempId, server_uuid: said.uuid, pending: false, failed: false }),
});

/** A message that came on the channel: new, an own one's echo, or one that has changed. */
export function withLiveMessage<Message extends ChatMessage>(
  list: Message[],
  message: Message,
  isOwn: boolean,
): Message[] {
  let known = list.find((each) => hasKey(each, message.uuid));
  if (!known) {
    const oldest = list.find((each) => !isWaiting(each));
    // A change to a message on a page that is not read yet.
    if (oldest && message.created_at < oldest.created_at) return list;
    if (isOwn) known = copyOf(list, message);
  }
  if (!known) return [...list, message];
  return list.map((each) => (each === known ? completed(each, message) : each));
}

interface Merge<Message> {
  /** The list as it was when the page was asked for. */
  before: Message[];
  isOwn: (message: Message) => boolean;
  /** Keeps the older pages, unless so much has come that something would be missing between. */
  keepsOlder?: boolean;
}

/**
 * The newest page in place of what the list held of it. What the service cannot have known stays at
 * the end: copies on their way, and messages that came while the page was on its way.
 */
export function withNewestPage<Message extends ChatMessage>(
  list: Message[],
  page: Message[],
  { before, isOwn, keepsOlder = false }: Merge<Message>,
): Message[] {
  const keys = new Set(page.map(({ uuid }) => uuid));
  const isHeld = (message: Message) => keys.has(serviceKey(message));
  const held = new Set(list.filter(isHeld).map(serviceKey));
  const delivered = new Set<Message>();
  for (const message of page) {
    if (held.has(message.uuid) || !isOwn(message)) continue;
    const copy = copyOf(
      list.filter((each) => !delivered.has(each) && isSince(each, message)),
      message,
    );
    if (copy) delivered.add(copy);
  }

  const older: Message[] = [];
  const later: Message[] = [];
  const asked = new Set(before.map(serviceKey));
  const first = page[0]?.created_at ?? '';
  for (const message of list) {
    if (isHeld(message) || delivered.has(message)) continue;
    const isOlder = message.created_at < first;
    if (isWaiting(message) || !(isOlder || asked.has(serviceKey(message)))) later.push(message);
    else if (isOlder) older.push(message);
  }
  return [...(keepsOlder && held.size > 0 ? older : []), ...page, ...later];
}

/** An older page in front; it repeats as many messages as have come since the newest was read. */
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

/** The reactions after this member's press; `mine` is the field that marks the own ones. */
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
