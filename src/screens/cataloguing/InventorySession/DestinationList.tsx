import { Text, View } from 'react-native';

import type { Depot } from '../../../api/places';
import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Icon, type IconName } from '../../../components/icons/Icon';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { ChoiceTile } from '../shared/ChoiceTile';
import type { Destination } from './useInventory';

interface Props {
  depots: Depot[];
  chosen: Destination;
  onChoose: (destination: Destination) => void;
}

/** Whose shelves are being counted. */
export function DestinationList({ depots, chosen, onChoose }: Props) {
  const row = (destination: Destination) => ({
    isChosen: destination === chosen,
    onPress: () => onChoose(destination),
  });
  return (
    <View style={styles.list}>
      <FieldLabel>Centre concerné</FieldLabel>
      <DestinationRow
        {...row('office')}
        icon="home"
        name="Tezi Varandel"
        detail="Siège de l'organisation (défaut)"
        accessibilityLabel="Sélectionner Tezi Varandel comme centre concerné"
      />
      <DestinationRow
        {...row('own')}
        icon="book"
        name="Bibliothèque perso"
        accessibilityLabel="Aucun dépôt, bibliothèque perso"
      />
      {depots.length > 0 && <FieldLabel>Ou un Point Relais :</FieldLabel>}
      {depots.map(({ id, name, address }) => (
        <DestinationRow
          {...row(id)}
          key={id}
          icon="map-pin"
          name={name}
          detail={address}
          accessibilityLabel={`Sélectionner le dépôt ${name}`}
        />
      ))}
    </View>
  );
}

interface RowProps {
  icon: IconName;
  name: string;
  detail?: string | null;
  isChosen: boolean;
  onPress: () => void;
  accessibilityLabel: string;
}

function DestinationRow({ icon, name, detail, isChosen, ...tile }: RowProps) {
  return (
    <ChoiceTile {...tile} isChosen={isChosen} style={styles.row}>
      <Icon name={icon} size={20} color={isChosen ? Colors.gold : Colors.textMuted} />
      <View style={styles.texts}>
        <Text style={[styles.name, isChosen && styles.chosenName]}>{name}</Text>
        {detail ? <Text style={styles.detail}>{detail}</Text> : null}
      </View>
      {isChosen && <Icon name="check-circle" size={20} color={Colors.green} />}
    </ChoiceTile>
  );
}

const styles = themedStyles(() => ({
  list: { gap: Spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1 },
  name: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 15, lineHeight: 21 },
  chosenName: { color: Colors.gold },
  detail: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
