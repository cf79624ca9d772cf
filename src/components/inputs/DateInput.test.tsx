import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Platform } from 'react-native';

import { DateInput } from './DateInput';

jest.mock('@react-native-community/datetimepicker', () => ({
  __esModule: true,
  default: 'DateTimePicker',
  DateTimePickerAndroid: { open: jest.fn() },
}));

const picker = () => screen.UNSAFE_queryByType('DateTimePicker' as never);

function Field({ mode }: { mode: 'date' | 'time' }) {
  const [value, setValue] = useState('');
  return <DateInput label="Quand" mode={mode} value={value} onChange={setValue} />;
}

test.each([
  ['date', 'JJ/MM/AAAA', '01/03/2026', false],
  // An iPhone's time picker stays open: its wheels are turned one after the other.
  ['time', 'HH:MM', '07:05', true],
] as const)('a %s is chosen and cleared', (mode, placeholder, shown, staysOpen) => {
  render(<Field mode={mode} />);
  screen.getByText(placeholder);
  expect(screen.queryByLabelText('Effacer la date')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Quand' }));
  // The date that the picker opens on is chosen already: it reports changes only.
  expect(screen.queryByText(placeholder)).toBeNull();
  void act(() => picker()?.props.onValueChange({}, new Date(2026, 2, 1, 7, 5)));
  screen.getByText(shown);
  expect(!!picker()).toBe(staysOpen);
  fireEvent.press(screen.getByLabelText('Effacer la date'));
  screen.getByText(placeholder);
  expect(picker()).toBeNull();
});

test('Android asks in a dialog, within the bounds; a closed field asks nothing', () => {
  jest.replaceProperty(Platform, 'OS', 'android');
  const choose = jest.fn();
  const open = jest.mocked(DateTimePickerAndroid.open);
  const minimumDate = new Date(2026, 2, 1);
  const field = { label: 'Quand', value: '2026-03-05', minimumDate, onChange: choose };
  render(<DateInput {...field} required error="Trop tôt" />);
  expect(screen.getByRole('alert')).toHaveTextContent('Trop tôt');
  fireEvent.press(screen.getByRole('button', { name: 'Quand (obligatoire)' }));
  const [dialog] = open.mock.lastCall!;
  expect(dialog).toMatchObject({ mode: 'date', minimumDate, value: new Date(2026, 2, 5) });
  act(() => dialog.onValueChange?.({} as never, new Date(2026, 2, 7)));
  expect(choose).toHaveBeenCalledWith('2026-03-07');

  screen.rerender(<DateInput {...field} disabled />);
  fireEvent.press(screen.getByRole('button', { name: 'Quand', disabled: true }));
  expect(open).toHaveBeenCalledTimes(1);
  expect(screen.queryByLabelText('Effacer la date')).toBeNull();
  jest.restoreAllMocks();
});
