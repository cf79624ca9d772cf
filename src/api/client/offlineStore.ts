import AsyncStorage from '@react-native-async-storage/async-storage';

import type { RequestOptions } from './api';
import { lastMember } from './lastMember';
import { parseJson } from './parseJson';
import { serviceTime } from './transport';

const KEY = 'tezi_offline_queue';
const MOST_ENTRIES = 50;

export interface OfflineQueueEntry {
  path: string;
  options: Pick<RequestOptions, 'method' | 'body' | 'headers' | 'title' | 'isTimeless' | 'touches'>;
  /** Also identifies the entry. */
  queuedAt: number;
  /** When the request last left the phone, by the service's clock. */
  sentAt?: number;
  /** Absent in entries of earlier versions. */
  memberUuid?: string;
  /** Why the request is not sent any more. */
  givenUp?: string;
  /** The member has seen why. */
  isTold?: boolean;
}

/**
 * Uuids of the records that the service has created since the app started. A member may write the same
 * message twice: the first is no sign that the second has arrived.
 */
export const madeByService = new Set<unknown>();

export async function readQueue(): Promise<OfflineQueueEntry[]> {
  const stored = parseJson((await AsyncStorage.getItem(KEY).catch(() => null)) ?? '');
  return Array.isArray(stored) ? stored : [];
}

type Listener = (entries: OfflineQueueEntry[]) => void;
const listeners = new Set<Listener>();

/** Calls back with the signed-in member's entries, now and after each change. */
export function watchQueue(listener: Listener): () => void {
  listeners.add(listener);
  void tellListeners();
  return () => void listeners.delete(listener);
}

async function tellListeners(): Promise<void> {
  const member = await lastMember();
  const own = (await readQueue()).filter(({ memberUuid }) => !memberUuid || memberUuid === member);
  listeners.forEach((listener) => listener(own));
}

let lastChange: Promise<void> = Promise.resolve();

/** One change after the other, so that none overwrites a request that was queued meanwhile. */
function change(edit: (queue: OfflineQueueEntry[]) => OfflineQueueEntry[]): Promise<void> {
  lastChange = lastChange.then(async () => {
    const queue = edit(await readQueue());
    await AsyncStorage.setItem(KEY, JSON.stringify(queue)).catch(() => undefined);
    await tellListeners();
  });
  return lastChange;
}

type EntryKey = Pick<OfflineQueueEntry, 'path' | 'queuedAt'>;
const isSame = (one: EntryKey, other: EntryKey) =>
  one.queuedAt === other.queuedAt && one.path === other.path;

export async function enqueue(
  path: string,
  options: OfflineQueueEntry['options'],
  sentAt = serviceTime(),
): Promise<void> {
  const memberUuid = (await lastMember()) ?? undefined;
  let queuedAt = Date.now();
  await change((queue) => {
    while (queue.some((entry) => entry.queuedAt === queuedAt)) queuedAt += 1;
    const entries = [...queue, { path, options, queuedAt, sentAt, memberUuid }];
    const waiting = entries.filter(({ givenUp }) => !givenUp);
    const isTooMany = (entry: OfflineQueueEntry) =>
      waiting.length > MOST_ENTRIES && entry === waiting[0];
    return entries.map((entry) =>
      isTooMany(entry) ? { ...entry, givenUp: "Trop d'envois attendaient une connexion." } : entry,
    );
  });
}

export const dequeue = (done: EntryKey) =>
  change((queue) => queue.filter((entry) => !isSame(entry, done)));

export const updateEntry = (known: EntryKey, changes: Partial<OfflineQueueEntry>) =>
  change((queue) =>
    queue.map((entry) => (isSame(entry, known) ? { ...entry, ...changes } : entry)),
  );
