import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { Text, View } from 'react-native';

import type { Event } from '../../../api/events';
import { Button } from '../../../components/buttons/Button';
import { Touch } from '../../../components/buttons/Touch';
import { Icon } from '../../../components/icons/Icon';
import { ChoiceRow } from '../../../components/inputs/ChoiceRow';
import { Card } from '../../../components/lists/Card';
import { LoadFailure } from '../../../components/notices/LoadFailure';
import { IconLine } from '../../../components/texts/IconLine';
import { SectionTitle } from '../../../components/texts/SectionTitle';
import { useTimed } from '../../../hooks/useTimed';
import { MIN_TAP_SIZE } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import { calendarDay, formatDate } from '../../../utils/dates';
import { daysLeft, isOver } from '../../../utils/eventRules';
import { useMyEvents } from '../Profile/spaceData';

export function MyEventsCard() {
  const [isUnfolded, setUnfolded] = useState(false);
  return (
    <Card style={[styles.card, isUnfolded && styles.unfolded]}>
      <Touch
        label={isUnfolded ? 'Réduire Mes événements' : 'Déplier Mes événements'}
        aria-expanded={isUnfolded}
        onPress={() => setUnfolded(!isUnfolded)}
        style={styles.head}
      >
        <Icon name="calendar" size={16} color={Colors.textMuted} />
        <SectionTitle look="capitals" level={3} style={layout.fill}>
          Mes événements
        </SectionTitle>
        <Icon name={isUnfolded ? 'chevron-up' : 'chevron-down'} size={18} />
      </Touch>
      {isUnfolded && <Events />}
    </Card>
  );
}

function Events() {
  const navigation = useNavigation();
  const record = useMyEvents();
  const { data, isLoading } = record;
  // The stored answer may be some days old.
  const today = useTimed(calendarDay);
  const events = data?.filter((event) => !isOver(event, today));
  if (isLoading) return <Text style={texts.muted}>Chargement…</Text>;
  if (!events) return <LoadFailure record={record} />;
  const showAll = () => navigation.navigate('Events');
  if (events.length === 0) {
    return (
      <View style={styles.none}>
        <Icon name="calendar" size={32} color={Colors.textMuted} />
        <Text style={[texts.muted, texts.centred]}>
          {"Vous n'êtes inscrit à aucun événement à venir."}
        </Text>
        <Button look="outline" size="card" label="Voir les événements" onPress={showAll} />
      </View>
    );
  }
  return (
    <>
      <View style={styles.rows}>
        {events.map((event) => (
          <EventRow
            key={event.uuid}
            event={event}
            onPress={() => navigation.navigate('EventDetail', { uuid: event.uuid })}
          />
        ))}
      </View>
      <Button
        look="outline"
        size="card"
        label="Tous les événements"
        accessibilityLabel="Voir tous les événements"
        onPress={showAll}
      />
    </>
  );
}

/** An event of several days that has begun counts as today. */
function useCountdown(event: Event) {
  const days = useTimed((now) => Math.max(0, daysLeft(event, now)));
  const color = days <= 1 ? Colors.red : days <= 7 ? Colors.orange : Colors.green;
  const text = ["Aujourd'hui !", 'Demain'][days] ?? `Dans ${days} jours`;
  const spoken = ["aujourd'hui", 'demain'][days] ?? `dans ${days} jours`;
  return { color, text, spoken };
}

const part = (event: Event, shown: 'day' | 'month') =>
  formatDate(event.date, {
    weekday: undefined,
    year: undefined,
    day: shown === 'day' ? 'numeric' : undefined,
    month: shown === 'month' ? 'short' : undefined,
  });

function EventRow({ event, onPress }: { event: Event; onPress: () => void }) {
  const { color, text, spoken } = useCountdown(event);
  const date = (
    <View style={[styles.date, { borderColor: `${color}55`, backgroundColor: `${color}12` }]}>
      <Text allowFontScaling={false} style={[styles.day, { color }]}>
        {part(event, 'day')}
      </Text>
      <Text allowFontScaling={false} style={[texts.fine, { color }]}>
        {part(event, 'month')}
      </Text>
    </View>
  );
  return (
    <ChoiceRow
      look="plain"
      picture={date}
      title={event.title}
      titleLines={1}
      accessibilityLabel={`Événement ${event.title} — ${spoken}`}
      onPress={onPress}
    >
      {event.location ? <IconLine icon="map-pin" text={event.location} lines={1} /> : null}
      <Text style={[texts.small, texts.bold, { color }]}>{text}</Text>
    </ChoiceRow>
  );
}

const styles = themedStyles(() => ({
  card: { gap: Spacing.sm, paddingVertical: Spacing.xs },
  unfolded: { paddingBottom: Spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: Spacing.sm, minHeight: MIN_TAP_SIZE },
  rows: { marginHorizontal: -12 },
  none: { alignItems: 'center', gap: Spacing.sm },
  date: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 50,
    borderWidth: 1,
    borderRadius: Radius.sm,
  },
  day: { ...texts.title, lineHeight: 22 },
}));
