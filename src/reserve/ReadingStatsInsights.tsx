import { Text, View, useWindowDimensions } from 'react-native';

import type { ActivityTrendPoint } from '../api/reading';
import { MiniSparkline } from '../components/figures/MiniSparkline';
import { Icon } from '../components/icons/Icon';
import { Card } from '../components/lists/Card';
import { useTimed } from '../hooks/useTimed';
import { a11yHdr } from '../platform/a11y';
import { layout, texts } from '../theme/texts';
import { themedStyles } from '../theme/themedStyles';
import { Colors, Radius, Spacing } from '../theme/tokens';
import { counted } from '../utils/counted';
import { calendarDay } from '../utils/dates';
import { initialOf, readingWeek, weekFigures, type WeekDay } from './readingWeek';

interface MonthPoint {
  month: number;
  count: number;
}

interface Props {
  streakDays?: number;
  trendData?: ActivityTrendPoint[];
  monthlyData?: MonthPoint[];
}

const MONTHS = [
  'janv.',
  'févr.',
  'mars',
  'avr.',
  'mai',
  'juin',
  'juil.',
  'août',
  'sept.',
  'oct.',
  'nov.',
  'déc.',
];

export function ReadingStatsInsights({ streakDays = 0, trendData, monthlyData = [] }: Props) {
  const week = readingWeek(trendData, streakDays, useTimed(calendarDay));
  const tones = [
    { color: Colors.gold, backgroundColor: Colors.goldBg },
    { color: Colors.warning, backgroundColor: Colors.warningBg },
    { color: Colors.green, backgroundColor: Colors.greenBg },
  ];
  return (
    <Card style={styles.card}>
      <View style={layout.row}>
        <Icon name="trending-up" size={20} />
        <View>
          <Text {...a11yHdr(2)} style={texts.heading}>
            Vos statistiques
          </Text>
          <Text style={texts.small}>7 derniers jours</Text>
        </View>
      </View>
      <View style={layout.row}>
        {weekFigures(week, !!trendData?.length).map(({ label, value, unit }, index) => (
          <View
            key={label}
            accessible
            style={[styles.figure, { backgroundColor: tones[index]?.backgroundColor }]}
          >
            <Text style={[texts.title, { color: tones[index]?.color }]}>{value}</Text>
            {unit ? <Text style={texts.fine}>{unit}</Text> : null}
            <Text style={[texts.fine, texts.centred]}>{label}</Text>
          </View>
        ))}
      </View>
      <WeekChart week={week} />
      {monthlyData.some(({ count }) => count > 0) && <Months months={monthlyData.slice(-6)} />}
    </Card>
  );
}

function WeekChart({ week }: { week: WeekDay[] }) {
  const { width } = useWindowDimensions();
  const most = Math.max(1, ...week.map(({ pages }) => pages));
  return (
    <View style={styles.chart}>
      {week.map(({ date, pages, weekday, isToday }) => {
        const height = pages > 0 ? Math.max(8, (100 * pages) / most) : 4;
        const color = pages > 0 ? Colors.gold : Colors.bgCardDeep;
        return (
          <View key={date} style={styles.day}>
            <View style={styles.column}>
              <View
                style={{
                  width: Math.min(18, (width - 80) / 9),
                  height: `${height}%`,
                  borderRadius: Radius.sm,
                  backgroundColor: isToday ? Colors.warning : color,
                }}
              />
            </View>
            <Text style={[texts.fine, isToday && styles.today]}>{initialOf(weekday)}</Text>
          </View>
        );
      })}
    </View>
  );
}

function Months({ months }: { months: MonthPoint[] }) {
  const total = months.reduce((sum, { count }) => sum + count, 0);
  const isLastEmpty = !months.at(-1)?.count;
  return (
    <View style={layout.stack}>
      <View style={layout.row}>
        <Icon name="calendar" size={16} />
        <Text style={[texts.small, layout.fill]}>6 derniers mois</Text>
        <Text style={texts.strong}>{counted(total, 'livre')}</Text>
      </View>
      <MiniSparkline
        data={months}
        valueKey="count"
        barsCount={6}
        height={36}
        gap={4}
        minWidth={200}
        zeroColor={Colors.bgCardDeep}
        todayColor={isLastEmpty ? Colors.bgCardDeep : Colors.gold}
      />
      <View style={styles.names}>
        {months.map(({ month }) => (
          <Text key={month} style={[texts.fine, layout.fill, texts.centred]}>
            {MONTHS[month - 1]}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.md, marginBottom: 0 },
  figure: {
    flex: 1,
    alignSelf: 'stretch',
    alignItems: 'center',
    padding: Spacing.sm,
    borderRadius: Radius.md,
  },
  chart: { flexDirection: 'row' },
  day: { flex: 1, alignItems: 'center', gap: Spacing.xs },
  column: { height: 80, justifyContent: 'flex-end' },
  today: { ...texts.bold, color: Colors.warning },
  names: { flexDirection: 'row', gap: 4 },
}));
