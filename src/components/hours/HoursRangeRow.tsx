import { useId } from 'react';
import { Text, TextInput, View } from 'react-native';

import { a11yField } from '../../platform/a11y';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { normalizeTime, typedTime, type HoursRange } from '../../utils/openingHours';
import { Touch } from '../buttons/Touch';
import { Icon } from '../icons/Icon';
import { SpokenLabel } from '../inputs/SpokenLabel';

interface Props {
  label: string;
  day: string;
  range: HoursRange;
  invalid: boolean;
  onChange: (range: HoursRange) => void;
  onRemove: () => void;
}

export function HoursRangeRow({ label, day, range, invalid, onChange, onRemove }: Props) {
  return (
    <View style={styles.row}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.times}>
        <TimeField
          label={`Heure d'ouverture ${label} ${day}`}
          placeholder="08:00"
          value={range.start}
          invalid={invalid}
          onChange={(start) => onChange({ ...range, start })}
        />
        <Icon name="arrow-right" size={14} color={Colors.textMuted} />
        <TimeField
          label={`Heure de fermeture ${label} ${day}`}
          placeholder="12:00"
          value={range.end}
          invalid={invalid}
          onChange={(end) => onChange({ ...range, end })}
        />
        <Touch
          label={`Retirer le créneau ${label} du ${day}`}
          onPress={onRemove}
          style={styles.remove}
        >
          <Icon name="x" size={16} color={Colors.textMuted} />
        </Touch>
      </View>
    </View>
  );
}

interface TimeFieldProps {
  label: string;
  placeholder: string;
  value: string;
  invalid: boolean;
  onChange: (time: string) => void;
}

function TimeField({ label, placeholder, value, invalid, onChange }: TimeFieldProps) {
  const labelId = useId();
  const leave = () => {
    const time = normalizeTime(value);
    if (time !== value) onChange(time);
  };
  return (
    <>
      <SpokenLabel nativeID={labelId}>{label}</SpokenLabel>
      <TextInput
        style={[styles.field, invalid && styles.fieldInvalid]}
        value={value}
        placeholder={placeholder}
        placeholderTextColor={Colors.textMuted}
        keyboardType="number-pad"
        maxLength={5}
        maxFontSizeMultiplier={1.2}
        onChangeText={(text) => onChange(typedTime(text))}
        onBlur={leave}
        {...a11yField(label, { labelledBy: labelId })}
      />
    </>
  );
}

const styles = themedStyles(() => ({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.sm },
  label: {
    flexGrow: 1,
    color: Colors.textMuted,
    fontFamily: Typography.sans,
    fontSize: Typography.fontSize.sm,
  },
  times: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  field: {
    width: 60,
    minHeight: 40,
    paddingHorizontal: 2,
    paddingVertical: 8,
    borderRadius: Radius.sm,
    borderWidth: 1,
    borderColor: Colors.border,
    backgroundColor: Colors.bgInput,
    color: Colors.text,
    fontFamily: Typography.sansMedium,
    fontSize: 16,
    textAlign: 'center',
  },
  fieldInvalid: { borderColor: Colors.red },
  // Keeps the button's touch area off the field.
  remove: {
    marginLeft: 6,
    minWidth: 24,
    minHeight: 32,
    alignItems: 'center',
    justifyContent: 'center',
  },
}));
