import { useEffect, useEffectEvent } from 'react';

import { serviceTime } from '../api/client/clock';
import { dequeue, isText, updateEntry, type OfflineQueueEntry } from '../api/client/offlineStore';
import { useToast } from '../feedback/useToast';
import { useOnlineStatus } from '../hooks/useOnlineStatus';
import { growingPauses, useRetries } from '../hooks/useRetries';
import { useUnsent } from '../hooks/useUnsent';
import { useAuth } from './AuthProvider';
import { flushOfflineQueue } from './offlineQueue';
import { useSocket } from './SocketProvider';

/** A request without an answer may still arrive within this time. */
const FIRST_PAUSE_MS = 5000;
const laterPause = growingPauses(FIRST_PAUSE_MS, 5 * 60_000);

const failureText = ({ options: { title = 'Envoi' }, givenUp }: OfflineQueueEntry) =>
  `${title} : envoi impossible. ${givenUp}`;

function firstPause(waiting: OfflineQueueEntry[], now: number): number {
  const lastLeft = Math.max(...waiting.map(({ sentAt = 0 }) => sentAt));
  return Math.min(FIRST_PAUSE_MS, Math.max(0, lastLeft + FIRST_PAUSE_MS - now));
}

/**
 * Sends the requests that wait on the phone: at the start, when the connection returns, and after growing
 * pauses. Tells the member once which were given up. Messages that were given up stay in their conversation,
 * where they can be sent again.
 */
export function UnsentSends() {
  const { user } = useAuth();
  return user && <SendsOfMember key={user.uuid} />;
}

function Retries({ waiting }: { waiting: OfflineQueueEntry[] }) {
  const isOnline = useOnlineStatus();
  useRetries(isOnline && waiting.length > 0, flushOfflineQueue, (failures) =>
    failures > 0 ? laterPause(failures) : firstPause(waiting, serviceTime()),
  );
  return null;
}

function SendsOfMember() {
  const { showToast } = useToast();
  const { isConnected } = useSocket();
  const entries = useUnsent();
  const waiting = entries.filter(({ givenUp }) => !givenUp);

  const news = entries.filter(({ givenUp, isTold }) => givenUp && !isTold);
  const tell = useEffectEvent(() => {
    showToast(news.map(failureText).join('\n'), 'error', 8000);
    for (const entry of news)
      void (isText(entry) ? updateEntry(entry, { isTold: true }) : dequeue(entry));
  });
  const newest = news.at(-1)?.queuedAt;
  useEffect(() => {
    if (newest) tell();
  }, [newest]);
  // A new `key` starts again with short pauses: when the service is back, or another request has to wait.
  const key = [isConnected, ...waiting.map(({ queuedAt }) => queuedAt)].join();
  return <Retries key={key} waiting={waiting} />;
}
