import { api } from './client';
import { failureOf, UnreadableError } from './errors';
import { hasArrived } from './hasArrived';
import { lastMember } from './lastMember';
import { dequeue, readQueue, type OfflineQueueEntry } from './offlineStore';
import { currentSession, getToken } from './session';
import { API_BASE } from './transport';

const LONGEST_WAIT = 24 * 3600 * 1000;

type Outcome = 'delivered' | 'kept' | 'expired' | 'failed';

async function replay(entry: OfflineQueueEntry): Promise<Outcome> {
  const { path, options, queuedAt } = entry;
  if (!options.isTimeless && Date.now() - queuedAt > LONGEST_WAIT) return 'expired';
  const isThere = await hasArrived(entry).catch(() => null);
  if (isThere !== false) return isThere ? 'delivered' : 'kept';
  try {
    // Whatever was cut waits for the next time, when it is asked for again.
    await api.post(path, undefined, { retries: 0, ...options });
    return 'delivered';
  } catch (error) {
    const failure = failureOf(error);
    if (failure === 'forbidden') return 'expired';
    // A gateway's page would come again.
    if (error instanceof UnreadableError || failure === 'unsent') return 'failed';
    return 'kept';
  }
}

let replaying = false;

/**
 * Sends what the signed-in member did while offline, oldest first. `onDropped` learns how many
 * sends were given up: too old or refused, and failed.
 */
export async function flushOfflineQueue({
  onDropped,
}: { onDropped?: (expired: number, failed: number) => void } = {}): Promise<void> {
  if (!API_BASE || replaying) return;
  replaying = true;
  try {
    const session = currentSession();
    const counts = { delivered: 0, kept: 0, expired: 0, failed: 0 };
    const member = await lastMember();
    for (const entry of await readQueue()) {
      // The tokens may go with the first entry: the refusal of the next would count as its delivery.
      if (session !== currentSession() || !(await getToken())) break;
      if (entry.memberUuid && entry.memberUuid !== member) continue;
      const outcome = await replay(entry);
      counts[outcome] += 1;
      if (outcome !== 'kept') await dequeue(entry);
    }
    if (counts.expired + counts.failed > 0) onDropped?.(counts.expired, counts.failed);
  } finally {
    replaying = false;
  }
}
