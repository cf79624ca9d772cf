import { useState, type Ref } from 'react';
import { Text, View, type StyleProp, type ViewStyle } from 'react-native';

import { useAnnouncement } from '../../hooks/useAnnouncement';
import { useToday } from '../../hooks/useTimed';
import { chosenValue, isoToFr, isoToTime, type FieldMode } from '../../platform/views/dateFields';
import { DatePickerButton } from '../../platform/views/DatePickerButton';
import { OneLineText } from '../../platform/views/OneLineText';
import { texts } from '../../theme/texts';
import { themedStyles } from '../../theme/themedStyles';
import { Colors, Radius, Spacing, Typography } from '../../theme/tokens';
import { Icon, IconTouchable } from '../icons/Icon';
import { FormPlace } from '../pages/FormPlace';
import { FieldLabel } from './FieldLabel';

interface Props {
  label?: string;
  /** "2026-06-15" or "18:30"; empty for none. */
  value: string;
  onChange: (value: string) => void;
  error?: string | null;
  required?: boolean;
  minimumDate?: Date;
  maximumDate?: Date;
  mode?: FieldMode;
  placeholder?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<{ focus: () => void }>;
}

export function DateInput({
  label,
  value,
  onChange,
  error,
  required = false,
  minimumDate,
  maximumDate,
  mode = 'date',
  placeholder,
  disabled = false,
  style,
  ref,
}: Props) {
  const [isOpen, setOpen] = useState(false);
  const today = useToday();
  useAnnouncement(error);
  const shown = mode === 'time' ? isoToTime(value) : isoToFr(value);
  const example = placeholder ?? (mode === 'time' ? 'HH:MM' : 'JJ/MM/AAAA');
  const name = label ?? example;
  const clear = () => {
    onChange('');
    setOpen(false);
  };
  return (
    <FormPlace ref={ref} style={[styles.block, style]}>
      {label ? <FieldLabel required={required}>{label}</FieldLabel> : null}
      <View style={[styles.field, error ? styles.fieldInError : null, disabled && styles.disabled]}>
        <DatePickerButton
          label={required ? `${name} (obligatoire)` : name}
          value={value}
          mode={mode}
          today={new Date(today)}
          minimumDate={minimumDate}
          maximumDate={maximumDate}
          disabled={disabled}
          isOpen={isOpen}
          onOpen={setOpen}
          onChoose={(chosen) => onChange(chosenValue(chosen, mode, { minimumDate, maximumDate }))}
          onClear={clear}
        >
          <View style={[styles.content, !shown && styles.withoutClearing]}>
            <Icon
              name={mode === 'time' ? 'clock' : 'calendar'}
              size={18}
              color={Colors.textMuted}
            />
            <OneLineText
              maxFontSizeMultiplier={1.4}
              minimumFontScale={0.6}
              style={[styles.value, !shown && styles.placeholder]}
            >
              {shown || example}
            </OneLineText>
            {!shown && <Icon name="chevron-down" size={16} color={Colors.textMuted} />}
          </View>
        </DatePickerButton>
        {shown && !disabled ? (
          <IconTouchable
            name="x"
            size={16}
            color={Colors.textMuted}
            accessibilityLabel="Effacer la date"
            onPress={clear}
          />
        ) : null}
      </View>
      {error ? (
        <Text role="alert" aria-live="assertive" maxFontSizeMultiplier={1.4} style={texts.error}>
          {error}
        </Text>
      ) : null}
    </FormPlace>
  );
}

const styles = themedStyles(() => ({
  block: { gap: Spacing.xs },
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    borderWidth: 1,
    borderColor: Colors.borderFaint,
    borderRadius: Radius.md,
    backgroundColor: Colors.bgInput,
  },
  fieldInError: { borderColor: Colors.danger },
  disabled: { opacity: 0.5 },
  content: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 54, paddingLeft: 12 },
  withoutClearing: { paddingRight: 12 },
  value: { flex: 1, color: Colors.text, fontFamily: Typography.sans, fontSize: 16 },
  placeholder: { color: Colors.textFaint },
}));
