import AsyncStorage from '@react-native-async-storage/async-storage';

import type { RequestOptions } from './client';
import { lastMember } from './lastMember';
import { parseJson } from '../utils/parseJson';

const KEY = 'tezi_offline_queue';
const MOST_ENTRIES = 50;

export interface OfflineQueueEntry {
  path: string;
  options: Pick<RequestOptions, 'method' | 'body' | 'headers' | 'isTimeless' | 'touches'>;
  queuedAt: number;
  /** Who was signed in; absent in entries of earlier versions. */
  memberUuid?: string;
}

/**
 * The keys of what the service has said it made since the app started. A text written twice stands
 * there twice: the first is no sign that the second has arrived.
 */
export const madeByService = new Set<unknown>();

export async function readQueue(): Promise<OfflineQueueEntry[]> {
  const stored = parseJson((await AsyncStorage.getItem(KEY).catch(() => null)) ?? '');
  return Array.isArray(stored) ? stored : [];
}

let lastChange: Promise<void> = Promise.resolve();

/** Changes follow one another, or a send queued during a replay would be written over. */
function change(edit: (queue: OfflineQueueEntry[]) => OfflineQueueEntry[]): Promise<void> {
  lastChange = lastChange.then(async () => {
    const queue = edit(await readQueue());
    await AsyncStorage.setItem(KEY, JSON.stringify(queue)).catch(() => undefined);
  });
  return lastChange;
}

/** A text that waits for a connection. */
export interface KeptText {
  content: string;
  replyToUuid?: string;
  /** The same in a salon. */
  reply_to_uuid?: string | null;
  keptAt: number;
}

/** What the signed-in member has written to a conversation, and has not left yet. */
export async function keptTexts(path: string): Promise<KeptText[]> {
  const member = await lastMember();
  return (await readQueue())
    .filter((entry) => entry.path === path && entry.memberUuid === member)
    .map(({ options, queuedAt }) => ({
      ...(parseJson(options.body ?? '') as KeptText),
      keptAt: queuedAt,
    }));
}

export async function enqueue(
  path: string,
  options: OfflineQueueEntry['options'],
): Promise<void> {
  const memberUuid = (await lastMember()) ?? undefined;
  const entry = { path, options, queuedAt: Date.now(), memberUuid };
  await change((queue) => [...queue.slice(1 - MOST_ENTRIES), entry]);
}

export function dequeue(entry: OfflineQueueEntry): Promise<void> {
  const text = JSON.stringify(entry);
  return change((queue) => {
    const index = queue.findIndex((other) => JSON.stringify(other) === text);
    return queue.filter((_, i) => i !== index);
  });
}
