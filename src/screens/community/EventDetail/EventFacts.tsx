import { useNavigation } from '@react-navigation/native';
import { Linking, Text, View } from 'react-native';

import type { Event } from '../../../api/events';
import { Button } from '../../../components/buttons/Button';
import { ProgressBar } from '../../../components/figures/ProgressBar';
import { Card } from '../../../components/lists/Card';
import { IconLine } from '../../../components/texts/IconLine';
import { useToast } from '../../../feedback/useToast';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { formatDate } from '../../../utils/dates';
import { isFree, isFull } from '../../../utils/eventRules';
import { mapSearchLink, parseCoordsFromUrl } from '../../../utils/mapLinks';
import { attendanceOf, hoursOf } from '../shared/eventTexts';

export function EventFacts({ event }: { event: Event }) {
  const { registration_deadline: deadline, cancellation_deadline_days: days } = event;
  const hours = [event.time_start, event.time_start && event.time_end].map(hoursOf);
  return (
    <View>
      <Card style={styles.card}>
        <IconLine icon="calendar" text={formatDate(event.date)} color={Colors.text} />
        <IconLine icon="clock" text={hours.filter(Boolean).join(' – ')} color={Colors.text} />
        {event.location ? <Place event={event} /> : null}
        {/* Where there are photos, the price stands on them. */}
        {!isFree(event) && !event.photos?.length && (
          <IconLine icon="dollar-sign" text={event.price} color={Colors.text} />
        )}
        <IconLine
          icon="users"
          text={attendanceOf(event)}
          color={isFull(event) ? Colors.danger : Colors.text}
        />
        {event.organizer_name ? (
          <IconLine icon="user" text={`Organisé par ${event.organizer_name}`} />
        ) : null}
        {deadline ? (
          <IconLine
            icon="clock"
            text={`Inscriptions jusqu'au ${formatDate(deadline)}`}
            color={Colors.warning}
          />
        ) : null}
        {days ? (
          <IconLine
            icon="calendar"
            text={`Désinscription possible jusqu'à ${days > 1 ? `${days} jours` : 'la veille'} de l'événement`}
          />
        ) : null}
      </Card>
      <Capacity event={event} />
    </View>
  );
}

function Place({ event }: { event: Event }) {
  const navigation = useNavigation();
  const { showToast } = useToast();
  const { title, location, location_url: link } = event;

  const showOnMap = () => {
    const own = {
      lat: parseFloat(String(event.latitude ?? event.lat)),
      lng: parseFloat(String(event.longitude ?? event.lng)),
    };
    const place = Number.isNaN(own.lat + own.lng) ? parseCoordsFromUrl(link) : own;
    if (place) {
      navigation.navigate('Map', {
        focusLat: place.lat,
        focusLng: place.lng,
        focusLabel: title || location || '',
        focusSub: location ?? '',
      });
      return;
    }
    Linking.openURL(link || mapSearchLink(location ?? '')).catch(() =>
      showToast("Impossible d'ouvrir la carte.", 'error'),
    );
  };
  return (
    <View style={styles.place}>
      <IconLine icon="map-pin" text={location} color={Colors.text} style={styles.location} />
      <Button
        look="tinted"
        size="card"
        icon="map"
        label="Voir sur la carte"
        accessibilityLabel="Voir le lieu sur la carte"
        onPress={showOnMap}
      />
    </View>
  );
}

function Capacity({ event }: { event: Event }) {
  const { max_attendees: most, attendee_count: count = 0 } = event;
  if (!most) return null;
  const isTaken = isFull(event);
  const color = isTaken ? Colors.danger : Colors.success;
  const left = Math.max(0, most - count);
  return (
    <View style={styles.capacity}>
      <ProgressBar
        percent={Math.min((count / most) * 100, 100)}
        height={6}
        color={color}
        trackColor={Colors.borderFaint}
      />
      <Text style={[texts.small, isTaken && { color }]}>
        {isTaken ? 'Complet !' : counted(left, 'place disponible')}
      </Text>
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 10 },
  place: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
  location: { flexGrow: 1, flexBasis: 150 },
  capacity: { gap: 6, marginTop: 12 },
}));
