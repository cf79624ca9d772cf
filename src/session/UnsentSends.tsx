import { useEffect, useEffectEvent, useState } from 'react';
import { AppState } from 'react-native';

import { isText } from '../api/client/hasArrived';
import { flushOfflineQueue } from '../api/client/offlineQueue';
import { dequeue, updateEntry, type OfflineQueueEntry } from '../api/client/offlineStore';
import { useToast } from '../feedback/useToast';
import { useForeground } from '../hooks/useForeground';
import { useUnsent } from '../hooks/useUnsent';
import { useAuth } from './AuthProvider';

const FIRST_PAUSE = 5000;
const LONGEST_PAUSE = 5 * 60_000;
const LONG_TOAST = 8000;

const failureText = ({ options: { title = 'Envoi' }, givenUp }: OfflineQueueEntry) =>
  `${title} : envoi impossible. ${givenUp}`;

/**
 * Sends the requests that wait on the phone, after growing pauses, and tells the member once which were
 * given up. Messages that were given up stay in their conversation, where they can be sent again.
 */
export function UnsentSends() {
  const { user } = useAuth();
  const { showToast } = useToast();
  const entries = useUnsent();
  const [attempts, setAttempts] = useState(0);

  const isWaiting = user !== null && entries.some(({ givenUp }) => !givenUp);
  if (!isWaiting && attempts > 0) setAttempts(0);
  useEffect(() => {
    if (!isWaiting) return;
    const pause = Math.min(FIRST_PAUSE * 2 ** attempts, LONGEST_PAUSE);
    const timer = setTimeout(async () => {
      if (AppState.currentState !== 'background') await flushOfflineQueue().catch(() => undefined);
      setAttempts(attempts + 1);
    }, pause);
    return () => clearTimeout(timer);
  }, [isWaiting, attempts]);
  useForeground(() => setAttempts(0), isWaiting);

  const news = user ? entries.filter(({ givenUp, isTold }) => givenUp && !isTold) : [];
  const tell = useEffectEvent(() => {
    showToast(news.map(failureText).join('\n'), 'error', LONG_TOAST);
    for (const entry of news)
      void (isText(entry) ? updateEntry(entry, { isTold: true }) : dequeue(entry));
  });
  const newest = news.at(-1)?.queuedAt;
  useEffect(() => {
    if (newest) tell();
  }, [newest]);
  return null;
}
