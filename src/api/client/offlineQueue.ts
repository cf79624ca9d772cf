import { oneTabAtATime } from '../../platform/device/otherTabs';
import { api } from './api';
import { apiErrorMessage, failureOf } from './errors';
import { hasArrived } from './hasArrived';
import { lastMember } from './lastMember';
import { dequeue, readQueue, updateEntry, type OfflineQueueEntry } from './offlineStore';
import { currentSession, getToken } from './session';
import { API_BASE, serviceTime } from './transport';

const LONGEST_WAIT = 24 * 3600 * 1000;

/** The service has it already: its first answer was lost. */
const ALREADY_THERE = /^(ALREADY_|DEDUPLICATED)/;

interface Outcome {
  kind: 'delivered' | 'kept' | 'expired' | 'failed';
  reason?: string;
}

async function replay(entry: OfflineQueueEntry, session: number): Promise<Outcome> {
  const { path, options, queuedAt } = entry;
  if (!options.isTimeless && Date.now() - queuedAt > LONGEST_WAIT) {
    return { kind: 'expired', reason: 'Pas de connexion depuis plus de 24 heures.' };
  }
  try {
    if (await hasArrived(entry)) return { kind: 'delivered' };
    await updateEntry(entry, { sentAt: serviceTime() });
    // Somebody else may have signed in meanwhile.
    if (session !== currentSession()) return { kind: 'kept' };
    const { success, ...answer } = await api.post(path, undefined, {
      ...options,
      retries: 0,
      isPatient: true,
    });
    if (success || ALREADY_THERE.test(answer.code ?? answer.error_code ?? ''))
      return { kind: 'delivered' };
    return { kind: 'failed', reason: apiErrorMessage(answer) };
  } catch (error) {
    const failure = failureOf(error);
    if (failure === 'forbidden') return { kind: 'expired', reason: apiErrorMessage(error) };
    if (failure === 'unsent' || failure === 'refused')
      return { kind: 'failed', reason: apiErrorMessage(error) };
    return { kind: 'kept' };
  }
}

let replaying = false;

/**
 * Sends the signed-in member's kept requests, oldest first. Those that are refused or too old stay, with
 * the reason, until the member has been told. `onDropped` gets their numbers.
 */
export async function flushOfflineQueue({
  onDropped,
}: { onDropped?: (expired: number, failed: number) => void } = {}): Promise<void> {
  if (!API_BASE || replaying) return;
  replaying = true;
  try {
    const { expired, failed } = await oneTabAtATime('queue', sendAll);
    if (expired + failed > 0) onDropped?.(expired, failed);
  } finally {
    replaying = false;
  }
}

async function sendAll() {
  const counts = { delivered: 0, kept: 0, expired: 0, failed: 0 };
  const session = currentSession();
  const member = await lastMember();
  for (const entry of await readQueue()) {
    // The session may end during a request. Without tokens the next one would be refused, and given up.
    if (session !== currentSession() || !(await getToken())) break;
    if (entry.givenUp || (entry.memberUuid && entry.memberUuid !== member)) continue;
    const outcome = await replay(entry, session);
    counts[outcome.kind] += 1;
    if (outcome.kind === 'delivered') await dequeue(entry);
    else if (outcome.kind !== 'kept') await updateEntry(entry, { givenUp: outcome.reason });
  }
  return counts;
}
