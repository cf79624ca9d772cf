import AsyncStorage from '@react-native-async-storage/async-storage';

import { currentSession } from '../../platform/device/signedIn';
import type { ApiResponse, RequestOptions } from './api';
import { clearCache } from './cache';
import { serviceTime } from './clock';
import {
  apiErrorMessage,
  BusyError,
  failureOf,
  isTooSoon,
  mayBeMade,
  QueuedError,
  SESSION_EXPIRED,
} from './errors';
import { lastMember } from './lastMember';
import { parseJson } from './parseJson';
import { isOnline } from './queryClient';

const KEY = 'tezi_offline_queue';
const MOST_ENTRIES = 50;

export interface UnsentRequest extends Pick<RequestOptions, 'method' | 'body' | 'touches'> {
  /** Names the request when the member is told that it was given up: "Demande d'emprunt". */
  title?: string;
  /** The request means the same however late it is sent. All others are given up after a day. */
  isTimeless?: boolean;
}

export interface OfflineQueueEntry {
  path: string;
  options: UnsentRequest;
  /** Identifies the entry. */
  queuedAt: number;
  /** When the member made the request, by the service's clock. Absent in entries of earlier versions. */
  madeAt?: number;
  /** When the request last left the phone, by the service's clock. Absent if the service can't have it. */
  sentAt?: number;
  /** Uuids of records that other requests have made: none of them shows that this one has arrived. */
  others?: string[];
  /** Absent in entries of earlier versions. */
  memberUuid?: string;
  /** Why the request is not sent any more. */
  givenUp?: string;
  /** The member has read the reason in `givenUp`. */
  isTold?: boolean;
}

/**
 * Uuids of the records that the service has created since the app started. A member may write the same
 * message twice: the first is no sign that the second has arrived.
 */
export const madeByService = new Set<string>();
const MOST_OTHERS = 10;

const uuidIn = (answer: ApiResponse) => (answer.data as { uuid?: string } | null | undefined)?.uuid;
export function noteMade(answer: ApiResponse): void {
  const uuid = uuidIn(answer);
  if (uuid) madeByService.add(uuid);
}

async function readStored(): Promise<OfflineQueueEntry[]> {
  const stored = parseJson((await AsyncStorage.getItem(KEY)) ?? '');
  return Array.isArray(stored) ? stored.filter((entry) => entry?.path && entry.options) : [];
}
export const readQueue = () => readStored().catch((): OfflineQueueEntry[] => []);

/** Sessions of the entries that are being sent for the first time, by `queuedAt`. They do not show as waiting. */
const underWay = new Map<number, number>();
export const isUnderWay = ({ queuedAt }: Pick<OfflineQueueEntry, 'queuedAt'>) =>
  underWay.get(queuedAt) === currentSession();

/** Sessions of the entries that are being sent again, by `queuedAt`. They still show as waiting. */
const resending = new Map<number, number>();

const TEXT_PATH = /^\/api\/(messages\/[^/]+|corvane\/[^/]+\/messages)$/;
/** A message to a member or in a salon. Messages arrive in the order in which they were written. */
export const isText = ({ path }: Pick<OfflineQueueEntry, 'path'>) => TEXT_PATH.test(path);

type Listener = (entries: OfflineQueueEntry[]) => void;
const listeners = new Map<Listener, boolean>();

/** Tells the member's entries, now and after each change. `isWhole`: also those being sent for the first time. */
export function watchQueue(listener: Listener, isWhole = false): () => void {
  listeners.set(listener, isWhole);
  void tellListeners();
  return () => void listeners.delete(listener);
}

async function tellListeners(): Promise<void> {
  const member = await lastMember();
  const own = (await readQueue()).filter(({ memberUuid }) => !memberUuid || memberUuid === member);
  const waiting = own.filter((entry) => !isUnderWay(entry));
  listeners.forEach((isWhole, listener) => listener(isWhole ? own : waiting));
}

let lastChange: Promise<unknown> = Promise.resolve();

/**
 * One change after the other, so that none overwrites a request that was queued meanwhile. Fails when the
 * phone cannot store it.
 */
function change(edit: (queue: OfflineQueueEntry[]) => OfflineQueueEntry[]): Promise<void> {
  const turn = lastChange.then(async () => {
    const queue = JSON.stringify(edit(await readStored()));
    await AsyncStorage.setItem(KEY, queue).catch(async () => {
      // The store is full. What waits to be sent matters more than stored answers.
      await clearCache();
      await AsyncStorage.setItem(KEY, queue);
    });
    await tellListeners();
  });
  lastChange = turn.catch(() => undefined);
  return turn;
}

type EntryKey = Pick<OfflineQueueEntry, 'path' | 'queuedAt'>;
const isSame = (one: EntryKey, other: EntryKey) =>
  one.queuedAt === other.queuedAt && one.path === other.path;

export async function enqueue(
  path: string,
  options: UnsentRequest,
  isSending = false,
): Promise<OfflineQueueEntry> {
  const now = serviceTime();
  const entry: OfflineQueueEntry = {
    path,
    options,
    queuedAt: Date.now(),
    madeAt: now,
    sentAt: now,
    others: [...madeByService].slice(-MOST_OTHERS),
    memberUuid: (await lastMember()) ?? undefined,
  };
  await change((queue) => {
    while (queue.some(({ queuedAt }) => queuedAt === entry.queuedAt)) entry.queuedAt += 1;
    if (isSending) underWay.set(entry.queuedAt, currentSession());
    const entries = [...queue, entry];
    const waiting = entries.filter(({ givenUp }) => !givenUp);
    const isTooMany = (one: OfflineQueueEntry) =>
      waiting.length > MOST_ENTRIES && one === waiting[0];
    return entries.map((one) =>
      isTooMany(one) ? { ...one, givenUp: "Trop d'envois attendaient une connexion." } : one,
    );
  });
  return entry;
}

/** For a member who has deleted their account: nobody can send their requests any more. */
export async function forgetRequests(): Promise<void> {
  const member = await lastMember();
  const isOther = ({ memberUuid }: OfflineQueueEntry) => !!memberUuid && memberUuid !== member;
  await change((queue) => queue.filter(isOther)).catch(() => undefined);
}

/** `made`: uuid of the record that the service has created. */
export function dequeue(done: EntryKey, made?: string): Promise<void> {
  underWay.set(done.queuedAt, currentSession());
  const withOther = (entry: OfflineQueueEntry) =>
    made && entry.path === done.path
      ? { ...entry, others: [...(entry.others ?? []), made] }
      : entry;
  return change((queue) => queue.filter((entry) => !isSame(entry, done)).map(withOther)).catch(
    () => undefined,
  );
}

export const updateEntry = (known: EntryKey, changes: Partial<OfflineQueueEntry>) =>
  change((queue) =>
    queue.map((entry) => (isSame(entry, known) ? { ...entry, ...changes } : entry)),
  ).catch(() => undefined);

/** Called before an unsent request is sent again. Undefined when the member has deleted it. */
export async function startResend(known: EntryKey): Promise<OfflineQueueEntry | undefined> {
  let latest: OfflineQueueEntry | undefined;
  const start = (entry: OfflineQueueEntry) => {
    if (!isSame(entry, known)) return entry;
    resending.set(entry.queuedAt, currentSession());
    latest = { ...entry, sentAt: serviceTime(), givenUp: undefined };
    return latest;
  };
  await change((queue) => queue.map(start)).catch(() => undefined);
  return latest;
}
export const isResending = ({ queuedAt }: EntryKey) => resending.get(queuedAt) === currentSession();
export const endResend = ({ queuedAt }: EntryKey) => resending.delete(queuedAt);

/** Deletes a waiting request and returns it. Undefined when it is being sent or has arrived. */
export async function withdraw(known: EntryKey): Promise<OfflineQueueEntry | undefined> {
  let withdrawn: OfflineQueueEntry | undefined;
  await change((queue) => {
    const isBusy = isResending(known) || isUnderWay(known);
    withdrawn = isBusy ? undefined : queue.find((entry) => isSame(entry, known));
    return queue.filter((entry) => entry !== withdrawn);
  }).catch(() => {
    withdrawn = undefined;
  });
  return withdrawn;
}

/** An earlier text of the same conversation has not arrived yet. */
const isBehind = async (entry: OfflineQueueEntry) =>
  isText(entry) &&
  (await readQueue()).some(
    ({ path, queuedAt, memberUuid, givenUp }) =>
      path === entry.path &&
      queuedAt < entry.queuedAt &&
      memberUuid === entry.memberUuid &&
      !givenUp,
  );

/**
 * Stores a request on the phone before sending it, since Android may end the app at any moment. The request stays
 * there for later when the service cannot be reached or is out of order, and a text also when an earlier one waits.
 * A refused text stays until the member sends it again or deletes it.
 */
export async function sendOrKeep<Answer extends ApiResponse>(
  path: string,
  options: UnsentRequest,
  send: () => Promise<Answer>,
): Promise<Answer> {
  const session = currentSession();
  const entry = await enqueue(path, options, true).catch(() => null);
  // The phone could not store the request: the member must not be told that it leaves later.
  if (!entry) return send();
  const stay = async (changes: Partial<OfflineQueueEntry>) => {
    underWay.delete(entry.queuedAt);
    await updateEntry(entry, changes);
  };
  const giveUp = (refusal: unknown) =>
    isText(entry) ? stay({ givenUp: apiErrorMessage(refusal), isTold: true }) : dequeue(entry);
  if (await isBehind(entry)) {
    await stay({ sentAt: undefined });
    throw new QueuedError();
  }
  const wasConnected = isOnline();
  try {
    // The member has signed out: the request would go out in the next member's name.
    if (session !== currentSession()) throw new Error(SESSION_EXPIRED);
    const answer = await send();
    if (answer.success) await dequeue(entry, uuidIn(answer));
    else if (isTooSoon(answer)) throw new BusyError(429);
    else await giveUp(answer);
    return answer;
  } catch (error) {
    const failure = failureOf(error);
    const isForLater = failure === 'cut' || failure === 'busy';
    if (isForLater || failure === 'signedOut')
      await stay(mayBeMade(error, wasConnected) ? {} : { sentAt: undefined });
    else await giveUp(error);
    throw isForLater ? new QueuedError(failure === 'busy') : error;
  }
}
