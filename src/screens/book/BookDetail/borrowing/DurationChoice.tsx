import { Pressable, Text, View } from 'react-native';

import { Input } from '../../../../components/inputs/Input';
import { a11yToggle } from '../../../../utils/a11y';
import { themedStyles } from '../../../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../../../theme/tokens';
import type { ShownDetail } from '../BookDetail';
import { Question } from '../Question';

const USUAL = ['7', '14', '21', '30'];

type Props = Pick<
  ShownDetail,
  'borrowDurationMin' | 'borrowDurationMax' | 'dueDays' | 'setDueDays'
>;

/** One of the usual durations, or any other typed below. */
export function DurationChoice({
  borrowDurationMin: min,
  borrowDurationMax: max,
  dueDays,
  setDueDays,
}: Props) {
  return (
    <Question title={`Durée souhaitée (${min}–${max} jours)`}>
      <View
        accessibilityRole="radiogroup"
        accessibilityLabel="Durée de l'emprunt"
        style={styles.chips}
      >
        {USUAL.map((days) => {
          const isChosen = days === dueDays;
          return (
            <Pressable
              key={days}
              {...a11yToggle(`${days} jours`, isChosen)}
              accessibilityRole="radio"
              onPress={() => setDueDays(days)}
              style={({ pressed }) => [
                styles.chip,
                isChosen && styles.chosen,
                pressed && styles.pressed,
              ]}
            >
              <Text style={[styles.days, isChosen && styles.chosenDays]}>{`${days}j`}</Text>
            </Pressable>
          );
        })}
      </View>
      <Input
        keyboardType="number-pad"
        placeholder="Nombre de jours"
        accessibilityLabel={`Durée personnalisée en jours (entre ${min} et ${max})`}
        value={dueDays}
        onChangeText={setDueDays}
        style={styles.field}
      />
    </Question>
  );
}

const styles = themedStyles(() => ({
  chips: { flexDirection: 'row', gap: Spacing.sm },
  chip: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.goldBg },
  pressed: { opacity: 0.7 },
  days: { color: Colors.textMuted, fontFamily: Typography.sansMedium, fontSize: 14 },
  chosenDays: { color: Colors.gold, fontFamily: Typography.sansBold },
  field: { marginBottom: 0 },
}));
