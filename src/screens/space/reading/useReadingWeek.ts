import { useEffect, useState } from 'react';

import { readNote, writeNote } from './ownNotes';
import { weekOf, weekOfService, type ReadingWeek } from './stopwatch';
import { useServiceWeek } from '../Profile/spaceData';

/** The week's reading: as the service counts it, or as the phone does until it answers. */
export function useReadingWeek() {
  const { answer } = useServiceWeek();
  const [heard, setHeard] = useState<typeof answer>();
  const [week, setWeek] = useState<ReadingWeek | null>(null);
  if (answer !== heard) {
    setHeard(answer);
    if (answer?.data) setWeek(weekOfService(answer.data));
  }

  useEffect(() => {
    void readNote<ReadingWeek>('week').then((kept) =>
      setWeek((known) => known ?? weekOf(kept)),
    );
  }, []);
  useEffect(() => {
    if (week) void writeNote('week', week);
  }, [week]);

  const addSession = (duration: number) =>
    setWeek((known) => {
      const { weekStart, totalMs, sessions } = weekOf(known);
      return { weekStart, totalMs: totalMs + duration, sessions: sessions + 1 };
    });
  return { week, addSession };
}
