import { Text, View } from 'react-native';

import type { MonthlyCount } from '../../../api/reading';
import { MiniSparkline } from '../../../components/figures/MiniSparkline';
import { Icon } from '../../../components/icons/Icon';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { Spinner } from '../../../platform/views/Spinner';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { formatDate } from '../../../utils/dates';
import { useMonthlyActivity } from '../Profile/spaceData';
import { Counters } from './Counters';
import { SpaceCard } from './SpaceCard';

const SEASONS = ['janv.', 'avr.', 'juil.', 'oct.'];

export function YearCard() {
  const { user } = useAuth();
  const record = useMonthlyActivity();
  const { data: months, isLoading } = record;
  return (
    <SpaceCard icon="trending-up" title="Cette année">
      {isLoading ? (
        <Spinner style={styles.chartRoom} />
      ) : months?.some(({ count }) => count > 0) ? (
        <Months months={months} />
      ) : !months && record.failure ? (
        <LoadFailure record={record} />
      ) : (
        <Text style={texts.muted}>
          Aucune activité cette année. Empruntez votre premier livre pour démarrer !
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

const nameOf = (month: number) =>
  formatDate(Date.UTC(2000, month - 1, 15), {
    weekday: undefined,
    day: undefined,
    month: 'short',
    year: undefined,
  });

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
    <View style={layout.stack}>
      <MiniSparkline
        data={months}
        valueKey="count"
        barsCount={12}
        height={70}
        gap={4}
        minWidth={280}
        // `todayColor` is for the last bar, here December: without books it looks like the other
        // empty months.
        todayColor={months.at(-1)?.count ? Colors.gold : Colors.bgCardDeep}
        zeroColor={Colors.bgCardDeep}
      />
      <View style={styles.row}>
        {SEASONS.map((month) => (
          <Text key={month} style={[texts.fine, layout.fill]}>
            {month}
          </Text>
        ))}
      </View>
      <View style={styles.row}>
        <Text style={[texts.small, layout.fill]}>
          {`${counted(total, 'livre')} · ${active} mois ${active > 1 ? 'actifs' : 'actif'}`}
        </Text>
        <Icon name="trending-up" size={14} />
        <Text style={texts.small}>{`Pic : ${peak}`}</Text>
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  chartRoom: { height: 122 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
