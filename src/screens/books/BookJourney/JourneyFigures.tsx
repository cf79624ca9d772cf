import { View } from 'react-native';

import type { BookJourney, JourneyEvent } from '../../../api/books';
import { Icon } from '../../../components/icons/Icon';
import { a11yText } from '../../../platform/a11y';
import { OneLineText } from '../../../platform/views/OneLineText';
import type { IconName } from '../../../theme/iconName';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame } from '../../../theme/tokens';
import { haversineDistance } from '../../../utils/positions';

export function JourneyFigures({ journey }: { journey: BookJourney }) {
  const {
    total_stops: stops,
    unique_locations: places,
    unique_holders: holders,
  } = journey.stats ?? {};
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

/** The steps to and from an event without a position count as 0. */
function totalDistanceKm(events: JourneyEvent[]): number {
  return events.reduce((sum, { lat, lng }, index) => {
    const before = events[index - 1];
    const step = haversineDistance(before?.lat, before?.lng, lat, lng);
    return Number.isFinite(step) ? sum + step : sum;
  }, 0);
}

function journeyDistance({ events, stats }: BookJourney): string {
  const known = stats?.total_distance_km;
  const km = Number.isFinite(known) ? Number(known) : totalDistanceKm(events);
  return km > 0 ? `${km.toFixed(1)} km` : '—';
}

interface StatProps {
  icon?: IconName;
  value?: number | string;
  label: string;
  color: string;
}

function StatBlock({ icon, value = '—', label, color }: StatProps) {
  return (
    <View {...a11yText(`${value} ${label}`)} style={styles.block}>
      {icon && <Icon name={icon} size={14} color={color} />}
      <OneLineText style={[texts.heading, styles.value, { color }]}>{value}</OneLineText>
      <OneLineText style={[texts.fine, styles.label]}>{label}</OneLineText>
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', gap: 6 },
  // One block has an icon and is taller: aligned at the bottom, the numbers stay on one line.
  block: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 2,
    paddingHorizontal: 2,
    paddingVertical: 10,
    ...frame(),
  },
  value: { maxWidth: '100%' },
  label: { maxWidth: '100%', fontSize: 11 },
}));
