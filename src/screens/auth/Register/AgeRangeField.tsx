import type { Ref } from 'react';
import { Text } from 'react-native';

import { ChipGroup } from '../../../components/inputs/ChipGroup';
import { FormPlace } from '../../../components/pages/FormPlace';
import { useAnnouncement } from '../../../hooks/useAnnouncement';
import { texts } from '../../../theme/texts';
import { themedStyles } from '../../../theme/themedStyles';
import { Spacing } from '../../../theme/tokens';
import { haptic } from '../../../utils/haptic';

const AGE_RANGES = [
  ['15-17', '15 - 17 ans'],
  ['18-24', '18 - 24 ans'],
  ['25-34', '25 - 34 ans'],
  ['35-44', '35 - 44 ans'],
  ['45-54', '45 - 54 ans'],
  ['55-64', '55 - 64 ans'],
  ['65+', '65 ans et plus'],
].map(([key = '', label = '']) => ({ key, label, accessibilityLabel: `Tranche d'âge ${label}` }));

interface Props {
  ref?: Ref<{ focus: () => void }>;
  value: string;
  error?: string;
  onChange: (value: string) => void;
}

export function AgeRangeField({ ref, value, error, onChange }: Props) {
  useAnnouncement(error);
  return (
    <FormPlace ref={ref} style={styles.field}>
      <ChipGroup
        title="Tranche d'âge"
        required
        isRow
        options={AGE_RANGES}
        chosen={value}
        onPress={(range) => {
          void haptic('light');
          onChange(range);
        }}
      />
      {error ? (
        <Text role="alert" aria-live="assertive" style={texts.error}>
          {error}
        </Text>
      ) : null}
    </FormPlace>
  );
}

const styles = themedStyles(() => ({
  field: { gap: Spacing.sm, marginBottom: Spacing.md },
}));
