import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { DateInput } from './DateInput';

jest.mock('@react-native-community/datetimepicker', () => 'DateTimePicker');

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
