import AsyncStorage from '@react-native-async-storage/async-storage';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminDashboardScreen } from './AdminDashboardScreen';

const [ADMIN, SUPER] = ['034 00 000 05', '034 00 000 06'];
const open = (phone: string) => openScreen('AdminDashboard', AdminDashboardScreen, { phone });

const FOR_SUPER_ADMINISTRATORS = [
  ['Membres & Rôles', 'AdminRoles'],
  ['Suivi des demandes', 'AdminSuiviBorrows'],
  ['Informations Tezi Varandel', 'AdminOrganization'],
  ['Points relais', 'AdminDepots'],
  ['Configuration', 'AdminSettings'],
  ['Feature flags', 'FeatureFlags'],
  ['Secrets & Tests', 'AdminSecrets'],
  ['Timeline testeurs', 'TesterTimeline'],
  ['Défis & badges', 'AdminGamification'],
] as const;

beforeEach(() => jest.spyOn(Alert, 'alert').mockReturnValue());
afterEach(() => jest.restoreAllMocks());

test('a tile counts what waits, and leads to it, as the entries below do', async () => {
  const summary = {
    users: { active: 40, suspended: 3 },
    books: { total: 150 },
    borrows: { active: 12, overdue: 4 },
    pending_borrow_requests: 5,
  };
  const answers = [
    { of: '/admin/dashboard', data: summary },
    { of: '/members?status=pending_admin&limit=1', data: [], pagination: { total: 2 } },
    { of: '/catalog-requests?status=pending&limit=1', data: [], pagination: { total: 7 } },
  ];
  interrupt((request, reply) => {
    if (request.endsWith('/auth/me')) {
      return reply().then(async (response) => {
        const { data, ...rest } = await response.json();
        return Response.json({ ...rest, data: { ...data, is_relay_member: true } });
      });
    }
    const answer = answers.find(({ of }) => request.endsWith(of));
    return answer && Response.json({ success: true, ...answer });
  });
  const navigation = await open(SUPER);
  await screen.findByText('Bonjour Hasina');
  for (const [name, route, params] of [
    ['À valider : 2', 'AdminPendingMembers'],
    ['En retard : 4', 'AdminBorrows', { filter: 'overdue' }],
    ['Demandes catalogue : 7', 'AdminCatalogRequests'],
    ['Suspendus : 3', 'AdminSanctions'],
    ['Membres actifs : 40', 'AdminRoles'],
    ['Livres : 150', 'Catalogue'],
    ['Emprunts actifs : 12', 'AdminBorrows', { filter: 'active' }],
    ["Demandes d'emprunt : 5", 'AdminBorrows', { filter: 'pending,accepted' }],
    ...FOR_SUPER_ADMINISTRATORS,
    ['Inscriptions en attente', 'AdminPendingMembers'],
    ['Demandes de catalogue', 'AdminCatalogRequests'],
    ['Sanctions', 'AdminSanctions'],
    ['Transfert en lot', 'MemberBatch'],
    ['Top contributeurs', 'TopContributors'],
    ["Journal d'audit", 'AdminAuditLog'],
    ['Catalogue', 'Catalogue'],
    ['Ajouter un livre', 'AddBook'],
    ['Dashboard emprunts', 'AdminBorrows'],
    ['Rappels', 'Reminders'],
    // This relay member has no relay point.
    ['Mon dépôt', 'Depots'],
    ['Demandes de récupération', 'PickupRequests'],
    ['Colis à valider', 'Depots'],
    ['Inventaire', 'InventorySession'],
  ] as const) {
    fireEvent.press(await screen.findByLabelText(name));
    await waitFor(() => expect(navigation.getCurrentRoute()).toMatchObject({ name: route }));
    expect(navigation.getCurrentRoute()?.params).toEqual(params);
    act(() => navigation.goBack());
  }
  await screen.findByText('Bonjour Hasina');
  for (const [name, waiting] of [
    ['Inscriptions en attente', /2$/],
    ['Demandes de catalogue', /7$/],
    ['Sanctions', /3$/],
    ['Catalogue', /99\+$/],
    ['Dashboard emprunts', /4$/],
  ] as const) {
    expect(screen.getByRole('button', { name })).toHaveTextContent(waiting);
  }

  fireEvent.press(screen.getByRole('button', { name: "Voir l'application" }));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Home'));
  act(() => navigation.goBack());

  fireEvent.press(await screen.findByRole('button', { name: 'Se déconnecter' }));
  const [title, , buttons] = jest.mocked(Alert.alert).mock.lastCall!;
  expect(title).toBe('Déconnexion');
  act(() => void buttons?.at(-1)?.onPress?.());
  await waitFor(() => expect(screen.queryByText('Bonjour Hasina')).toBeNull());
});

test('each sees the menu of their role, and an administrator with a relay point their own', async () => {
  const navigation = await open(ADMIN);
  await screen.findByLabelText('À valider : 8');
  // This administrator is a relay member too, and has a relay point.
  for (const label of ['Mon dépôt', 'Sanctions', "Journal d'audit", 'Inventaire']) {
    screen.getByLabelText(label);
  }
  for (const [label] of FOR_SUPER_ADMINISTRATORS) {
    expect(screen.queryByLabelText(label)).toBeNull();
  }
  fireEvent.press(screen.getByLabelText('Mon dépôt'));
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'RelayTransfer',
      params: { depotId: expect.any(Number), depotName: expect.stringMatching(/./) },
    }),
  );
  act(() => navigation.goBack());
  fireEvent.press(await screen.findByLabelText('Scanner un QR'));
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'QRScan',
      params: { mode: 'auto-scan' },
    }),
  );
});

test.each([
  ['refused', () => Response.json({ success: false })],
  ['busy', () => Response.json({ success: false, message: 'Non' }, { status: 500 })],
  ['lost', () => Promise.reject(new TypeError())],
])('a %s request leaves its own figures unknown', async (_what, answer) => {
  interrupt((request) => (request.endsWith('/admin/dashboard') ? answer() : undefined));
  await open(SUPER);
  await screen.findByLabelText('À valider : 8');
  screen.getByLabelText('En retard');
});

test('the welcome comes until it has been read', async () => {
  await open(ADMIN);
  await waitFor(() => expect(Alert.alert).toHaveBeenCalledTimes(1));
  const [title, , buttons] = jest.mocked(Alert.alert).mock.calls[0]!;
  expect(title).toBe("Bienvenue dans l'espace admin");
  buttons?.[0]?.onPress?.();
  expect(await AsyncStorage.getItem('tezi_admin_onboarded')).toBe('1');
});
