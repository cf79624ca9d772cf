import { act, render, screen } from '@testing-library/react-native';

import { DAY } from '../../../utils/durations';
import { PendingRegistrationBlock } from './PendingRegistrationBlock';

afterEach(() => jest.useRealTimers());

test('the reminder is offered a day after the registration, also on an open page', async () => {
  jest.useFakeTimers();
  const registeredAt = Date.now() - 23.5 * 3600_000;
  render(<PendingRegistrationBlock registration={{ userId: 7, registeredAt }} />);
  screen.getByText('Bouton de relance disponible dans 1h.');
  await act(() => jest.advanceTimersByTimeAsync(31 * 60_000));
  screen.getByRole('button', { name: "Relancer l'administrateur" });
  screen.getByText(/réponse sous 24-48h/);
  screen.rerender(
    <PendingRegistrationBlock registration={{ userId: 7, registeredAt: registeredAt - 2 * DAY }} />,
  );
  expect(screen.queryByText(/réponse sous 24-48h/)).toBeNull();
});
