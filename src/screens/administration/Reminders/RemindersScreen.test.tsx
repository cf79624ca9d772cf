import { fireEvent, screen } from '@testing-library/react-native';
import { setStringAsync } from 'expo-clipboard';

import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { RemindersScreen } from './RemindersScreen';

jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn(async () => true) }));

const WithDialogs = () => (
  <TeziAlertProvider>
    <RemindersScreen />
  </TeziAlertProvider>
);
const open = (phone: string) => openScreen('Reminders', WithDialogs, { phone });
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));

afterEach(() => jest.restoreAllMocks());

test('an administrator copies the message and notifies the borrower', async () => {
  await open('034 00 000 05');
  // The chips count the loaded rows, and this one has the later pages loaded.
  await press(/^Bientôt/);
  await screen.findByRole('button', { name: 'En retard (34)' });
  await press(/^Tous/);
  expect(screen.queryByText(/Envoyer un email/)).toBeNull();
  fireEvent.press(await screen.findByText('Aina Razanajatovo'));
  await press('Copier');
  await screen.findByText(/^📋 Message copié !/);
  expect(jest.mocked(setStringAsync).mock.lastCall?.[0]).toContain('Bonjour Aina Razanajatovo');
  await press('Notifier');
  await press('Push');
  await press('Envoyer');
  await screen.findByText('Aina Razanajatovo a été notifié (notification push).');

  // Hides the borrower just reminded, and one who was reminded an hour ago.
  fireEvent.press(screen.getByRole('switch'));
  await screen.findByRole('button', { name: 'En retard (32)' });
});

test('what is due soon is found on the later pages', async () => {
  const asked = interrupt();
  await open('034 00 000 05');
  await press(/^Bientôt/);
  await screen.findAllByText(/^dans \dj$/);
  expect(screen.queryByText('Aucun retard ni échéance proche.')).toBeNull();
  expect(asked.filter((request) => request.includes('page=2'))).toHaveLength(1);
});

test('a super-administrator writes to all who are late, and hears how many got it', async () => {
  await open('034 00 000 06');
  await press('Envoyer un email de rappel à tous les emprunts en retard');
  await press('Tout envoyer');
  await screen.findByText('33 email(s) envoyé(s), 1 sans email');
});

test('reminders are not told as sent when the answer is lost', async () => {
  interrupt((request, answer) => (request.includes('email-all') ? loseAnswer(answer) : undefined));
  await open('034 00 000 06');
  await press('Envoyer un email de rappel à tous les emprunts en retard');
  await press('Tout envoyer');
  await screen.findByText(/^Erreur réseau\. Vérifiez/);
});
