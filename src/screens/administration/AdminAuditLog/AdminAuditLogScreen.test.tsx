import { fireEvent, screen } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminAuditLogScreen } from './AdminAuditLogScreen';

const open = (phone: string) => openScreen('AdminAuditLog', AdminAuditLogScreen, { phone });

afterEach(() => jest.restoreAllMocks());

test('the log is read by families', async () => {
  await open('034 00 000 05');
  // An action that the app does not know is shown by its key.
  await screen.findAllByText('archive_newsletter');
  fireEvent.press(screen.getByRole('tab', { name: 'Filtrer par Secrets' }));
  await screen.findAllByText('Cible : SMS_API_KEY');
  expect(screen.queryByText('archive_newsletter')).toBeNull();
});

test.each([
  ['034 00 000 06', 500, /^Affichage des actions secrets uniquement/, 'Consultation secret'],
  [
    '034 00 000 05',
    403,
    /^Journal d'audit non disponible pour votre rôle/,
    'Aucune action enregistrée',
  ],
])('without a log, %s is told what takes its place', async (phone, status, notice, shown) => {
  interrupt((request) =>
    request.includes('/admin/logs') ? Response.json({ success: false }, { status }) : undefined,
  );
  await open(phone);
  await screen.findByText(notice);
  expect((await screen.findAllByText(shown)).length).toBeGreaterThan(0);
});

test.each([
  [
    'a phone without connection',
    () => Promise.reject(new TypeError('cut')),
    /^Connexion indisponible/,
  ],
  ['a busy service', () => new Response('', { status: 502 }), /502/],
])('after %s, nobody is told that there is no log', async (_what, reply, told) => {
  interrupt((request) => (request.includes('/admin/logs') ? reply() : undefined));
  await open('034 00 000 05');
  await screen.findByText('Réessayer');
  screen.getByText(told);
  expect(screen.queryByText(/^Journal d'audit non disponible/)).toBeNull();
});
