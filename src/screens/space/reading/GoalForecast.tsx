import { Text, View } from 'react-native';

import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Icon } from '../../../components/icons/Icon';
import { useTimed } from '../../../hooks/useTimed';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { calendarDay } from '../../../utils/dates';
import { computeProjection } from './goalProjection';

export function GoalForecast({ read, target }: { read: number; target: number }) {
  const today = useTimed(calendarDay);
  const { pct, onTrack, projectedTotal, paceNeeded } = computeProjection(read, target, today);
  const color = onTrack ? Colors.success : Colors.warning;
  return (
    <View style={styles.box}>
      <View style={styles.row}>
        <Text style={[texts.small, layout.fill]}>Progression</Text>
        <Text style={texts.medium}>{`${read} / ${target} · ${pct}%`}</Text>
      </View>
      <ProgressBar percent={pct} />
      <View style={styles.row}>
        <Icon name={onTrack ? 'trending-up' : 'trending-down'} size={16} color={color} />
        <Text style={[texts.medium, layout.fill, { color }]}>
          {onTrack ? 'Dans les temps' : 'À accélérer'}
        </Text>
        <Text style={texts.small}>{`${projectedTotal} projetés`}</Text>
      </View>
      {!onTrack && paceNeeded > 0 && (
        <Text style={texts.small}>
          {`Rythme nécessaire : ${counted(paceNeeded, 'livre')} / semaine pour atteindre l'objectif.`}
        </Text>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  box: { gap: Spacing.sm, padding: 12, borderRadius: Radius.md, backgroundColor: Colors.goldCard },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
}));
