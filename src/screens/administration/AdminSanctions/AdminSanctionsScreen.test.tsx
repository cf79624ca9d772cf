import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import type { SuspendedMember } from '../../../api/adminMembers';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminSanctionsScreen } from './AdminSanctionsScreen';

const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role as 'button', { name }));

afterEach(() => jest.restoreAllMocks());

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
  await openScreen('AdminSanctions', AdminSanctionsScreen, { phone: '034 00 000 05' });
  await screen.findByText('Suspendus (4)');
  screen.getByText('Expirée');

  await press('Suspendre un membre', 'tab');
  fireEvent.changeText(screen.getByPlaceholderText('Nom ou téléphone…'), 'tahina');
  await press('Suspendre Tahina Rakotomavo');
  await press('Autre', 'radio');
  await press('Confirmer la suspension');
  await screen.findByText('Choisissez une raison');
  fireEvent.changeText(screen.getByPlaceholderText('Précisez la raison…'), ' Livres revendus ');
  await press('Indéfinie', 'radio');
  await press('Confirmer la suspension');
  await screen.findByText('Tahina Rakotomavo est suspendu.');
  expect(bodiesOf('PATCH')).toEqual([{ reason: 'Livres revendus', durationDays: null }]);
  await screen.findByText('Suspendus (5)');
  await press('Suspendre un membre', 'tab');
  expect(screen.getByPlaceholderText('Nom ou téléphone…')).toHaveProp('value', 'tahina');
  await press(/^Suspendus/, 'tab');

  await press('Historique des sanctions de Tahina Rakotomavo');
  await waitFor(() => expect(screen.getAllByText('Livres revendus')).toHaveLength(1));
});
