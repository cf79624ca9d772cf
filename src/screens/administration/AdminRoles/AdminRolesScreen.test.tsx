import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { hasRole, type AdminMember } from '../../../api/adminMembers';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AdminRolesScreen } from './AdminRolesScreen';
import { withRole } from './memberRoles';

const press = async (name: string | RegExp, role = 'button') =>
  fireEvent.press(await screen.findByRole(role as 'button', { name }));

afterEach(() => jest.restoreAllMocks());

test('who is in charge is read with their roles, and a member with ways to reach them', async () => {
  const own = {
    uuid: 'own',
    id: 6,
    name: 'Hasina',
    email: 'hasina@example.org',
    phone: '034 00 000 06',
    role: 'super_admin',
    is_online: 1,
    actions_count: 1,
  };
  const other = {
    uuid: 'other',
    id: 90,
    name: 'Lala',
    email: 'lala@example.org',
    pseudo: 'Plume',
    role: 'contributor',
    is_relay_member: 1,
    is_online: 0,
    actions_count: 3,
  };
  const flagged = { uuid: 'mino', name: 'Mino', is_super_admin: 1 };
  const asked = interrupt((request) =>
    request.startsWith('GET /api/admin/members?')
      ? Response.json({ success: true, data: [own, { uuid: 'zo', name: 'Zo' }, other, flagged] })
      : undefined,
  );
  const navigation = await openScreen('AdminRoles', AdminRolesScreen, { phone: '034 00 000 06' });
  await screen.findByText('Responsables (4)');
  reads(
    `Hasina | Vous | En ligne | hasina@example.org | 034 00 000 06 |
    Super Admin | 1 action dans le journal | Z | Zo | L | Lala`,
  );
  reads(
    `Lala | Hors ligne | lala@example.org |
    Relais | Contributeur | 3 actions dans le journal | M | Mino | Admin`,
  );
  expect(screen.queryByRole('button', { name: /^Avatar de Hasina/ })).toBeNull();
  await press(/^Avatar de Lala/);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'UserProfile',
      params: { userUuid: 'other' },
    }),
  );
  act(() => navigation.goBack());

  await press('Promouvoir un membre', 'tab');
  await screen.findByText('Plume');
  reads('Zo | Membre');
  reads('Plume | Pseudo de Lala | Relais');
  expect(screen.queryByRole('button', { name: /^Membre (Hasina|Mino)/ })).toBeNull();
  for (const wanted of ['status=active&role_filter=responsable', 'status=active']) {
    expect(asked).toContain(`GET /api/admin/members?${wanted}&page=1&limit=30`);
  }
  await press(/^Membre Plume, pseudo de Lala, rôle Relais\. /);
  screen.getByLabelText('Téléphone : Non renseigné');
  reads('Plume | Pseudo public — nom réel : Lala | Relais | Contributeur');
  reads('Non renseigné | lala@example.org | Ville non renseignée');
  reads('Admin | OFF | Relais | ON | Contributeur | ON');
  fireEvent.press(screen.getAllByRole('button', { name: /^Avatar de Plume/ }).at(-1)!);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'UserProfile',
      params: { userUuid: 'other' },
    }),
  );
  act(() => navigation.goBack());
  await waitFor(() => expect(screen.queryByText('Détails du membre')).toBeNull());
  await press('Retour');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard'));
});

test('a role turns once the service has given it, and not before', async () => {
  let isRefused = true;
  let refuse = () => {};
  const held = new Promise<void>((resolve) => (refuse = resolve));
  const asked = interrupt((request) => {
    if (!isRefused) return request.includes('/members?') ? new Promise(() => {}) : undefined;
    return request.endsWith('/promote-relay')
      ? held.then(() => Response.json({ success: false, message: 'Pas encore.' }))
      : undefined;
  });
  await openScreen('AdminRoles', AdminRolesScreen, { phone: '034 00 000 06' });
  await screen.findByText('Responsables (35)');
  await press('Promouvoir un membre', 'tab');
  fireEvent.changeText(screen.getByPlaceholderText('Rechercher un membre…'), 'tahina');
  await press(/^Membre Tahina Rakotomavo, rôle Membre, /);
  await press('Relais : désactivé', 'switch');
  const admin = () => screen.getByRole('switch', { name: 'Admin : désactivé' });
  await waitFor(() => expect(admin()).toBeDisabled());
  refuse();
  await screen.findByText('Pas encore.');
  await waitFor(() => expect(admin()).toBeEnabled());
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
  await press('Contributeur : désactivé', 'switch');
  await screen.findByRole('switch', { name: 'Contributeur : activé' });
  expect(asked.flatMap((request) => /(?<=\/)(pro|de)mote.*/.exec(request)?.[0] ?? [])).toEqual([
    'promote-relay',
    'promote-relay',
    'demote-relay',
    'promote',
  ]);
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
