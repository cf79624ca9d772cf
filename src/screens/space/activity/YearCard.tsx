import { ActivityIndicator, Text, View } from 'react-native';

import type { MonthlyCount } from '../../../api/activity';
import { useAuth } from '../../../app/AuthProvider';
import { MiniSparkline } from '../../../components/figures/MiniSparkline';
import { Icon } from '../../../components/icons/Icon';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { formatDate } from '../../../utils/dates';
import { useMonthlyActivity } from '../Profile/spaceData';
import { Counters } from './Counters';
import { SpaceCard } from './SpaceCard';

const SEASONS = ['janv.', 'avr.', 'juil.', 'oct.'];

/** The books of each month, and what the member's record counts. */
export function YearCard() {
  const { user } = useAuth();
  const { data: months, isLoading, failure } = useMonthlyActivity();
  return (
    <SpaceCard icon="trending-up" title="Cette année">
      {isLoading ? (
        <ActivityIndicator size="small" color={Colors.gold} style={styles.chartRoom} />
      ) : months?.some(({ count }) => count > 0) ? (
        <Months months={months} />
      ) : (
        <Text style={texts.muted}>
          {(!months && failure) ||
            'Aucune activité cette année. Empruntez votre premier livre pour démarrer !'}
        </Text>
      )}
      <Counters
        counters={[
          ['book-open', 'Livres', user?.books_count],
          ['refresh-cw', 'Emprunts', user?.total_borrows],
          ['star', 'Revues', user?.review_count],
          ['users', 'Amis', user?.friends_count],
        ]}
      />
    </SpaceCard>
  );
}

/** "févr." for 2. */
const nameOf = (month: number) =>
  formatDate(Date.UTC(2000, month - 1, 15), {
    weekday: undefined,
    day: undefined,
    month: 'short',
    year: undefined,
  });

/** The year's books, in how many months there were any, and the best of them: the first of equals. */
function yearFigures(months: MonthlyCount[]) {
  const active = months.filter(({ count }) => count > 0);
  const best = active.reduce<MonthlyCount | null>(
    (most, month) => (month.count > (most?.count ?? 0) ? month : most),
    null,
  );
  return {
    total: active.reduce((sum, { count }) => sum + count, 0),
    active: active.length,
    peak: best ? nameOf(best.month) : '—',
  };
}

function Months({ months }: { months: MonthlyCount[] }) {
  const { total, active, peak } = yearFigures(months);
  return (
    <View style={styles.chart}>
      <MiniSparkline
        data={months}
        valueKey="count"
        barsCount={12}
        height={70}
        gap={4}
        minWidth={280}
        // The last bar is December, whatever the month.
        todayColor={months.at(-1)?.count ? Colors.gold : Colors.bgCardDeep}
        zeroColor={Colors.bgCardDeep}
      />
      <View style={styles.row}>
        {SEASONS.map((month) => (
          <Text key={month} style={[texts.fine, styles.grows]}>
            {month}
          </Text>
        ))}
      </View>
      <View style={styles.row}>
        <Text style={[texts.small, styles.grows]}>
          {`${counted(total, 'livre')} · ${active} mois ${active > 1 ? 'actifs' : 'actif'}`}
        </Text>
        <Icon name="trending-up" size={14} />
        <Text style={texts.small}>{`Pic : ${peak}`}</Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  // What comes there is as high.
  chartRoom: { height: 122 },
  chart: { gap: Spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  grows: { flex: 1 },
}));
