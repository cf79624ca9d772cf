import DateTimePicker from '@react-native-community/datetimepicker';
import type { ReactNode } from 'react';
import { Platform, Pressable, View } from 'react-native';

import { a11yBtn } from '../utils/a11y';
import { valueToDate, type FieldMode } from '../utils/dateFields';

export interface DatePickerButtonProps {
  /** What the field is for, and what it holds: both are spoken. */
  label: string;
  value: string;
  mode: FieldMode;
  minimumDate?: Date;
  maximumDate?: Date;
  disabled?: boolean;
  isOpen: boolean;
  onOpen: (isOpen: boolean) => void;
  onChoose: (chosen: Date) => void;
  onClear: () => void;
  children: ReactNode;
}

/** Opens the phone's own picker for a date or a time. */
export function DatePickerButton({
  label,
  value,
  mode,
  minimumDate,
  maximumDate,
  disabled,
  isOpen,
  onOpen,
  onChoose,
  children,
}: DatePickerButtonProps) {
  const choose = (chosen?: Date) => {
    // An iPhone tells each turn of its wheels: hours and minutes are two of them.
    if (Platform.OS !== 'ios' || mode === 'date') onOpen(false);
    if (chosen && !Number.isNaN(chosen.getTime())) onChoose(chosen);
  };
  return (
    <View style={{ flex: 1 }}>
      <Pressable
        {...a11yBtn(label, { disabled })}
        accessibilityValue={{ text: value }}
        disabled={disabled}
        onPress={() => onOpen(!isOpen)}
      >
        {children}
      </Pressable>
      {isOpen && (
        <DateTimePicker
          value={valueToDate(value, mode)}
          mode={mode}
          display="default"
          minimumDate={minimumDate}
          maximumDate={maximumDate}
          locale="fr-FR"
          is24Hour
          onValueChange={(_, chosen) => choose(chosen)}
          onDismiss={() => onOpen(false)}
        />
      )}
    </View>
  );
}
