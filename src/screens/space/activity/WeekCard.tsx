import { Text, View } from 'react-native';

import type { ActivityTrendPoint } from '../../../api/reading';
import { MiniSparkline } from '../../../components/figures/MiniSparkline';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { OneLineText } from '../../../platform/views/OneLineText';
import { Spinner } from '../../../platform/views/Spinner';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { useActivitySummary, useActivityTrend } from '../Profile/spaceData';
import { Counters } from './Counters';
import { SpaceCard } from './SpaceCard';

const UNKNOWN = { booksBorrowed: '–', reviewsPublished: '–', badgesUnlocked: '–' } as const;

export function WeekCard() {
  const record = useActivityTrend();
  const { data: trend, isLoading } = record;
  const points = trend ?? [];
  const summary = useActivitySummary();
  const week = summary.data ?? UNKNOWN;
  const sum = points.reduce((total, point) => total + (Number(point.total) || 0), 0);
  return (
    <SpaceCard icon="calendar" title="Cette semaine">
      {isLoading ? (
        <Spinner style={styles.chartRoom} />
      ) : !trend && record.failure ? (
        <LoadFailure record={record} />
      ) : points.length === 0 ? (
        <Text style={texts.muted}>
          Aucune activité récente. Empruntez un livre pour commencer !
        </Text>
      ) : (
        <Days points={points} sum={sum} />
      )}
      {isLoading || summary.isLoading ? (
        <Spinner style={styles.countersRoom} />
      ) : (
        <Counters
          counters={[
            ['refresh-cw', 'Emprunts', week.booksBorrowed],
            ['message-circle', 'Revues', week.reviewsPublished],
            ['trophy', 'Badges', week.badgesUnlocked],
            ['activity', 'Actions', trend ? sum : '–'],
          ]}
        />
      )}
    </SpaceCard>
  );
}

const Days = ({ points, sum }: { points: ActivityTrendPoint[]; sum: number }) => (
  <View style={layout.stack}>
    <MiniSparkline
      data={points}
      barsCount={7}
      height={80}
      gap={6}
      minWidth={260}
      activeColor={`${Colors.gold}AA`}
      todayColor={Colors.gold}
      zeroColor={Colors.bgCardDeep}
    />
    <View style={styles.labels}>
      {points.map(({ date, label }, index) => (
        <OneLineText
          key={date}
          maxFontSizeMultiplier={1.2}
          style={[texts.fine, styles.label, index === points.length - 1 && texts.accent]}
        >
          {label}
        </OneLineText>
      ))}
    </View>
    <View style={styles.labels}>
      <Text style={[texts.small, layout.fill]}>{`${counted(sum, 'action')} cette semaine`}</Text>
      <View style={styles.dot} />
      <Text style={texts.fine}>{"Aujourd'hui"}</Text>
    </View>
  </View>
);

const styles = themedStyles(() => ({
  chartRoom: { height: 132 },
  countersRoom: { height: 83 },
  labels: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { flex: 1, textAlign: 'center' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Colors.gold },
}));
