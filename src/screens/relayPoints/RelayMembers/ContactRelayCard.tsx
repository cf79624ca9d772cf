import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import type { RelayMember } from '../../../api/places';
import { Button } from '../../../components/buttons/Button';
import { Icon, IconTouchable } from '../../../components/icons/Icon';
import { Card } from '../../../components/lists/Card';
import { SkeletonBlock } from '../../../components/lists/SkeletonBlock';
import { nearHome } from '../../../components/map/homes';
import { Avatar } from '../../../components/members/Avatar';
import { IconLine } from '../../../components/texts/IconLine';
import { Roomy } from '../../../components/texts/Roomy';
import { ShortText } from '../../../components/texts/ShortText';
import { WholeWords } from '../../../components/texts/WholeWords';
import { a11yHdr } from '../../../platform/a11y';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../theme/tokens';
import { unwrapHoursText } from '../../../utils/openingHours';
import { distanceText, pinnedPosition } from '../../../utils/positions';
import { AgreedByMessage } from '../shared/AgreedByMessage';
import { TransfersButton } from '../shared/TransfersButton';
import { useRelayLinks } from '../shared/useRelayLinks';

interface Props {
  member: RelayMember;
  isSought: boolean;
  isOwn: boolean;
}

export function ContactRelayCard({ member, isSought, isOwn }: Props) {
  const { member_name: name, member_uuid: uuid, city, address, depot_id: depot } = member;
  const navigation = useNavigation();
  const links = useRelayLinks();
  const userUuid = uuid ?? '';
  const openProfile = () => navigation.navigate('UserProfile', { userUuid });
  const hours = unwrapHoursText(member.relay_hours);
  const home = pinnedPosition(member);
  return (
    <Card style={[styles.card, isSought && styles.sought]}>
      <View style={styles.top}>
        <View>
          <Avatar name={name} size={52} onPress={openProfile} />
          <View style={styles.parcel}>
            <Icon name="package" size={12} color={Colors.gold} />
          </View>
        </View>
        <Roomy
          {...a11yHdr(2)}
          accessibilityLabel={`Membre-relais ${name}${city ? `, ${city}` : ''}`}
          style={styles.heading}
        >
          <WholeWords onPress={openProfile} style={texts.strong}>
            {name ?? ''}
          </WholeWords>
          <IconLine icon="map-pin" text={city || 'Localisation non précisée'} />
          {address ? (
            <ShortText lines={1} style={texts.small}>
              {address}
            </ShortText>
          ) : null}
        </Roomy>
        <InTransit count={member.books_in_transit ?? 0} />
      </View>
      {member.description ? (
        <ShortText lines={2} style={texts.small}>
          {member.description}
        </ShortText>
      ) : null}
      <IconLine icon="map-pin" text={distanceText(member.distance_km, '.')} />
      {hours ? (
        <View style={styles.hours}>
          <Icon name="clock" size={14} color={Colors.gold} />
          <Text style={[texts.small, layout.fill]}>{hours}</Text>
        </View>
      ) : null}
      <View style={layout.columns}>
        {isOwn ? (
          <TransfersButton
            depotId={depot ?? undefined}
            depotName={`Relais — ${name}`}
            style={layout.fill}
          />
        ) : (
          <Button
            size="card"
            icon="message-circle"
            label="Contacter pour convenir du transfert"
            accessibilityLabel={`Contacter ${name} pour convenir du transfert`}
            onPress={() =>
              navigation.navigate('Conversation', { userUuid, userName: name ?? undefined })
            }
            style={layout.fill}
          />
        )}
        {home ? (
          <IconTouchable
            name="map"
            size={18}
            accessibilityLabel={`Voir ${name} sur la carte`}
            onPress={() => links.openMap({ name, address, city }, nearHome(home))}
            style={styles.map}
          />
        ) : null}
      </View>
      <AgreedByMessage style={texts.centred} />
    </Card>
  );
}

function InTransit({ count }: { count: number }) {
  const ink = { color: count > 0 ? Colors.gold : Colors.textMuted };
  return (
    <View style={[styles.transit, count > 0 && styles.busy]}>
      <Text style={[styles.count, ink]}>{count}</Text>
      <Text style={[texts.label, ink]}>transit</Text>
    </View>
  );
}

export function ContactRelaySkeleton() {
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.circle}>
          <SkeletonBlock width={28} height={28} borderRadius={14} />
        </View>
        <Roomy style={[styles.heading, styles.bars]}>
          <SkeletonBlock width="55%" height={15} />
          <SkeletonBlock width="40%" height={12} />
          <SkeletonBlock width="70%" height={11} />
        </Roomy>
        <SkeletonBlock width={56} height={40} borderRadius={Radius.sm} />
      </View>
      <SkeletonBlock width="85%" height={12} />
      <SkeletonBlock height={36} borderRadius={Radius.md} />
    </Card>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 12 },
  // One point less, since the border is one point wider: the text keeps its place.
  sought: {
    padding: Spacing.md - 1,
    borderWidth: 2,
    borderColor: Colors.gold,
    backgroundColor: Colors.goldCard,
  },
  top: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-start', gap: 12 },
  parcel: {
    position: 'absolute',
    right: -4,
    bottom: -4,
    padding: 3,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.bgCard,
    pointerEvents: 'none',
  },
  heading: { gap: 2 },
  transit: {
    alignItems: 'center',
    minWidth: 56,
    padding: Spacing.xs,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.sm,
    backgroundColor: Colors.bgCardDeep,
  },
  busy: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldCard },
  count: { fontFamily: Typography.serif, fontSize: 20, lineHeight: 26 },
  hours: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  map: {
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
  circle: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  bars: { gap: 8 },
}));
