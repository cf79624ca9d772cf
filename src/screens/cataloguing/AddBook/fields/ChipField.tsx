import { ScrollView, View, type StyleProp, type ViewStyle } from 'react-native';

import { Chip } from '../../../../components/inputs/Chip';
import { FieldLabel } from '../../../../components/inputs/FieldLabel';
import { themedStyles } from '../../../../theme/themedStyles';
import { Spacing } from '../../../../theme/tokens';

interface Props<Name extends string> {
  label: string;
  names: readonly Name[];
  /** May be none of the names: a look-up brings its own. */
  value: string;
  onChange: (name: Name) => void;
  /** One row that scrolls, for long lists. */
  isRow?: boolean;
  isLocked?: boolean;
  style?: StyleProp<ViewStyle>;
}

export function ChipField<Name extends string>({
  label,
  names,
  value,
  onChange,
  isRow = false,
  isLocked = false,
  style,
}: Props<Name>) {
  const chips = names.map((name) => (
    <Chip
      key={name}
      label={name}
      active={name === value}
      accessibilityLabel={`${label} : ${name}`}
      onPress={isLocked ? undefined : () => onChange(name)}
    />
  ));
  return (
    <View style={[styles.field, style]}>
      <FieldLabel>{label}</FieldLabel>
      {isRow ? (
        <ScrollView
          horizontal
          keyboardShouldPersistTaps="handled"
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={styles.row}
        >
          {chips}
        </ScrollView>
      ) : (
        <View style={styles.chips}>{chips}</View>
      )}
    </View>
  );
}

const styles = themedStyles(() => ({
  field: { gap: Spacing.xs, marginBottom: Spacing.md },
  row: { gap: Spacing.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.sm },
}));
