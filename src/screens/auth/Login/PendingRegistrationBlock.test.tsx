import { act, render, screen } from '@testing-library/react-native';

import { PendingRegistrationBlock } from './PendingRegistrationBlock';

afterEach(() => jest.useRealTimers());

test('the reminder is offered a day after the registration, also on an open page', async () => {
  jest.useFakeTimers();
  const registeredAt = Date.now() - 23.5 * 3600_000;
  render(<PendingRegistrationBlock registration={{ userId: 7, registeredAt }} />);
  screen.getByText('Bouton de relance disponible dans 1h.');
  await act(() => jest.advanceTimersByTimeAsync(31 * 60_000));
  screen.getByRole('button', { name: "Relancer l'administrateur" });
});
