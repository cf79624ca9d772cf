import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminRolesScreen } from './AdminRolesScreen';

const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role as 'button', { name }));

afterEach(() => jest.restoreAllMocks());

test('a role turns once the service has given it, and not before', async () => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.endsWith('/promote-relay')
      ? Response.json({ success: false, message: 'Pas encore.' })
      : undefined,
  );
  await openScreen('AdminRoles', AdminRolesScreen, { phone: '034 00 000 06' });
  await screen.findByText('Responsables (30)');
  await press('Promouvoir un membre', 'tab');
  fireEvent.changeText(screen.getByPlaceholderText('Rechercher un membre…'), 'tahina');
  await press(/^Membre Tahina Rakotomavo, rôle Membre, /);
  await press('Relais : désactivé', 'switch');
  await screen.findByText('Pas encore.');
  screen.getByRole('switch', { name: 'Relais : désactivé' });
  isRefused = false;
  await press('Relais : désactivé', 'switch');
  await screen.findByText('Rôle mis à jour');
  await screen.findByRole('switch', { name: 'Relais : activé' });
});

test('neither the own account nor a super-administrator is offered a role', async () => {
  await openScreen('AdminRoles', AdminRolesScreen, { phone: '034 00 000 06' });
  await press('Promouvoir un membre', 'tab');
  fireEvent.changeText(await screen.findByPlaceholderText('Rechercher un membre…'), 'mialy');
  await waitFor(() => screen.getByText('Aucun membre actif trouvé.'));
});
