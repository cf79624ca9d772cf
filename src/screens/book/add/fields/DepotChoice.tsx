import { Pressable, ScrollView, Text } from 'react-native';

import type { Depot } from '../../../../api/places';
import { a11yBtn, a11yChosen, MIN_TAP_SIZE } from '../../../../feedback/a11y';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';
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
              <Pressable
                key={id}
                {...a11yBtn(`Sélectionner le dépôt ${name}`)}
                {...a11yChosen(isChosen)}
                onPress={() => onChoose(id)}
                style={({ pressed }) => [
                  styles.chip,
                  isChosen && styles.chosen,
                  pressed && styles.pressed,
                ]}
              >
                <Text style={[styles.name, isChosen && styles.chosenName]}>{name}</Text>
                {city ? <Text style={styles.detail}>{city}</Text> : null}
              </Pressable>
            );
          })}
        </ScrollView>
      )}
    </ChoiceBox>
  );
}

const styles = themedStyles(() => ({
  row: { gap: Spacing.sm },
  chip: {
    justifyContent: 'center',
    minHeight: MIN_TAP_SIZE,
    maxWidth: 240,
    paddingHorizontal: 14,
    paddingVertical: Spacing.sm,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgCardDeep,
  },
  chosen: { borderColor: Colors.goldBorder, backgroundColor: Colors.goldBg },
  pressed: { opacity: 0.7 },
  name: { color: Colors.text, fontFamily: Typography.sansMedium, fontSize: 14, lineHeight: 19 },
  chosenName: { color: Colors.gold, fontFamily: Typography.sansBold },
  detail: { color: Colors.textMuted, fontFamily: Typography.sans, fontSize: 13, lineHeight: 18 },
}));
