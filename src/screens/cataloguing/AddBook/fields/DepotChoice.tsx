import { ScrollView, Text } from 'react-native';

import type { Depot } from '../../../../api/places';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../../theme/tokens';
import { ChoiceTile } from '../../shared/ChoiceTile';
import { ChoiceBox } from './ChoiceBox';

interface Props {
  depots: Depot[];
  chosen: number | null;
  onChoose: (id: number) => void;
}

export function DepotChoice({ depots, chosen, onChoose }: Props) {
  return (
    <ChoiceBox title="Choisir le point relais :">
      {depots.length === 0 ? (
        <Text style={styles.detail}>
          Aucun dépôt actif. Activez un point relais dans Admin › Dépôts.
        </Text>
      ) : (
        <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
          {depots.map(({ id, name, city }) => {
            const isChosen = id === chosen;
            return (
              <ChoiceTile
                key={id}
                accessibilityLabel={`Sélectionner le dépôt ${name}`}
                isChosen={isChosen}
                onPress={() => onChoose(id)}
                style={styles.tile}
              >
                <Text style={[styles.name, isChosen && styles.chosenName]}>{name}</Text>
                {city ? <Text style={styles.detail}>{city}</Text> : null}
              </ChoiceTile>
            );
          })}
        </ScrollView>
      )}
    </ChoiceBox>
  );
}

const styles = themedStyles(() => ({
  row: { gap: Spacing.sm },
  tile: { maxWidth: 240 },
  name: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 19 },
  chosenName: { color: Colors.gold, fontFamily: Typography.sansBold },
  detail: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
