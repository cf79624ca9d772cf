import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setStringAsync } from 'expo-clipboard';
import { Linking } from 'react-native';

import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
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

test('a reminder says who is late with what, and who waits for it', async () => {
  const reminder = {
    borrow_uuid: 'a',
    borrow_status: 'overdue',
    days_overdue: 4,
    queue_count: 2,
    // In Madagascar, it is the next day already.
    title: 'Nana',
    author: 'Zola',
    due_date: '2026-03-05T22:30:00Z',
    member_name: 'Miora',
    member_phone: '034 00 000 01',
    member_city: 'Ivato',
    member_email: 'miora@example.org',
    email_available: true,
    email_subject: 'Votre livre',
    facebook_message: 'Bonjour Miora',
    facebook_profile: 'fb.com/miora',
  };
  const data = [
    reminder,
    {
      ...reminder,
      borrow_uuid: 'b',
      borrow_status: 'active',
      days_remaining: 0,
      queue_count: 0,
      member_name: 'Njaka',
      last_notified_at: new Date().toISOString(),
    },
    // Its day has passed, though the service still calls it running.
    {
      ...reminder,
      borrow_uuid: 'c',
      borrow_status: 'active',
      days_remaining: -1,
      queue_count: 0,
      member_name: 'Tiana',
      facebook_profile: 'Tiana R.',
    },
    { ...reminder, borrow_uuid: 'd', queue_count: null, member_name: 'Vola' },
    {
      ...reminder,
      borrow_uuid: 'e',
      member_name: 'Zo',
      member_city: null,
      email_available: false,
      facebook_profile: null,
    },
  ];
  const asked = interrupt((request) =>
    /^(POST|GET) \/api\/admin\/reminders/.test(request)
      ? Response.json({ success: true, data: request.startsWith('GET') ? data : undefined })
      : undefined,
  );
  const openLink = jest.spyOn(Linking, 'openURL').mockRejectedValue(new Error());
  await open('034 00 000 06');
  const [late, soon, past, unqueued, mailless] = await screen.findAllByRole('button', {
    expanded: false,
  });
  const facts = '034 00 000 01 · Ivato | Nana | Zola · À retourner le 6 mars 2026';
  reads(`Miora | 4j retard | ${facts} | 2 membre(s) attendent ce livre`, late);
  reads(`Njaka | dans 0j | ${facts} | ▼ Voir le message préformaté`, soon);
  reads('Tiana | 1j retard', past);
  reads('Zo | 4j retard | 034 00 000 01 | Nana', mailless);
  screen.getByText(/En tant que super admin/);
  for (const text of [
    'Tous (5)',
    'En retard (4)',
    'Bientôt (1)',
    'Envoyer un email à tous les retards (3)',
  ]) {
    screen.getByText(text);
  }

  fireEvent.press(mailless!);
  await screen.findByText('Non renseigné par le membre');
  expect(screen.queryByRole('button', { name: /^Envoyer un email de rappel à Zo/ })).toBeNull();
  for (const [card, name, end] of [
    [past, 'Tiana', /Consigne incluse : aucun membre n'attend ce livre/],
    [unqueued, 'Vola', /Objet : Votre livre$/],
  ] as const) {
    fireEvent.press(card!);
    await press(`Envoyer un email de rappel à ${name}`);
    await screen.findByText(end);
    await press('Annuler');
    await waitFor(() => expect(screen.queryByText(end)).toBeNull());
  }
  fireEvent.press(past!);
  reads('Profil Facebook : | Tiana R.');
  expect(screen.queryByRole('link')).toBeNull();
  fireEvent.press(late!);
  await screen.findByText('Bonjour Miora');
  expect(screen.queryByText('Non renseigné par le membre')).toBeNull();
  fireEvent.press(screen.getByRole('link', { name: 'fb.com/miora' }));
  expect(openLink).toHaveBeenCalledWith('https://fb.com/miora');
  await screen.findByText("Impossible d'ouvrir Facebook");

  await press('Notifier');
  await press('In-app');
  await screen.findByText(/^Envoyer une notification in-app à Miora/);
  await press('Envoyer');
  await screen.findByText('Miora a été notifié (notification in-app).');
  expect(bodiesOf('POST').at(-1)).toEqual({ channel: 'in-app' });
  await press('Envoyer un email de rappel à Miora');
  await screen.findByText(
    /à Miora \(miora@example\.org\)[^]*Objet : Votre livre[^]*2 membre\(s\) attendent/,
  );
  await press("Envoyer l'email");
  await screen.findByText('Email envoyé à Miora.');
  expect(asked).toContain('POST /api/admin/reminders/a/email');
  fireEvent.press(screen.getByRole('button', { expanded: true }));
  expect(screen.queryByText('Bonjour Miora')).toBeNull();
  fireEvent.press(screen.getByRole('switch'));
  reads('Masquer les membres déjà notifiés (24h) | OUI');
  await press('Bientôt (0)');
  await screen.findByText('Aucun retard ni échéance proche.');
});

test('an administrator copies the message and notifies the borrower', async () => {
  interrupt();
  await open('034 00 000 05');
  // The chips count the loaded rows, and this one has the later pages loaded.
  await press(/^Bientôt/);
  await screen.findByRole('button', { name: 'En retard (34)' });
  await press(/^Tous/);
  expect(screen.queryByText(/Envoyer un email|super admin/)).toBeNull();
  fireEvent.press(await screen.findByText('Aina Razanajatovo'));
  jest.mocked(setStringAsync).mockResolvedValueOnce(false);
  await press('Copier');
  await screen.findByText('Erreur lors de la copie');
  await press('Copier');
  await screen.findByText(/^📋 Message copié !/);
  expect(jest.mocked(setStringAsync).mock.lastCall?.[0]).toContain('Bonjour Aina Razanajatovo');
  await press('Notifier');
  await press('Push');
  await press('Envoyer');
  await screen.findByText('Aina Razanajatovo a été notifié (notification push).');
  expect(bodiesOf('POST').at(-1)).toEqual({ channel: 'push' });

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
  let reply = () => undefined as void;
  const held = new Promise<void>((resolve) => (reply = resolve));
  let hasFailures = false;
  interrupt((request, answer) => {
    if (!request.includes('email-all')) return undefined;
    return hasFailures
      ? Response.json({ success: true, data: { sent: 5, failed: 2, no_email: 0 } })
      : held.then(answer);
  });
  await open('034 00 000 06');
  const toAll = 'Envoyer un email de rappel à tous les emprunts en retard';
  await press(toAll);
  await screen.findByText(/\(env\. 29 dans la liste actuelle/);
  await press('Tout envoyer');
  await waitFor(() => expect(screen.getByRole('button', { name: toAll })).toBeDisabled());
  reply();
  await screen.findByText('33 email(s) envoyé(s), 1 sans email');
  hasFailures = true;
  await waitFor(() => expect(screen.getByRole('button', { name: toAll })).toBeEnabled());
  await press(toAll);
  await press('Tout envoyer');
  await screen.findByText('5 email(s) envoyé(s), 2 échec(s)');
});

test('reminders are not told as sent when the answer is lost', async () => {
  interrupt((request, answer) => (request.includes('email-all') ? loseAnswer(answer) : undefined));
  await open('034 00 000 06');
  await press('Envoyer un email de rappel à tous les emprunts en retard');
  await press('Tout envoyer');
  await screen.findByText(/^Erreur réseau\. Vérifiez/);
});
