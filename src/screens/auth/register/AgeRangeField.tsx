/*
 * Lets a newcomer choose an age range from a row of chips that scrolls sideways. The field keeps
 * no state: the parent's value decides which chip is chosen, and a press hands the range back
 * through onChange. An error is shown under the chips and is also passed to useAnnouncement.
 */
import { Platform, Pressable, ScrollView, Text, View } from 'react-native';

import { a11yBtn, minHitSlop } from '../../../feedback/a11y';
import { useAnnouncement } from '../../../hooks/useAnnouncement';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';
import { FieldLabel } from './FieldLabel';

/**
 * Pairs of the value given to onChange and the label shown. The value is also what a chip is
 * compared with and its React key, so it must be unique.
 */
const AGE_RANGES = [
  ['15-17', '15 - 17 ans'],
  ['18-24', '18 - 24 ans'],
  ['25-34', '25 - 34 ans'],
  ['35-44', '35 - 44 ans'],
  ['45-54', '45 - 54 ans'],
  ['55-64', '55 - 64 ans'],
  ['65+', '65 ans et plus'],
] as const;

interface Props {
  /**
   * A value that is not in the list, such as an empty string, leaves all the chips unchosen.
   */
  value: string;
  error?: string;
  onChange: (value: string) => void;
}

export function AgeRangeField({ value, error, onChange }: Props) {
  useAnnouncement(error);
  // Pressing the chosen chip sends the same range again: a choice can be changed but not cleared
  // here.
  const choose = (range: string) => {
    // The vibration is not awaited, so it does not hold back the choice.
    void haptic('light');
    onChange(range);
  };
  return (
    <View style={styles.field}>
      <FieldLabel>{"Tranche d'âge"}</FieldLabel>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.chips}
      >
        {AGE_RANGES.map(([range, label]) => (
          <AgeChip
            key={range}
            label={label}
            isChosen={range === value}
            onPress={() => choose(range)}
          />
        ))}
      </ScrollView>
      {error ? (
        <Text role="alert" aria-live="assertive" style={styles.error}>
          {error}
        </Text>
      ) : null}
    </View>
  );
}

interface ChipProps {
  label: string;
  isChosen: boolean;
  onPress: () => void;
}

function AgeChip({ label, isChosen, onPress }: ChipProps) {
  // A browser knows no selected button, only a pressed one.
  const selection =
    Platform.OS === 'web' ? { 'aria-pressed': isChosen } : { 'aria-selected': isChosen };
  // The order of the styles matters: later ones win, so a chosen chip takes the gold border and
  // background over those of chip, and the pressed opacity comes on top of either.
  return (
    <Pressable
      {...a11yBtn(`Tranche d'âge ${label}`)}
      {...selection}
      hitSlop={minHitSlop}
      onPress={onPress}
      style={({ pressed }) => [styles.chip, isChosen && styles.chosen, pressed && styles.pressed]}
    >
      <Text style={[styles.chipText, isChosen && styles.chosenText]}>{label}</Text>
    </Pressable>
  );
}

/**
 * The radius of 22 is half the minimum height of 44, which gives the chips round ends. Chosen
 * chips change the colour of the border and not its width, so they keep that part of their size.
 */
const styles = themedStyles(() => ({
  field: { gap: Spacing.sm, marginBottom: Spacing.md },
  chips: { gap: Spacing.sm },
  chip: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: 22,
    backgroundColor: Colors.bgCardDeep,
  },
  chosen: { borderColor: Colors.gold, backgroundColor: Colors.gold },
  pressed: { opacity: 0.7 },
  chipText: { fontFamily: Typography.sans, fontSize: 13, color: Colors.textMuted },
  chosenText: { fontFamily: Typography.sansBold, color: Colors.textInverse },
  error: { fontFamily: Typography.sans, fontSize: 13, color: Colors.danger },
}));
