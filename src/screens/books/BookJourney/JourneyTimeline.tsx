import { Pressable, Text, View } from 'react-native';

import type { JourneyEvent } from '../../../api/books';
import { Icon } from '../../../components/icons/Icon';
import { JOURNEY_KINDS, journeyKind } from '../../../components/map/markerLooks';
import { a11yHdr, a11yText } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, frame, Radius, Spacing, Typography } from '../../../theme/tokens';
import { formatDate, formatTime } from '../../../utils/dates';
import { haptic } from '../../../utils/haptic';

export function JourneyLegend({ events }: { events: JourneyEvent[] }) {
  const counts = JOURNEY_KINDS.map((kind) => ({
    ...kind,
    count: events.filter(({ type }) => type === kind.type).length,
  }));
  return (
    <View style={layout.stack}>
      <Text {...a11yHdr(2)} style={texts.heading}>
        Légende
      </Text>
      <View style={styles.kinds}>
        {counts.map(({ type, icon, color, label, count }) =>
          count > 0 ? (
            <View key={type} style={styles.kind}>
              <View style={[styles.dot, { backgroundColor: Colors[color] }]} />
              <Icon name={icon} size={14} color={Colors[color]} />
              <Text style={texts.small}>{`${label} (${count})`}</Text>
            </View>
          ) : null,
        )}
      </View>
    </View>
  );
}

export function JourneyTimeline({ events }: { events: JourneyEvent[] }) {
  return (
    <View>
      <Text {...a11yHdr(2)} style={[texts.heading, styles.title]}>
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
      {...a11yText(`Étape ${number} sur ${count} : ${kind.label} — ${label ?? ''}, ${date}`)}
      // A press only vibrates: the keyboard passes over it.
      focusable={false}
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
          <Text style={[texts.small, texts.bold, { color }]}>{kind.label}</Text>
          <Text style={[texts.fine, styles.date]}>{date}</Text>
        </View>
        {label ? <Text style={texts.medium}>{label}</Text> : null}
        {sub ? <Text style={texts.small}>{sub}</Text> : null}
      </View>
    </Pressable>
  );
}

const styles = themedStyles(() => ({
  kinds: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.md, rowGap: Spacing.sm },
  kind: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  title: { marginBottom: 12 },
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
  // Phones draw dashes only around all four sides: without a width, they look like one line.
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
    ...frame(),
  },
  heading: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  date: { flexGrow: 1, textAlign: 'right' },
}));
