import { useEffect, useState } from 'react';

import { attempt } from '../../../api/client/attempt';
import { serviceTime } from '../../../api/client/clock';
import { parseJson } from '../../../api/client/parseJson';
import {
  READING_SESSION,
  readingSessions,
  type ReadingSession,
} from '../../../api/readingSessions';
import { useToast } from '../../../feedback/useToast';
import { useForeground } from '../../../hooks/useForeground';
import { useFailureToast } from '../../../hooks/useSend';
import { useToday } from '../../../hooks/useTimed';
import { useUnsent } from '../../../hooks/useUnsent';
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
  withSessions,
  type ReadingWeek,
  type Stopwatch,
} from './stopwatch';

export function useStopwatch(onSessionEnd: () => void) {
  const { showToast } = useToast();
  const tellFailure = useFailureToast();
  const { week, addSession } = useReadingWeek();
  const [known, setKnown] = useState<Stopwatch | null>(null);
  const stopwatch = known ?? STOPPED;
  const [pages, setPages] = useState(0);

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

  /** `endedAt` and the start are moments of the phone's clock, which may be hours off. */
  const report = async (durationMs: number, endedAt: number) => {
    setPages(0);
    const startedAt = stopwatch.firstStartedAt ?? endedAt - durationMs;
    const isShort = durationMs < MINUTE;
    if (!isShort) {
      addSession(durationMs);
      showToast(farewell(durationMs, pages));
    }
    if (durationMs > 0) {
      const session = {
        duration_ms: durationMs,
        started_at: new Date(serviceTime(startedAt)).toISOString(),
        ended_at: new Date(serviceTime(endedAt)).toISOString(),
        pages: pages || undefined,
      };
      // Without an answer, the session is sent again until the service has counted it.
      const answer = await attempt(() => readingSessions.add(session));
      if (answer && !answer.success) tellFailure(answer);
      else if (isShort && pages > 0) showToast(pagesAdded(pages));
    }
    onSessionEnd();
  };

  return {
    stopwatch,
    week,
    pages,
    setPages,
    /** False until the stored stopwatch has been read: a start would write over it. */
    isReady: known !== null,
    start: () => {
      void haptic('medium');
      change(started(stopwatch, Date.now()));
    },
    pause: () => {
      void haptic('light');
      change(paused(stopwatch, Date.now()));
    },
    finish: async () => {
      const now = Date.now();
      void haptic('success');
      change(STOPPED);
      await report(elapsedOf(unlessForgotten(stopwatch, now), now), now);
    },
  };
}

/** The week's reading as the service counts it; until the service answers, as the phone does. */
function useReadingWeek() {
  const { answer } = useServiceWeek();
  const today = useToday();
  // Without sessions whose answer was lost: the service may have counted them.
  const waiting = useUnsent(READING_SESSION)
    .filter(({ givenUp, sentAt }) => !givenUp && !sentAt)
    .flatMap(({ options }) => options.body ?? []);
  const [seen, setSeen] = useState<unknown[]>([]);
  const [week, setWeek] = useState<ReadingWeek | null>(null);
  const facts = [answer, today, ...waiting];
  if (facts.some((fact, index) => fact !== seen[index])) {
    setSeen(facts);
    const sessions = waiting.flatMap((body) => (parseJson(body) ?? []) as ReadingSession);
    if (answer?.data) setWeek(withSessions(weekOfService(answer.data, today), sessions));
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
  return { week, addSession };
}
