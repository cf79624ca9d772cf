import AsyncStorage from '@react-native-async-storage/async-storage';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';

import { getToken } from '../api/client/session';
import { interrupt } from '../testing/interrupt';
import { App } from './App';
import { navigationRef } from './navigation/navigationRef';

beforeEach(async () => {
  await AsyncStorage.setItem('tezi_onboarded', '1');
  await AsyncStorage.setItem('tezi_first_login_done', '1');
});

afterEach(() => jest.restoreAllMocks());

async function signIn(phone: string, password = 'demo-1234') {
  fireEvent.changeText(await screen.findByPlaceholderText('034 12 345 67'), phone);
  fireEvent.changeText(screen.getByPlaceholderText('••••••••'), password);
  fireEvent.press(screen.getByRole('button', { name: 'Se connecter' }));
}

const OPEN_MENU = /^Ouvrir le menu d'actions/;
const openTab = async (name: string) => fireEvent.press(await screen.findByRole('tab', { name }));

test('a member signs in, moves between the tabs and signs out', async () => {
  render(<App />);
  await signIn('034 00 000 01', 'wrong');
  await screen.findByText(/incorrect/i);
  await signIn('+261 34 00 000 01');
  await openTab('Catalogue');
  // The keyboard leaves no room for the tabs, nor for the quick actions.
  const moveKeyboard = (event: string, height: number) =>
    act(() => {
      const endCoordinates = { height, screenY: 640 - height };
      DeviceEventEmitter.emit(event, { duration: 0, endCoordinates });
    });
  moveKeyboard('keyboardWillShow', 240);
  expect(screen.queryByRole('tab', { name: 'Espace' })).toBeNull();
  expect(screen.queryByLabelText(OPEN_MENU)).toBeNull();
  moveKeyboard('keyboardWillHide', 0);
  await openTab('Espace');
  fireEvent.press(await screen.findByRole('button', { name: 'Éditer mon profil' }));
  const cancel = await screen.findByRole('button', { name: 'Annuler les modifications du profil' });
  await waitFor(() => expect(screen.queryByLabelText(OPEN_MENU)).toBeNull());
  fireEvent.press(cancel);
  await screen.findByLabelText(OPEN_MENU);
  await openTab('Réglages');
  fireEvent.press(await screen.findByRole('button', { name: "Se déconnecter de l'application" }));
  await screen.findByText('Voulez-vous vraiment vous déconnecter ?');
  fireEvent.press(screen.getAllByRole('button', { name: 'Se déconnecter' }).at(-1)!);
  await screen.findByText('Connexion');
  expect(await getToken()).toBeNull();
});

test('the tabs share their answers: none is asked for twice', async () => {
  render(<App />);
  await signIn('034 00 000 02');
  const asked = interrupt();
  await screen.findByText('Livre du jour');
  for (const tab of ['Catalogue', 'Mes livres', 'Communauté', 'Espace', 'Tranokely']) {
    await openTab(tab);
    await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  }
  await waitFor(() => expect(asked).toContain('GET /api/users/me/goal'));
  const loaded = asked.filter((request) => request.startsWith('GET'));
  expect(loaded.filter((request, index) => loaded.indexOf(request) !== index)).toEqual([]);
});

test('the tabs and the quick actions count what is new, and an action opens its page', async () => {
  const replies: { [request: string]: object } = {
    'GET /api/notifications/unread-count-by-type': {
      by_type: { borrow: 150 },
      community: { total: 3 },
    },
    'GET /api/messages': {
      data: [{ user_uuid: 'a', unread: 4 }, { user_uuid: 'b' }, { unread: 3 }],
    },
  };
  interrupt((request) =>
    replies[request] ? Response.json({ success: true, ...replies[request] }) : undefined,
  );
  render(<App />);
  await signIn('034 00 000 01');
  const inside = async (role: 'tab' | 'button', name: string) =>
    within(await screen.findByRole(role, { name }));
  await (await inside('tab', 'Mes livres')).findByText('99+');
  await (await inside('tab', 'Communauté')).findByText('3');
  const openMenu = async () =>
    fireEvent.press(await screen.findByRole('button', { name: OPEN_MENU }));
  await openMenu();
  await (await inside('button', 'Mes messages')).findByText('7');
  fireEvent.press(screen.getByRole('button', { name: 'Publier une revue' }));
  await screen.findByRole('tab', { name: 'Revues', selected: true });
  // The member has read some messages since.
  replies['GET /api/messages'] = { data: [{ user_uuid: 'a', unread: 2 }] };
  await openMenu();
  await (await inside('button', 'Mes messages')).findByText('2');
  fireEvent.press(await screen.findByRole('button', { name: 'Trouver un relais' }));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('FindRelay'));
});

test('an account that is not admitted reads why, and can be left', async () => {
  render(<App />);
  for (const [phone, title] of [
    ['034 00 000 07', 'En attente de validation'],
    ['034 00 000 08', 'Compte suspendu'],
    ['034 00 000 09', 'Compte désactivé'],
    ['034 00 000 10', 'Compte non approuvé'],
  ] as const) {
    await signIn(phone);
    await screen.findByRole('header', { name: title });
    fireEvent.press(screen.getByRole('button', { name: 'Se déconnecter' }));
  }
  await screen.findByText('Connexion');
});

test('without a network another theme leaves the member signed in', async () => {
  render(<App />);
  await signIn('034 00 000 01');
  await openTab('Espace');
  await openTab('Réglages');
  interrupt(() => Promise.reject(new TypeError('Network request failed')));
  fireEvent.press(await screen.findByRole('button', { name: 'Thème Bois' }));
  // A new theme rebuilds the app, which then starts on the first tab.
  await screen.findByRole('tab', { name: 'Tranokely', selected: true });
});

test.each([
  ['', '', 'Numéro de téléphone et mot de passe requis'],
  ['034 00 00', 'x', 'Numéro de téléphone invalide (format attendu : 034 12 345 67)'],
])('the phone "%s" with the password "%s" is not sent', async (phone, password, message) => {
  render(<App />);
  await signIn(phone, password);
  await screen.findByText(message);
});

test('guards, tabs by their own names, and routes already open', async () => {
  render(<App />);
  await signIn('034 00 000 03');
  await screen.findByRole('tab', { name: 'Tranokely' });
  const go = (name: string, params?: object) =>
    act(() => navigationRef.dispatch(CommonActions.navigate(name, params)));
  const stack = () => navigationRef.getRootState()?.routes.map((route) => route.name);

  go('AddBook');
  await screen.findByText('Recherche par ISBN');
  go('AdminDashboard');
  await screen.findByText('Cette section est réservée aux administrateurs.');
  go('AdminRoles');
  await screen.findByText('Cette section est réservée au super-administrateur.');
  fireEvent.press(screen.getAllByRole('button', { name: 'Retour' }).at(-1)!);
  await waitFor(() => expect(stack()).toEqual(['MainTabs', 'AddBook', 'AdminDashboard']));
  go('BookDetail', { bookUuid: 'a' });
  go('BookDetail', { bookUuid: 'b' });
  expect(stack()).toEqual(['MainTabs', 'AddBook', 'AdminDashboard', 'BookDetail', 'BookDetail']);
  go('BookDetail', { bookUuid: 'a' });
  expect(stack()).toHaveLength(4);
  go('Community', { initialSubTab: 'events' });
  expect(stack()).toEqual(['MainTabs']);
  await screen.findByRole('tab', { name: 'Évènements', selected: true });
});
