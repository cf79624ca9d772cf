import { Text, View } from 'react-native';

import type { JourneyEvent } from '../../../api/books';
import { JOURNEY_KINDS } from '../../../components/map/markerLooks';
import { a11yHdr } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';

/** What the colours on the map stand for, and how often each kind occurs. */
export function Legend({ events }: { events: JourneyEvent[] }) {
  const counts = JOURNEY_KINDS.map((kind) => ({
    ...kind,
    count: events.filter(({ type }) => type === kind.type).length,
  }));
  return (
    <View style={styles.block}>
      <Text {...a11yHdr(2)} style={styles.title}>
        Légende
      </Text>
      <View style={styles.kinds}>
        {counts.map(({ type, icon, color, label, count }) =>
          count > 0 ? (
            <View key={type} style={styles.kind}>
              <View style={[styles.dot, { backgroundColor: Colors[color] }]} />
              <Icon name={icon} size={14} color={Colors[color]} />
              <Text style={styles.text}>{`${label} (${count})`}</Text>
            </View>
          ) : null,
        )}
      </View>
    </View>
  );
}

const styles = themedStyles(() => ({
  block: { gap: Spacing.sm },
  title: { color: Colors.text, fontFamily: Typography.serif, fontSize: 17 },
  kinds: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.md, rowGap: Spacing.sm },
  kind: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  text: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
