import AsyncStorage from '@react-native-async-storage/async-storage';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { AdminDashboardScreen } from './AdminDashboardScreen';

const [ADMIN, SUPER] = ['034 00 000 05', '034 00 000 06'];
const open = (phone: string) => openScreen('AdminDashboard', AdminDashboardScreen, { phone });

beforeEach(() => jest.spyOn(Alert, 'alert').mockReturnValue());
afterEach(() => jest.restoreAllMocks());

test('each sees the menu of their role, and a tile leads to what it counts', async () => {
  const navigation = await open(ADMIN);
  await screen.findByLabelText('À valider : 8');
  // This administrator is a relay member too, and has a relay point.
  for (const label of ['Mon dépôt', 'Sanctions', "Journal d'audit", 'Inventaire']) {
    screen.getByLabelText(label);
  }
  for (const label of ['Membres & Rôles', 'Configuration', 'Secrets & Tests', 'Défis & badges']) {
    expect(screen.queryByLabelText(label)).toBeNull();
  }
  fireEvent.press(screen.getByLabelText(/^En retard : /));
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'AdminBorrows',
      params: { filter: 'overdue' },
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
