import { View } from 'react-native';

import type { BookJourney } from '../../../api/books';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { OneLineText } from '../../../platform/OneLineText';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { journeyDistance } from './journeyDistance';

/** The journey in four numbers. */
export function Figures({ journey }: { journey: BookJourney }) {
  const { total_stops: stops, unique_locations: places, unique_holders: holders } =
    journey.stats ?? {};
  return (
    <View style={styles.row}>
      <StatBlock value={stops} label="étapes" color={Colors.gold} />
      <StatBlock value={places} label="lieux uniques" color={Colors.green} />
      <StatBlock value={holders} label="emprunteurs" color={Colors.blue} />
      <StatBlock
        icon="map-pin"
        value={journeyDistance(journey)}
        label="distance"
        color={Colors.gold}
      />
    </View>
  );
}

interface StatProps {
  icon?: IconName;
  value?: number | string;
  label: string;
  color: string;
}

function StatBlock({ icon, value = '—', label, color }: StatProps) {
  return (
    <View accessible accessibilityLabel={`${value} ${label}`} style={styles.block}>
      {icon && <Icon name={icon} size={14} color={color} />}
      <OneLineText style={[styles.value, { color }]}>{value}</OneLineText>
      <OneLineText style={styles.label}>{label}</OneLineText>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 6 },
  // The one with an icon is the tallest: the numbers stand on one line all the same.
  block: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 2,
    paddingHorizontal: 2,
    paddingVertical: 10,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  value: { maxWidth: '100%', fontFamily: Typography.serif, fontSize: 18, lineHeight: 25 },
  label: {
    maxWidth: '100%',
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 11,
    lineHeight: 15,
  },
}));
