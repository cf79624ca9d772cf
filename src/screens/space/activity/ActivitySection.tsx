import { useState } from 'react';
import { View } from 'react-native';

import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Sections } from '../../../components/pages/Sections';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { useReadingDays, useStreak } from '../Profile/spaceData';
import type { SpaceSearchEntry } from '../Profile/useSpaceSearch';
import { ReadingSessionTimer } from '../reading/ReadingSessionTimer';
import { StreakHeatmap } from '../reading/StreakHeatmap';
import { FriendFeedCard } from './FriendFeedCard';
import { GoalCard } from './GoalCard';
import { MyEventsCard } from './MyEventsCard';
import { SpaceCard } from './SpaceCard';
import { WeekCard } from './WeekCard';
import { YearCard } from './YearCard';

interface Props {
  shortcuts: SpaceSearchEntry[];
  hasPulled: boolean;
}

export function ActivitySection({ shortcuts, hasPulled }: Props) {
  const { data: streak } = useStreak();
  const { data: year, error } = useReadingDays();
  const [sessions, setSessions] = useState(0);
  return (
    <Sections>
      <ReadingSessionTimer onSessionEnd={() => setSessions((count) => count + 1)} />
      {/* After each session, a new key plays the heatmap's entrance again. */}
      <StreakHeatmap
        key={sessions}
        days={year?.days}
        streakDays={streak?.current_streak_days}
        isMissing={!!error}
      />
      <FriendFeedCard hasPulled={hasPulled} />
      <GoalCard />
      <WeekCard />
      <YearCard />
      <ShortcutsCard shortcuts={shortcuts} />
      <MyEventsCard />
    </Sections>
  );
}

const ShortcutsCard = ({ shortcuts }: Pick<Props, 'shortcuts'>) => (
  <SpaceCard title="Raccourcis">
    <View style={styles.rows}>
      {shortcuts.map(({ label, icon, action }) => (
        <ChoiceRow
          key={label}
          look="plain"
          icon={icon}
          iconColor={Colors.gold}
          title={label}
          titleLines={2}
          onPress={action}
        />
      ))}
    </View>
  </SpaceCard>
);

const styles = themedStyles(() => ({
  // Lines up the rows' icons with the title.
  rows: { marginHorizontal: -12, marginVertical: -Spacing.sm },
}));
