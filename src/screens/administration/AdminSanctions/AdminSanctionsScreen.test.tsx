import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { SuspendedMember } from '../../../api/adminMembers';
import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AdminSanctionsScreen } from './AdminSanctionsScreen';

const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role as 'button', { name }));

afterEach(() => jest.restoreAllMocks());

const WithDialogs = () => (
  <TeziAlertProvider>
    <AdminSanctionsScreen />
  </TeziAlertProvider>
);

test('who is suspended is read with the reason and the end, and is let in again', async () => {
  const members = [
    {
      uuid: 'a',
      name: 'Faly',
      email: 'faly@example.org',
      phone: '034 00 000 90',
      // In Madagascar, both are the next day already.
      suspended_at: '2026-03-05T22:30:00Z',
      suspended_until: '2126-03-20T22:30:00Z',
      days_remaining: 3,
      suspension_reason: 'Livre abîmé',
      suspended_by_name: 'Hasina',
    },
    { uuid: 'b', name: 'Zo', suspended_until: null },
  ];
  const sanctions = [
    { id: 2, type: 'reactivation', admin_name: 'Lala', created_at: '2026-03-05T22:30:00Z' },
    {
      id: 1,
      type: 'suspension',
      reason: 'Livre abîmé',
      duration_days: 7,
      admin_name: 'Hasina',
      created_at: '2026-02-05T09:00:00Z',
    },
  ];
  let isRefused = true;
  const asked = interrupt((request) => {
    if (!request.includes('/api/admin/')) return undefined;
    if (request.endsWith('/suspend') && isRefused) {
      return Response.json({ success: false, message: 'Ce membre a un prêt.' });
    }
    if (request.endsWith('search=nobody')) return Response.json({ success: true, data: [] });
    if (request.endsWith('search=lost')) {
      return Response.json({ success: false, message: 'Recherche en panne.' });
    }
    if (request.endsWith('/b/sanctions')) {
      return Response.json({ success: !isRefused, data: { user: { name: 'Zo' }, sanctions: [] } });
    }
    const data = request.endsWith('/a/sanctions') ? { user: { name: 'Faly' }, sanctions } : members;
    return Response.json({ success: true, data });
  });
  await openScreen('AdminSanctions', WithDialogs, { phone: '034 00 000 05' });
  await screen.findByText('Faly');
  reads(
    `Faly | 3j restants | faly@example.org | 034 00 000 90 | Motif : Livre abîmé |
    Jusqu'au 21 mars 2126 | Suspendu le 6 mars 2026 par Hasina`,
  );
  reads('Zo | Indéfinie | Suspendu | Historique');

  await press('Historique des sanctions de Zo');
  await screen.findByText("Impossible de charger l'historique");
  await press('Historique des sanctions de Faly');
  await screen.findByText('Historique — Faly');
  reads('Réactivation | Par Lala · 06/03/2026');
  reads('Suspension | Livre abîmé | Durée : 7 jours | Par Hasina · 05/02/2026');
  expect(screen.queryByText('Aucune sanction enregistrée.')).toBeNull();
  await press("Fermer l'historique");
  await waitFor(() => expect(screen.queryByText('Historique — Faly')).toBeNull());
  await press('Réactiver Faly');
  await screen.findByText(/^Faly pourra à nouveau se connecter/);
  fireEvent.press(screen.getByLabelText('Réactiver'));
  await screen.findByText('Membre réactivé.');
  expect(asked).toContain('PATCH /api/admin/members/a/reactivate');

  await press('Suspendre un membre', 'tab');
  fireEvent.changeText(screen.getByPlaceholderText('Nom ou téléphone…'), 'nobody');
  await screen.findByText('Aucun membre trouvé.');
  fireEvent.changeText(screen.getByPlaceholderText('Nom ou téléphone…'), 'n');
  expect(screen.queryByText('Aucun membre trouvé.')).toBeNull();
  fireEvent.changeText(screen.getByPlaceholderText('Nom ou téléphone…'), 'lost');
  await screen.findByText('Recherche en panne.');
  fireEvent.changeText(screen.getByPlaceholderText('Nom ou téléphone…'), ' fa ');
  await press('Suspendre Faly');
  expect(asked).toContain('GET /api/admin/members?status=active&page=1&limit=20&search=fa');
  screen.getByText('034 00 000 90 · faly@example.org');
  screen.getByText(/automatiquement après 7 jours\.$/);
  expect(screen.getByRole('radio', { name: '7 jours' })).toBeChecked();
  await press('Livre abîmé non déclaré', 'radio');
  await press('30 jours', 'radio');
  screen.getByText(/automatiquement après 30 jours\.$/);
  fireEvent.changeText(screen.getByLabelText('Note interne (optionnel)'), ' Deuxième fois ');
  await press('Confirmer la suspension');
  await screen.findByText('Ce membre a un prêt.');
  isRefused = false;
  await press('Confirmer la suspension');
  await screen.findByText('Membre suspendu.');
  expect(bodiesOf('PATCH').at(-1)).toEqual({
    reason: 'Livre abîmé non déclaré',
    adminNote: 'Deuxième fois',
    durationDays: 30,
  });
  await waitFor(() => expect(screen.queryByText('Confirmer la suspension')).toBeNull());
  await press('Historique des sanctions de Zo');
  await screen.findByText('Aucune sanction enregistrée.');
});

test('a member is found, suspended for a reason of their own, and listed', async () => {
  // One suspension ends while the page is on its way.
  interrupt((request, answer) =>
    request === 'GET /api/admin/sanctions'
      ? answer().then(async (response) => {
          const { data, ...rest } = await response.json();
          const [first, ...others] = data as SuspendedMember[];
          const suspended_until = new Date(Date.now() - 1000).toISOString();
          return Response.json({ ...rest, data: [{ ...first, suspended_until }, ...others] });
        })
      : undefined,
  );
  const navigation = await openScreen('AdminSanctions', AdminSanctionsScreen, {
    phone: '034 00 000 05',
  });
  await screen.findByText('Suspendus (4)');
  screen.getByText('Expirée');

  await press('Suspendre un membre', 'tab');
  fireEvent.changeText(screen.getByPlaceholderText('Nom ou téléphone…'), 'tahina');
  await press('Suspendre Tahina Rakotomavo');
  await press('Fermer');
  await waitFor(() => expect(screen.queryByText('Confirmer la suspension')).toBeNull());
  await press('Suspendre Tahina Rakotomavo');
  await press('Confirmer la suspension');
  await screen.findByText('Choisissez une raison');
  await press('Autre', 'radio');
  await press('Confirmer la suspension');
  fireEvent.changeText(screen.getByPlaceholderText('Précisez la raison…'), ' Livres revendus ');
  await press('Indéfinie', 'radio');
  screen.getByText(/avec la raison de la suspension\. La suspension est indéfinie\.$/);
  await press('Confirmer la suspension');
  await screen.findByText('Tahina Rakotomavo est suspendu.');
  expect(bodiesOf('PATCH')).toEqual([{ reason: 'Livres revendus', durationDays: null }]);
  await screen.findByText('Suspendus (5)');
  await screen.findByRole('button', { name: 'Réactiver Tahina Rakotomavo' });
  await press('Suspendre un membre', 'tab');
  expect(screen.getByPlaceholderText('Nom ou téléphone…')).toHaveProp('value', 'tahina');
  await press(/^Suspendus/, 'tab');

  await press('Historique des sanctions de Tahina Rakotomavo');
  await waitFor(() => expect(screen.getAllByText('Livres revendus')).toHaveLength(1));
  await press("Fermer l'historique");
  await press('Retour au tableau de bord admin');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard'));
});
