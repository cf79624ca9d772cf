import { useState } from 'react';

import { FriendFeedCard } from '../activity/FriendFeedCard';
import { GoalCard } from '../activity/GoalCard';
import { MyEventsCard } from '../activity/MyEventsCard';
import { ShortcutsCard } from '../activity/ShortcutsCard';
import { WeekCard } from '../activity/WeekCard';
import { YearCard } from '../activity/YearCard';
import { ReadingSessionTimer } from '../reading/ReadingSessionTimer';
import { StreakHeatmap } from '../reading/StreakHeatmap';
import { useReadingDays, useStreak } from './spaceData';
import type { SpaceSearchEntry } from './SpaceSearchEntry';

interface Props {
  shortcuts: SpaceSearchEntry[];
  /** The member has pulled the page: what friends do is asked for only then. */
  hasPulled: boolean;
}

/** What the member reads and does. */
export function ActivitySection({ shortcuts, hasPulled }: Props) {
  const { data: streak } = useStreak();
  const { data: year } = useReadingDays();
  const [sessions, setSessions] = useState(0);
  return (
    <>
      <ReadingSessionTimer onSessionEnd={() => setSessions((count) => count + 1)} />
      {/* It appears anew after each session. */}
      <StreakHeatmap key={sessions} days={year?.days} streakDays={streak?.current_streak_days} />
      <FriendFeedCard hasPulled={hasPulled} />
      <GoalCard />
      <WeekCard />
      <YearCard />
      <ShortcutsCard shortcuts={shortcuts} />
      <MyEventsCard />
    </>
  );
}
