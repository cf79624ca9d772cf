import { api } from '../api/client/api';
import { serviceTime } from '../api/client/clock';
import {
  apiErrorMessage,
  failureOf,
  isTooSoon,
  mayBeMade,
  SESSION_EXPIRED,
  type BusyError,
} from '../api/client/errors';
import { lastMember } from '../api/client/lastMember';
import {
  dequeue,
  endResend,
  isResending,
  isText,
  isUnderWay,
  readQueue,
  startResend,
  updateEntry,
  type OfflineQueueEntry,
} from '../api/client/offlineStore';
import { isOnline } from '../api/client/queryClient';
import { tellChanged } from '../api/client/reloads';
import { getToken } from '../api/client/session';
import { API_BASE } from '../api/client/transport';
import { oneTabAtATime } from '../platform/device/otherTabs';
import { currentSession, untilSignedOut } from '../platform/device/signedIn';
import { DAY, MINUTE } from '../utils/durations';
import { hasArrived } from './hasArrived';

/** Codes of the service for a request that it has already, and whose first answer was lost. */
const ALREADY_THERE = /^(ALREADY_|DEDUPLICATED)/;

interface Outcome {
  kind: 'delivered' | 'unsent' | 'expired' | 'failed';
  /** The record that the service has created. */
  made?: string;
  reason?: string;
  /** Later texts of the conversation need not wait for this one. */
  mayBePassed?: boolean;
}

/** After this, a request at which the service fails each time no longer holds up the others. */
const LONGEST_HOLD_MS = 10 * MINUTE;

async function send(entry: OfflineQueueEntry, session: number) {
  const wasConnected = isOnline();
  try {
    // Somebody else may have signed in meanwhile.
    if (session !== currentSession()) throw new Error(SESSION_EXPIRED);
    // After a sign-out too, a failure has to be noted: otherwise the request could pass for one that has arrived.
    const options = { ...entry.options, retries: 0, outlivesSession: true };
    return await api.request<{ uuid?: string }, object>(entry.path, options);
  } catch (error) {
    if (!mayBeMade(error, wasConnected)) await updateEntry(entry, { sentAt: undefined });
    throw error;
  }
}

async function replay(entry: OfflineQueueEntry, session: number): Promise<Outcome> {
  const { options, madeAt = serviceTime(entry.queuedAt) } = entry;
  try {
    if (await hasArrived(entry)) {
      tellChanged(...(options.touches ?? []));
      return { kind: 'delivered' };
    }
    if (!options.isTimeless && serviceTime() - madeAt > DAY) {
      return { kind: 'expired', reason: "L'application n'a pas pu l'envoyer dans les 24 heures." };
    }
    if (!(await startResend(entry))) return { kind: 'delivered' };
    const { success, ...answer } = await send(entry, session);
    if (success || ALREADY_THERE.test(answer.code ?? ''))
      return { kind: 'delivered', made: answer.data?.uuid };
    if (isTooSoon(answer)) {
      await updateEntry(entry, { sentAt: undefined });
      return { kind: 'unsent' };
    }
    return { kind: 'failed', reason: apiErrorMessage(answer) };
  } catch (error) {
    const failure = failureOf(error);
    if (failure === 'fault' || failure === 'refused')
      return { kind: 'failed', reason: apiErrorMessage(error) };
    const { status = 0 } = error as Partial<BusyError>;
    const isItsOwnFault = status >= 400 && status <= 500 && status !== 429;
    const isOld = serviceTime() - madeAt > LONGEST_HOLD_MS;
    return { kind: 'unsent', mayBePassed: isItsOwnFault && isOld };
  }
}

let replaying = false;

/**
 * Sends the signed-in member's unsent requests, oldest first. Those that are refused or too old stay, with
 * the reason, until the member has been told. `onDropped` gets their numbers.
 */
export async function flushOfflineQueue({
  onDropped,
}: { onDropped?: (expired: number, failed: number) => void } = {}): Promise<void> {
  if (!API_BASE || replaying) return;
  replaying = true;
  try {
    const counts = await oneTabAtATime('queue', () => untilSignedOut(sendAll()));
    if (counts && counts.expired + counts.failed > 0) onDropped?.(counts.expired, counts.failed);
  } finally {
    replaying = false;
  }
}

async function sendAll() {
  const counts = { delivered: 0, unsent: 0, expired: 0, failed: 0 };
  const session = currentSession();
  const member = await lastMember();
  /** Paths with a request that still waits: later texts stay behind it. */
  const held = new Set<string>();
  for (const entry of await readQueue()) {
    // The session may end during a request. Without tokens the next one would be refused, and given up.
    if (session !== currentSession() || !(await getToken())) break;
    const isOwn = !entry.memberUuid || entry.memberUuid === member;
    if (!isOwn || entry.givenUp) continue;
    const isSentElsewhere = isUnderWay(entry) || isResending(entry);
    if (isSentElsewhere) held.add(entry.path);
    if (isSentElsewhere || (isText(entry) && held.has(entry.path))) continue;
    const outcome = await replay(entry, session);
    counts[outcome.kind] += 1;
    if (outcome.kind === 'unsent') {
      if (!outcome.mayBePassed) held.add(entry.path);
    } else if (outcome.kind !== 'delivered') await updateEntry(entry, { givenUp: outcome.reason });
    else await dequeue(entry, outcome.made);
    endResend(entry);
  }
  return counts;
}
