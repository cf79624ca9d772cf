import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { hasRole, type AdminMember } from '../../../api/adminMembers';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminRolesScreen } from './AdminRolesScreen';
import { withRole } from './memberRoles';

const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role as 'button', { name }));

afterEach(() => jest.restoreAllMocks());

test('a role turns once the service has given it, and not before', async () => {
  let isRefused = true;
  interrupt((request) => {
    if (!isRefused) return request.includes('/members?') ? new Promise(() => {}) : undefined;
    return request.endsWith('/promote-relay')
      ? Response.json({ success: false, message: 'Pas encore.' })
      : undefined;
  });
  await openScreen('AdminRoles', AdminRolesScreen, { phone: '034 00 000 06' });
  await screen.findByText('Responsables (35)');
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

  // The list has not come again: the sheet opens with what was just given.
  await press('Fermer');
  await press(/^Membre Tahina Rakotomavo, rôle Relais, /);
  await press('Relais : activé', 'switch');
  await screen.findByRole('switch', { name: 'Relais : désactivé' });
});

test('an administrator by any field stays one when another role is given', () => {
  for (const member of [{ role: 'admin' }, { user_role: 'admin' }, { is_admin: 1 }]) {
    const now = withRole(
      { uuid: 'u', name: 'Aina', ...member } as AdminMember,
      'contributor',
      true,
    );
    expect([hasRole(now, 'admin'), hasRole(now, 'contributor')]).toEqual([true, true]);
  }
});

test('neither the own account nor a super-administrator is offered a role', async () => {
  await openScreen('AdminRoles', AdminRolesScreen, { phone: '034 00 000 06' });
  await press('Promouvoir un membre', 'tab');
  fireEvent.changeText(await screen.findByPlaceholderText('Rechercher un membre…'), 'mialy');
  await waitFor(() => screen.getByText('Aucun membre actif trouvé.'));
});
