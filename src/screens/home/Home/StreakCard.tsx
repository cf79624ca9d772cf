import { Text, View } from 'react-native';

import type { ActivityTrendPoint, Streak } from '../../../api/reading';
import { MiniSparkline } from '../../../components/figures/MiniSparkline';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { useTimed } from '../../../hooks/useTimed';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { calendarDay } from '../../../utils/dates';
import { Beating } from './Beating';

interface Props {
  activity?: Streak | null;
  trend: ActivityTrendPoint[];
}

export function StreakCard({ activity, trend }: Props) {
  const { current_streak_days: days = 0, longest_streak_days: longest = 0 } = activity ?? {};
  const today = useTimed(calendarDay);
  // Without a network the trend is a stored answer, which may end yesterday.
  const isActiveToday = trend.some(({ date, total }) => calendarDay(date) === today && total > 0);
  if (days <= 0) return null;
  return (
    <Card style={styles.card}>
      <View
        accessible
        role="group"
        accessibilityLabel={`Série de ${days} jours de lecture consécutifs`}
        style={styles.row}
      >
        <Icon name="zap" size={22} />
        <View style={layout.fill}>
          <View style={styles.title}>
            <Beating rhythm="flame">
              <Text style={texts.strong}>🔥</Text>
            </Beating>
            <Text style={texts.strong}>{counted(days, 'jour')} de série</Text>
          </View>
          {/* Members who have not read today would lose their series by waiting until tomorrow. */}
          {isActiveToday && (
            <Text style={texts.small}>Revenez demain pour prolonger votre série !</Text>
          )}
        </View>
      </View>
      {(longest > 0 || trend.length > 0) && (
        <View style={styles.row}>
          <View style={[layout.fill, styles.record]}>
            {longest > 0 && (
              <>
                <Icon name="award" size={14} />
                <Text style={texts.small}>
                  Record : <Text style={texts.accent}>{longest}j</Text>
                </Text>
              </>
            )}
          </View>
          {trend.length > 0 ? (
            <MiniSparkline data={trend} valueKey="total" barsCount={7} height={24} minWidth={90} />
          ) : (
            <Text style={texts.small}>Cette semaine : —</Text>
          )}
        </View>
      )}
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12, marginBottom: 0 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
  record: { flexDirection: 'row', alignItems: 'center', gap: Spacing.xs },
}));
