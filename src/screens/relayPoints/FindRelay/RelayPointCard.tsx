import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';

import type { DirectoryDepot } from '../../../api/places';
import { Button } from '../../../components/buttons/Button';
import { Icon } from '../../../components/icons/Icon';
import { StatusBadge } from '../../../components/notices/StatusBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { PhoneLink } from '../../../components/texts/PhoneLink';
import { ShortText } from '../../../components/texts/ShortText';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius } from '../../../theme/tokens';
import { unwrapHoursText } from '../../../utils/openingHours';
import { addressLine, pinnedPosition } from '../../../utils/positions';
import { useRelayLinks } from '../shared/useRelayLinks';
import { RelayCard } from './RelayCard';

export function RelayPointCard({ depot }: { depot: DirectoryDepot }) {
  const { id, name, phone, manager_name: manager, books_count: count = 0 } = depot;
  const navigation = useNavigation();
  const links = useRelayLinks();
  const hours = unwrapHoursText(depot.opening_hours);
  const call = (number: string) => links.call(number, "Impossible de lancer l'appel");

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
      <IconLine icon="map-pin" lines={2} text={addressLine(depot) || 'Adresse non précisée'} />
      {manager ? <IconLine icon="user" text={`Responsable : ${manager}`} /> : null}
      <PhoneLink
        phone={phone}
        role="button"
        name={`le point relais ${name}`}
        onPress={call}
        color={Colors.success}
      />
      <IconLine icon="clock" text={hours} />
      {depot.description ? (
        <ShortText lines={2} style={[texts.small, styles.description]}>
          {depot.description}
        </ShortText>
      ) : null}
      <View style={styles.actions}>
        <Button
          size="card"
          look="outline"
          icon="book-open"
          label={`Livres (${count})`}
          accessibilityLabel={`Voir les livres du point relais ${name} (${count} livres)`}
          onPress={() => navigation.navigate('DepotBooks', { depotId: id, depotName: name })}
          style={styles.action}
        />
        <Button
          size="card"
          look="outline"
          icon="map"
          label="Carte"
          accessibilityLabel={`Voir ${name} sur la carte`}
          onPress={() => links.openMap(depot, pinnedPosition(depot))}
          style={styles.action}
        />
        {phone ? (
          <Button
            size="card"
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
  description: { color: Colors.text },
  actions: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 4 },
  action: { flexGrow: 1 },
}));
