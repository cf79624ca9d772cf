import DateTimePicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import type { ReactNode } from 'react';
import { Platform, Pressable, View } from 'react-native';

import { a11yBtn } from '../a11y';
import { isoToFr, isoToTime, valueToDate, type FieldMode } from './dateFields';

export interface DatePickerButtonProps {
  label: string;
  value: string;
  mode: FieldMode;
  today: Date;
  minimumDate?: Date;
  maximumDate?: Date;
  disabled?: boolean;
  isOpen: boolean;
  onOpen: (isOpen: boolean) => void;
  onChoose: (chosen: Date) => void;
  onClear: () => void;
  children: ReactNode;
}

export function DatePickerButton({
  label,
  value,
  mode,
  today,
  minimumDate,
  maximumDate,
  disabled,
  isOpen,
  onOpen,
  onChoose,
  children,
}: DatePickerButtonProps) {
  const picker = {
    value: valueToDate(value, mode, today),
    mode,
    display: 'default',
    minimumDate,
    maximumDate,
    onValueChange: (_event: unknown, chosen?: Date) => {
      // On iPhones, each wheel of the time picker reports a change: close only after a date.
      if (mode === 'date') onOpen(false);
      if (chosen && !Number.isNaN(chosen.getTime())) onChoose(chosen);
    },
  } as const;
  const open = () => {
    // Android's picker is a dialog. Rendered as a component, it would open again each time the form is drawn.
    if (Platform.OS === 'android') {
      DateTimePickerAndroid.open({ ...picker, is24Hour: true });
      return;
    }
    onOpen(!isOpen);
    // An iPhone's picker reports changes only: the date that it opens on could not be chosen.
    if (!isOpen && !value) onChoose(picker.value);
  };
  return (
    <View style={{ flex: 1 }}>
      <Pressable
        {...a11yBtn(label, { disabled })}
        accessibilityValue={{ text: mode === 'time' ? isoToTime(value) : isoToFr(value) }}
        disabled={disabled}
        onPress={open}
      >
        {children}
      </Pressable>
      {isOpen && <DateTimePicker {...picker} locale="fr-FR" onDismiss={() => onOpen(false)} />}
    </View>
  );
}
