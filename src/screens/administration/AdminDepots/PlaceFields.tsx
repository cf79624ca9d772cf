import { View } from 'react-native';

import { Button } from '../../../components/buttons/Button';
import { IconTouchable } from '../../../components/icons/Icon';
import { Input } from '../../../components/inputs/Input';
import { Notice } from '../../../components/notices/Notice';
import { IconLine } from '../../../components/texts/IconLine';
import { Spinner } from '../../../platform/views/Spinner';
import { layout } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Radius, Spacing } from '../../../theme/tokens';
import type { PointPlace } from './usePointPlace';

interface Props {
  place: PointPlace;
  onOpenMap: () => void;
}

export function PlaceFields({ place, onOpenMap }: Props) {
  const { address, position, district, status, search } = place;
  const where = position && `Coordonnées : ${position.lat.toFixed(5)}, ${position.lng.toFixed(5)}`;
  return (
    <View style={layout.stack}>
      <View style={styles.row}>
        <Input
          label="Adresse"
          placeholder="Adresse"
          value={address}
          onChangeText={place.typeAddress}
          style={styles.address}
        />
        {search === 'address' ? (
          <Spinner style={styles.pin} />
        ) : (
          <IconTouchable
            name="map-pin"
            accessibilityLabel="Géolocaliser l’adresse"
            onPress={place.findAddress}
            style={styles.pin}
          />
        )}
      </View>
      {status === 'ok' && where && (
        <IconLine
          icon="check"
          color={Colors.green}
          text={where + (district && ` — quartier : ${district}`)}
        />
      )}
      {status === 'fail' && !position && (
        <IconLine
          icon="alert-triangle"
          color={Colors.orange}
          text="Géolocalisation échouée — le point sera créé sans coordonnées."
        />
      )}
      <View style={styles.row}>
        <Button
          look="outline"
          icon="navigation"
          label="Ma position"
          accessibilityLabel="Utiliser ma position (GPS)"
          loading={search === 'phone'}
          onPress={place.findPhone}
          style={layout.fill}
        />
        <Button
          look={position ? 'done' : 'outline'}
          icon="map"
          endIcon={position ? 'check' : undefined}
          label="Sur la carte"
          accessibilityLabel="Choisir sur la carte"
          onPress={onOpenMap}
          style={layout.fill}
        />
      </View>
      {place.isPhoneLost && (
        <>
          <Notice
            tone="warning"
            icon="alert-triangle"
            text="Géolocalisation indisponible. Choisissez manuellement sur la carte."
          />
          <Button look="tinted" icon="map" label="Ouvrir la carte" onPress={onOpenMap} />
        </>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: Spacing.sm },
  address: { flex: 1, marginBottom: 0 },
  pin: {
    width: 48,
    height: 48,
    borderWidth: 1,
    borderColor: Colors.goldBorder,
    borderRadius: Radius.md,
    backgroundColor: Colors.goldBg,
  },
}));
