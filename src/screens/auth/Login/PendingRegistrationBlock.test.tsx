import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { ToastProvider } from '../../../components/feedback/ToastProvider';
import { reads } from '../../../testing/reads';
import { scriptedFetch } from '../../../testing/scriptedFetch';
import { PendingRegistrationBlock } from './PendingRegistrationBlock';

afterEach(() => jest.useRealTimers());

test('the reminder is offered a day after the registration, also on an open page', async () => {
  const sent = scriptedFetch(() => ({}));
  jest.useFakeTimers({ now: new Date('2026-03-10T09:30:00Z') });
  const registeredAt = Date.now() - 23.5 * 3600_000;
  render(<PendingRegistrationBlock registration={{ userId: 7, registeredAt }} />, {
    wrapper: ToastProvider,
  });
  reads(
    `Votre inscription du 09/03/2026 est en cours de validation.
      Vous recevrez une réponse sous 24-48h.
      | Bouton de relance disponible dans 1h.`,
  );
  await act(() => jest.advanceTimersByTimeAsync(31 * 60_000));
  fireEvent.press(screen.getByRole('button', { name: "Relancer l'administrateur" }));
  await screen.findByText("Relance envoyée — l'administrateur vous répondra bientôt.");
  expect(sent.map(({ body }) => body)).toEqual([{ userId: 7 }]);
  expect(screen.queryByRole('button', { name: "Relancer l'administrateur" })).toBeNull();
});
