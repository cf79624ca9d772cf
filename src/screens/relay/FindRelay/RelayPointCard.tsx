/*
 * Shows one depot as a card: its kind, address, manager, phone, opening hours and description,
 * followed by buttons for its books, the map and a call. Optional details are left out when
 * absent, apart from the address, which gets a fallback text. Book browsing goes through
 * navigation, while calls and maps go through the shared relay links.
 */
import { Text, View } from 'react-native';

import type { DirectoryDepot } from '../../../api/places';
import { useAppNavigation } from '../../../app/navigation/useAppNavigation';
import { ActionButton } from '../../../components/buttons/ActionButton';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { Icon } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Typography } from '../../../theme/tokens';
import { unwrapHoursText } from '../../../utils/openingHours';
import { InfoRow } from '../shared/InfoRow';
import { useRelayLinks } from '../shared/useRelayLinks';
import { PhoneRow, RelayCard } from './RelayCard';
import { addressOf } from './visibleRelays';

/** A relay point of the directory. */
export function RelayPointCard({ depot }: { depot: DirectoryDepot }) {
  // The default of 0 applies when books_count is undefined, so the button then reads "Livres (0)"
  // rather than showing no number.
  const { id, name, address, city, phone, manager_name: manager, books_count: count = 0 } = depot;
  const navigation = useAppNavigation();
  // Calls and maps leave the app through this hook, so the card itself builds no links.
  const links = useRelayLinks();
  const hours = unwrapHoursText(depot.opening_hours);
  // Shared by the phone line and the call button, so both dial the same way and report a failure
  // in the same words.
  const call = (number: string) => links.call(number, "Impossible de lancer l'appel");

  // The phone governs two places at once: without a number, both the phone line and the call
  // button disappear, leaving two buttons. A depot whose type is 'member' gets the extra
  // "Domicile" badge but keeps the "Point Relais" one. The map receives address and city
  // separately, whereas the address line uses the combined text from addressOf.
  return (
    <RelayCard
      picture={
        <View style={styles.pin}>
          <Icon name="map-pin" size={20} color={Colors.gold} />
        </View>
      }
      name={name}
      badges={
        <>
          <StatusBadge label="Point Relais" variant="info" />
          {depot.type === 'member' && <StatusBadge label="Domicile" />}
        </>
      }
      distanceKm={depot.distance_km}
    >
      <InfoRow icon="map-pin" text={addressOf(depot) || 'Adresse non précisée'} />
      {manager ? <InfoRow icon="user" text={`Responsable : ${manager}`} /> : null}
      {phone ? (
        <PhoneRow
          phone={phone}
          accessibilityLabel={`Appeler le point relais ${name} au ${phone}`}
          onCall={() => call(phone)}
        />
      ) : null}
      {hours && <InfoRow icon="clock" text={hours} />}
      {depot.description ? (
        <Text numberOfLines={2} style={styles.description}>
          {depot.description}
        </Text>
      ) : null}
      <View style={styles.actions}>
        <ActionButton
          icon="book-open"
          label={`Livres (${count})`}
          accessibilityLabel={`Voir les livres du point relais ${name} (${count} livres)`}
          onPress={() => navigation.navigate('DepotBooks', { depotId: id, depotName: name })}
          style={styles.action}
        />
        <ActionButton
          icon="map"
          label="Carte"
          accessibilityLabel={`Voir ${name} sur la carte`}
          onPress={() => links.openMap(name, address, city)}
          style={styles.action}
        />
        {phone ? (
          <ActionButton
            icon="phone"
            label="Appeler"
            accessibilityLabel={`Appeler ${phone}`}
            look="gold"
            onPress={() => call(phone)}
            style={styles.action}
          />
        ) : null}
      </View>
    </RelayCard>
  );
}

/**
 * The pin is a 44 by 44 circle, the same size as the picture block in the loading skeleton. The
 * actions may wrap, and flexGrow makes the buttons on each line share its spare width, so two
 * buttons fill the row as well as three do.
 */
const styles = themedStyles(() => ({
  pin: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.full,
    backgroundColor: Colors.goldBg,
  },
  description: { color: Colors.text, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 4 },
  action: { flexGrow: 1 },
}));
