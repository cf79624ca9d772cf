import { Pressable, Text, View } from 'react-native';

import type { JourneyEvent } from '../../../api/books';
import { journeyKind } from '../../../components/map/markerLooks';
import { a11yHdr } from '../../../utils/a11y';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { formatDate, formatTime } from '../../../utils/dates';
import { haptic } from '../../../utils/haptic';

/** Every event with its number on the map. */
export function Timeline({ events }: { events: JourneyEvent[] }) {
  return (
    <View>
      <Text {...a11yHdr(2)} style={styles.title}>
        Timeline du parcours
      </Text>
      {events.map((event, index) => (
        <Step key={index} event={event} number={index + 1} count={events.length} />
      ))}
    </View>
  );
}

interface StepProps {
  event: JourneyEvent;
  number: number;
  count: number;
}

function dateText(ts?: string | null): string {
  if (!ts) return 'Maintenant';
  const day = formatDate(ts, { weekday: undefined });
  return day && `${day} à ${formatTime(ts)}`;
}

function Step({ event: { type, label, sub, ts }, number, count }: StepProps) {
  const kind = journeyKind(type);
  const color = Colors[kind.color];
  const date = dateText(ts);
  return (
    <Pressable
      accessible
      accessibilityLabel={`Étape ${number} sur ${count} : ${kind.label} — ${label ?? ''}, ${date}`}
      onPress={() => void haptic('light')}
      style={styles.step}
    >
      <View style={styles.side}>
        <View style={[styles.disc, { backgroundColor: color }]}>
          <Text style={styles.number}>{number}</Text>
        </View>
        {number < count && <View style={styles.line} />}
      </View>
      <View style={styles.box}>
        <View style={styles.heading}>
          <Icon name={kind.icon} size={14} color={color} />
          <Text style={[styles.kind, { color }]}>{kind.label}</Text>
          <Text style={styles.date}>{date}</Text>
        </View>
        {label ? <Text style={styles.label}>{label}</Text> : null}
        {sub ? <Text style={styles.sub}>{sub}</Text> : null}
      </View>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  title: { marginBottom: 12, color: Colors.text, fontFamily: Typography.serif, fontSize: 17 },
  step: { flexDirection: 'row', gap: 12 },
  side: { alignItems: 'center', width: 30 },
  disc: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.full,
  },
  number: { color: Colors.textInverse, fontFamily: Typography.sansBold, fontSize: 13 },
  // Phones draw dashes only for a frame with four sides: of this one, the rest lies out of sight.
  line: {
    flex: 1,
    width: 0,
    marginVertical: 4,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: Colors.textMuted,
  },
  box: {
    flex: 1,
    gap: 4,
    marginBottom: 12,
    padding: 12,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCard,
  },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  kind: { fontFamily: Typography.sansBold, fontSize: 13, lineHeight: 18 },
  date: {
    flexGrow: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: 12,
    lineHeight: 18,
    textAlign: 'right',
  },
  label: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 20 },
  sub: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
