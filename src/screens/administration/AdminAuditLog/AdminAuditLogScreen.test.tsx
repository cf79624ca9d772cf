import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { FlatList } from 'react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AdminAuditLogScreen } from './AdminAuditLogScreen';

const open = (phone: string) => openScreen('AdminAuditLog', AdminAuditLogScreen, { phone });

afterEach(() => jest.restoreAllMocks());

test('an action says who did what to whom, and when', async () => {
  const data = [
    {
      id: 1,
      action: 'suspend_member',
      admin_name: 'Hasina',
      admin_email: 'hasina@example.org',
      target_key: 'Kanto',
      // In Madagascar, it is the next day already.
      created_at: '2026-03-05T22:30:00Z',
      ip_address: '41.188.12.7',
    },
    { id: 2, action: 'newsletter', admin_email: 'lala@example.org' },
    { id: 3, action: 'extend_borrow', admin_id: 4, target_key: 'Nana' },
  ];
  interrupt((request) =>
    request.includes('/admin/logs') ? Response.json({ success: true, data }) : undefined,
  );
  await open('034 00 000 05');
  await screen.findByText('newsletter');
  reads('Suspension membre | 06/03/2026 01:30 | Hasina | Cible : Kanto | IP : 41.188.12.7');
  reads('newsletter | lala@example.org');
  reads('Prolongation emprunt | Admin #4 | Cible : Nana');
  expect(screen.queryByText(/^(Affichage des actions secrets|Journal d'audit non)/)).toBeNull();
});

test.each([true, false])('a log is read to its end (log of all actions: %s)', async (isWhole) => {
  const data = Array.from({ length: 31 }, (_, id) => ({ id, action: `action ${id + 1}` }));
  interrupt((request) => {
    const [, page] = /\/admin\/logs\?page=(\d)/.exec(request) ?? [];
    if (page) {
      const start = 30 * (Number(page) - 1);
      return Response.json({ success: isWhole, data: data.slice(start, start + 30) });
    }
    return request.includes('/secrets/audit') ? Response.json({ success: true, data }) : undefined;
  });
  await open('034 00 000 06');
  await screen.findByText('action 1');
  const list = screen.UNSAFE_getByType(FlatList);
  expect(list.props.data).toHaveLength(30);
  act(() => void list.props.onEndReached());
  await waitFor(() => expect(list.props.data).toEqual(data));
});

test('the log is read by families', async () => {
  const asked = interrupt();
  await open('034 00 000 05');
  // An action that the app does not know is shown by its key.
  await screen.findAllByText('archive_newsletter');
  fireEvent.press(screen.getByRole('tab', { name: 'Filtrer par Secrets' }));
  await screen.findAllByText('Cible : SMS_API_KEY');
  expect(screen.queryByText('archive_newsletter')).toBeNull();
  for (const [name, filter] of [
    ['Membres', 'members'],
    ['Emprunts', 'borrows'],
    ['Dépôts', 'depots'],
    ['Connexions', 'logins'],
  ]) {
    fireEvent.press(screen.getByRole('tab', { name: `Filtrer par ${name}` }));
    const request = `GET /api/admin/logs?page=1&limit=30&filter=${filter}`;
    await waitFor(() => expect(asked).toContain(request));
  }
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
