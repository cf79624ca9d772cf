import { useEffect, useState } from 'react';

import { readingSessions } from '../../../api/readingSessions';
import { useToast } from '../../../feedback/useToast';
import { useForeground } from '../../../hooks/useForeground';
import { useSend } from '../../../hooks/useSend';
import { useToday } from '../../../hooks/useTimed';
import { MINUTE } from '../../../utils/durations';
import { haptic } from '../../../utils/haptic';
import { useServiceWeek } from '../Profile/spaceData';
import { readNote, writeNote } from './ownNotes';
import {
  elapsedOf,
  farewell,
  pagesAdded,
  paused,
  restored,
  started,
  STOPPED,
  unlessForgotten,
  weekOf,
  weekOfService,
  type ReadingWeek,
  type Stopwatch,
} from './stopwatch';

/** The phone's copy is the truth: it outlives the page and the app. */
export function useStopwatch(onSessionEnd: () => void) {
  const { showToast } = useToast();
  const { send } = useSend();
  const { week, serviceTotal, addSession } = useReadingWeek();
  const [known, setKnown] = useState<Stopwatch | null>(null);
  const stopwatch = known ?? STOPPED;

  useEffect(() => {
    void readNote<Stopwatch>('session').then((kept) => setKnown(restored(kept, Date.now())));
  }, []);

  const change = (next: Stopwatch) => {
    setKnown(next);
    void writeNote('session', next);
  };

  useForeground(() => {
    const next = unlessForgotten(stopwatch, Date.now());
    if (next === stopwatch) return;
    void haptic('warning');
    showToast('Session en pause : absence de plus de 24h détectée (anti-oubli).', 'info');
    change(next);
  });

  return {
    stopwatch,
    week,
    /** False until the phone's copy has been read: a start would write over it. */
    isReady: known !== null,
    start: () => {
      void haptic('medium');
      change(started(stopwatch, Date.now()));
    },
    pause: () => {
      void haptic('light');
      change(paused(stopwatch, Date.now()));
    },
    finish: async (pages: number) => {
      const now = Date.now();
      const durationMs = elapsedOf(stopwatch, now);
      const startedAt = stopwatch.firstStartedAt ?? now - durationMs;
      const isShort = durationMs < MINUTE;
      void haptic('success');
      change(STOPPED);
      if (!isShort) {
        addSession(durationMs);
        showToast(farewell(durationMs, pages));
      }
      if (durationMs > 0) {
        const session = {
          duration_ms: durationMs,
          started_at: new Date(startedAt).toISOString(),
          ended_at: new Date(now).toISOString(),
        };
        await send(() => readingSessions.add(session, serviceTotal), {
          // A key for each session: the next one can be sent meanwhile.
          key: session.started_at,
          done: isShort ? pagesAdded(pages) : undefined,
        });
      }
      onSessionEnd();
    },
  };
}

/** As the service counts the week, or as the phone does until it answers. */
function useReadingWeek() {
  const { answer } = useServiceWeek();
  const today = useToday();
  const [lastAnswer, setLastAnswer] = useState<typeof answer>();
  const [week, setWeek] = useState<ReadingWeek | null>(null);
  if (answer !== lastAnswer) {
    setLastAnswer(answer);
    if (answer?.data) setWeek(weekOfService(answer.data, today));
  }

  useEffect(() => {
    void readNote<ReadingWeek>('week').then((kept) =>
      setWeek((known) => known ?? weekOf(kept, Date.now())),
    );
  }, []);
  useEffect(() => {
    if (week) void writeNote('week', week);
  }, [week]);

  const addSession = (duration: number) =>
    setWeek((known) => {
      const { weekStart, totalMs, sessions } = weekOf(known, Date.now());
      return { weekStart, totalMs: totalMs + duration, sessions: sessions + 1 };
    });
  return { week, serviceTotal: answer?.data?.total_ms, addSession };
}
