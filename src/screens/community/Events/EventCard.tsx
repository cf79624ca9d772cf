import { Text, View } from 'react-native';

import { mediaAddress } from '../../../api/client/mediaAddress';
import type { Event } from '../../../api/events';
import { Icon } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { IconLine } from '../../../components/texts/IconLine';
import { ShortText } from '../../../components/texts/ShortText';
import { useTimed } from '../../../hooks/useTimed';
import { Picture } from '../../../platform/views/Picture';
import type { IconName } from '../../../theme/iconName';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { counted } from '../../../utils/counted';
import { formatDate } from '../../../utils/dates';
import { isFull, isRegistered, soonText } from '../../../utils/eventRules';
import { attendanceOf, hoursOf } from '../shared/eventTexts';

interface Props {
  event: Event;
  onOpen: () => void;
}

export function EventCard({ event, onOpen }: Props) {
  const { title, location, organizer_name: organizer } = event;
  const { photo_count: photos = 0, attendee_count: attendees = 0 } = event;
  const isMine = isRegistered(event);
  const isClosed = isFull(event);
  const soon = useTimed((now) => (isClosed ? '' : soonText(event, now)));
  const date = formatDate(event.date);
  const time = hoursOf(event.time_start);
  const cover = mediaAddress(event.cover_photo);

  const count = counted(attendees, 'inscrit');
  const spoken = [
    title,
    date,
    time,
    location && `à ${location}`,
    event.max_attendees ? `${count} sur ${event.max_attendees}` : count,
    isMine && 'Vous êtes inscrit',
    isClosed && 'Complet',
    soon,
  ];
  return (
    <Card
      accessibilityLabel={spoken.filter(Boolean).join(', ')}
      accessibilityHint="Appuyez pour voir les détails de l'événement"
      onPress={onOpen}
      style={[styles.card, isMine && styles.mine]}
    >
      <View style={[styles.cover, !cover && styles.noCover]}>
        {cover ? (
          <>
            <Picture source={cover} />
            <View style={styles.shade} />
          </>
        ) : (
          <Icon name="calendar" size={40} color={Colors.gold} />
        )}
        <View style={styles.pills}>
          {isMine && <Pill icon="check" label="Inscrit" color={Colors.success} />}
          {isClosed && <Pill icon="x" label="Complet" color={Colors.danger} />}
          {soon !== '' && <Pill icon="clock" label={soon} color={Colors.warning} />}
          {photos > 1 && <Pill icon="image" label={String(photos)} color="rgba(0,0,0,0.55)" />}
        </View>
      </View>
      <View style={styles.facts}>
        <ShortText lines={2} style={texts.heading}>
          {title}
        </ShortText>
        <IconLine icon="calendar" text={time ? `${date}  ·  ${time}` : date} color={Colors.gold} />
        <IconLine icon="map-pin" text={location} lines={1} />
        <View style={styles.foot}>
          <Text style={[texts.small, texts.bold]}>{attendanceOf(event)}</Text>
          {organizer ? <Text style={texts.small}>{`Par ${organizer}`}</Text> : null}
        </View>
      </View>
    </Card>
  );
}

interface PillProps {
  icon: IconName;
  label: string;
  color: string;
}

const Pill = ({ icon, label, color }: PillProps) => (
  <View style={[styles.pill, { backgroundColor: color }]}>
    <Icon name={icon} size={12} color="#FFFFFF" />
    <Text maxFontSizeMultiplier={1.4} style={styles.pillText}>
      {label}
    </Text>
  </View>
);

export const EventSkeletonCard = () => (
  <Card style={styles.card}>
    <SkeletonBlock height={180} borderRadius={0} />
    <View style={styles.facts}>
      <SkeletonBlock width="80%" height={20} />
      <SkeletonBlock width="55%" height={14} />
      <SkeletonBlock width="40%" height={14} />
      <View style={styles.foot}>
        <SkeletonBlock width={90} height={14} />
        <SkeletonBlock width={70} height={14} />
      </View>
    </View>
  </Card>
);

const styles = themedStyles(() => ({
  card: { overflow: 'hidden', padding: 0 },
  mine: { borderWidth: 1.5, borderColor: Colors.green },
  cover: { height: 180, backgroundColor: Colors.bgCardDeep },
  noCover: {
    height: 140,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.goldBg,
  },
  shade: {
    position: 'absolute',
    inset: 0,
    boxShadow: 'inset 0 60px 36px -36px rgba(0,0,0,0.3)',
  },
  pills: {
    position: 'absolute',
    top: 12,
    left: 12,
    right: 12,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 6,
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: Radius.full,
  },
  pillText: { color: '#FFFFFF', fontFamily: Typography.sansBold, fontSize: 12 },
  facts: { gap: 6, padding: Spacing.md },
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 12,
    marginTop: 4,
  },
}));
