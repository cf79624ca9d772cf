import { useNavigation } from '@react-navigation/native';
import { Text, View } from 'react-native';

import { isAdmin } from '../../../api/auth';
import type { Depot } from '../../../api/places';
import { Button } from '../../../components/buttons/Button';
import { Card } from '../../../components/lists/Card';
import { OpeningBadge } from '../../../components/notices/OpeningBadge';
import { IconLine } from '../../../components/texts/IconLine';
import { useTimed } from '../../../hooks/useTimed';
import { a11yHdr } from '../../../platform/a11y';
import { useAuth } from '../../../session/AuthProvider';
import { layout, texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Typography } from '../../../theme/tokens';
import { unwrapHoursText } from '../../../utils/openingHours';
import { computeStatusAt } from '../../../utils/openingStatus';
import { distanceText, pinnedPosition } from '../../../utils/positions';
import { useRelayLinks } from '../shared/useRelayLinks';

export function NearDepotCard({ depot }: { depot: Depot }) {
  const { name, address, phone, is_open: isOpen } = depot;
  const hours = depot.hours || depot.opening_hours;
  const byHours = useTimed((now) => computeStatusAt(hours, now));
  const status = (isOpen ?? null) === null ? byHours : isOpen ? 'open' : 'closed';
  const distance = distanceText(depot.distance_km, '.');
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View
          {...a11yHdr(2)}
          accessibilityLabel={`Dépôt ${name}${address ? `, ${address}` : ''}`}
          style={layout.lines}
        >
          <Text style={texts.strong}>{name}</Text>
          {address ? <Text style={texts.small}>{address}</Text> : null}
        </View>
        <View style={styles.side}>
          <OpeningBadge status={status} />
          <Text style={styles.count}>{depot.books_count ?? depot.books ?? 0}</Text>
          <Text style={texts.fine}>livres</Text>
        </View>
      </View>
      <IconLine icon="clock" text={unwrapHoursText(hours) ?? 'Horaires non précisées'} />
      <IconLine icon="map-pin" text={distance} />
      <IconLine icon="phone" text={phone} />
      <Actions depot={depot} />
    </Card>
  );
}

function Actions({ depot }: { depot: Depot }) {
  const { id, name, phone, member_id: keeper, books_count: count = 0 } = depot;
  const navigation = useNavigation();
  const links = useRelayLinks();
  const { user } = useAuth();
  const params = { depotId: id, depotName: name };
  return (
    <View style={styles.actions}>
      <Button
        size="card"
        look="outline"
        icon="map"
        label="Voir sur la carte"
        accessibilityLabel={`Voir ${name} sur la carte`}
        onPress={() => links.openMap(depot, pinnedPosition(depot))}
      />
      <Button
        size="card"
        look="outline"
        icon="book-open"
        label={`Livres (${count})`}
        accessibilityLabel={`Voir les livres de ${name}`}
        onPress={() => navigation.navigate('DepotBooks', params)}
      />
      {phone ? (
        <Button
          size="card"
          icon="phone"
          label="Appeler"
          accessibilityLabel={`Appeler ${phone}`}
          look="tinted"
          onPress={() => links.call(phone)}
        />
      ) : null}
      {isAdmin(user) || user?.id === keeper ? (
        <Button
          size="card"
          icon="refresh-cw"
          label="Gérer les transferts"
          accessibilityLabel={`Gérer les transferts du dépôt ${name}`}
          look="gold"
          onPress={() => navigation.navigate('RelayTransfer', params)}
        />
      ) : null}
    </View>
  );
}

const styles = themedStyles(() => ({
  card: { gap: 8 },
  top: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  side: { alignItems: 'center' },
  count: {
    marginTop: 4,
    color: Colors.gold,
    fontFamily: Typography.serif,
    fontSize: 24,
    lineHeight: 30,
  },
  actions: { gap: 8, marginTop: 4 },
}));
