import { ScrollView, Text, View } from 'react-native';

import { FieldLabel } from '../../../components/inputs/FieldLabel';
import { Chip } from '../../../components/inputs/Chip';
import { useAnnouncement } from '../../../hooks/useAnnouncement';
import { themedStyles } from '../../../theme/themedStyles';
import { Colors, Spacing, Typography } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';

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
  value: string;
  error?: string;
  onChange: (value: string) => void;
}

export function AgeRangeField({ value, error, onChange }: Props) {
  useAnnouncement(error);
  const choose = (range: string) => {
    void haptic('light');
    onChange(range);
  };
  return (
    <View style={styles.field}>
      <FieldLabel required>{"Tranche d'âge"}</FieldLabel>
      <ScrollView
        horizontal
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.chips}
      >
        {AGE_RANGES.map(([range, label]) => (
          <Chip
            key={range}
            label={label}
            accessibilityLabel={`Tranche d'âge ${label}`}
            active={range === value}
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

const styles = themedStyles(() => ({
  field: { gap: Spacing.sm, marginBottom: Spacing.md },
  chips: { gap: Spacing.sm },
  error: { fontFamily: Typography.sans, fontSize: 13, color: Colors.danger },
}));
