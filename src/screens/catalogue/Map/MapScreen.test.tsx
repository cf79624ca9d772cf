import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { WebView } from 'react-native-webview';

import type { NavMessage, PageMessage } from '../../../components/map/mapMessages';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { ThemeProvider } from '../../../theme/ThemeProvider';
import { MapScreen } from './MapScreen';

const mockPost = jest.fn<void, [string]>();
const mockRun = jest.fn<void, [string]>();

// The web view is native code, which Jest does not have.
jest.mock('react-native-webview', () => {
  const { useImperativeHandle } = jest.requireActual<typeof import('react')>('react');
  return {
    WebView({ ref }: { ref: React.Ref<object> }) {
      useImperativeHandle(ref, () => ({ postMessage: mockPost, injectJavaScript: mockRun }));
      return null;
    },
  };
});

jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: async () => ({ granted: true }),
  getCurrentPositionAsync: async () => ({ coords: { latitude: -18.9, longitude: 47.5 } }),
}));

/** Two places within a few metres of each other. */
const books = ['Isoraka', 'Analakely'].map((location_name, i) => ({
  lat: -18.879123,
  lng: 47.507456,
  location_name,
  books_count: 2,
  books: [{ uuid: `book ${i}`, copy_uuid: `copy ${i}`, title: `Livre de ${location_name}` }],
}));

const unlisted = { lat: -18.8, lng: 47.5, location_name: 'Ivato', books_count: 1 };
const depots = [{ id: 7, name: 'Kiosque', address: 'Rue 1', lat: -18.7, lng: 47.5 }];

/** The messages to the map's web page since the last call. */
const told = () => mockPost.mock.calls.splice(0).map(([text]) => JSON.parse(text));
const tell = (message: PageMessage) =>
  fireEvent(screen.UNSAFE_getByType(WebView), 'message', {
    nativeEvent: { data: JSON.stringify(message) },
  });

afterEach(() => jest.restoreAllMocks());

async function openMap(params?: object, embedded?: boolean) {
  interrupt((request) =>
    request.startsWith('GET /api/map')
      ? new Response(
          JSON.stringify({ success: true, data: { books: [...books, unlisted], depots } }),
        )
      : undefined,
  );
  const Themed = () => (
    <ThemeProvider>
      <MapScreen embedded={embedded} />
    </ThemeProvider>
  );
  const navigation = await openScreen('Map', Themed, { params, from: 'Home' });
  await waitFor(() => screen.UNSAFE_getByType(WebView));
  await screen.findByRole('button', { name: 'Me localiser' });
  return navigation;
}

test('the page is told nothing before it is ready, then all that there is', async () => {
  const navigation = await openMap({
    focusLat: '-18.9',
    focusLng: 47.5,
    focusLabel: 'Fête du livre',
  });
  expect(told()).toEqual([]);
  tell({ a: 'ready' });
  await waitFor(() => expect(mockPost.mock.calls.join()).toContain('tezi'));
  const messages = told();
  const near = books.map((place) => ({ ...place, lat: -18.879, lng: 47.507 }));
  const payload = { books: [...near, { ...unlisted, books: [] }], depots, members: [] };
  expect(messages).toContainEqual({ type: 'data', payload });
  const popup = { kind: 'event', name: 'Fête du livre', sub: null };
  expect(messages).toContainEqual({ type: 'focus', lat: -18.9, lng: 47.5, popup });
  // A phone may unload the map's page: it then starts empty.
  tell({ a: 'ready' });
  await waitFor(() => expect(told()).toContainEqual({ type: 'data', payload }));
  tell({ a: 'maplib_missing' });
  await screen.findByText("Leaflet n'a pas pu s'initialiser. Carte indisponible.");
  fireEvent.press(screen.getByRole('button', { name: 'Retour' }));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('Home'));
});

test('in the catalogue the map shows the head office too, and has no heading of its own', async () => {
  await openMap(undefined, true);
  tell({ a: 'ready' });
  await waitFor(() => expect(mockPost.mock.calls.join()).toContain('tezi'));
  expect(told()).toContainEqual({
    type: 'tezi',
    lat: -18.9079,
    lng: 47.5289,
    name: 'Tezi Varandel',
    address: 'Escalier de Rainandriamampandry, Faravohitra, Antananarivo',
    books_count: 13,
  });
  expect(screen.queryByRole('button', { name: 'Retour' })).toBeNull();
});

test('the search is sent when typing pauses, a layer at once', async () => {
  await openMap();
  tell({ a: 'ready' });
  await waitFor(() => expect(mockPost.mock.calls.join()).toContain('tezi'));
  told();

  const field = screen.getByPlaceholderText('Titre, auteur, relais, dépôt…');
  for (const text of ['l', 'li', 'liv ']) fireEvent.changeText(field, text);
  screen.getByText('Livre de Isoraka');
  fireEvent.press(screen.getByRole('button', { name: 'Masquer la couche Relais' }));
  const L = { books: true, relays: false, members: true };
  const filter = { type: 'filter', q: 'liv', L };
  expect(told()).toEqual([filter]);
  await waitFor(() => expect(told()).toEqual([filter]));

  fireEvent.changeText(field, 'kiosk');
  screen.getByText('Aucun résultat pour « kiosk »');
  fireEvent.changeText(field, 'ki');
  fireEvent.press(screen.getByRole('button', { name: 'Kiosque, Rue 1' }));
  const popup = { kind: 'depot', id: '7', name: 'Kiosque', sub: 'Rue 1' };
  expect(told()).toEqual([{ type: 'focus', lat: -18.7, lng: 47.5, popup }]);
  expect(screen.queryByText('Points relais')).toBeNull();

  fireEvent(field, 'focus');
  screen.getByText('Points relais');
  fireEvent.press(screen.getByRole('button', { name: 'Fermer les suggestions' }));
  expect(screen.queryByText('Points relais')).toBeNull();

  fireEvent.press(screen.getByRole('button', { name: 'Afficher la couche Relais' }));
  expect(told()).toEqual([{ type: 'filter', q: 'ki', L: { ...L, relays: true } }]);

  fireEvent.press(screen.getByRole('button', { name: 'Zoom avant' }));
  expect(mockRun.mock.lastCall?.[0]).toContain('zoomIn()');
  fireEvent.press(screen.getByRole('button', { name: 'Zoom arrière' }));
  expect(mockRun.mock.lastCall?.[0]).toContain('zoomOut()');
  fireEvent.press(screen.getByRole('button', { name: 'Afficher la légende' }));
  reads('Marqueurs | Livres | Relais / Points relais | Membres | Tezi Varandel (siège)');
  fireEvent.press(screen.getByRole('button', { name: 'Masquer la légende' }));
  expect(screen.queryByText('Marqueurs')).toBeNull();
  fireEvent.press(screen.getByRole('button', { name: 'Me localiser' }));
  await waitFor(() => expect(told()).toContainEqual({ type: 'locate', lat: -18.9, lng: 47.5 }));
});

test.each<[Omit<NavMessage, 'a'>, string, object]>([
  [{ type: 'book', id: 'b', copyId: 'c' }, 'BookDetail', { bookUuid: 'b', copyUuid: 'c' }],
  [{ type: 'member', id: 'm' }, 'UserProfile', { userUuid: 'm' }],
  [{ type: 'relay', id: 'r' }, 'RelayMembers', { relayUuid: 'r' }],
  [{ type: 'depot', id: '7' }, 'DepotBooks', { depotId: '7', depotName: 'Kiosque' }],
  [{ type: 'depot', id: '8' }, 'DepotBooks', { depotId: '8' }],
  [{ type: 'tezi' }, 'Catalogue', { filter: 'org', subTab: 'list' }],
])('the button of a marker, %j, leads to %s', async (message, name, params) => {
  const navigation = await openMap();
  tell({ a: 'nav', ...message });
  await waitFor(() => expect(navigation.getCurrentRoute()).toMatchObject({ name }));
  expect(navigation.getCurrentRoute()?.params).toEqual(params);
});

test('a place lists its own books, not those of its neighbour', async () => {
  const navigation = await openMap();
  const key = '-188790_475070';
  tell({ a: 'book_group', key, location: 'Chez Rasoa' });
  screen.getByText('Livres chez Rasoa');
  const openGroup = () => tell({ a: 'book_group', key, location: 'Analakely' });
  openGroup();
  screen.getByText('Livres à Analakely');
  // A tapped notification leads away, and the list is closed on return.
  act(() => navigation.navigate('About'));
  act(() => navigation.goBack());
  expect(screen.queryByText('Livres à Analakely')).toBeNull();
  openGroup();
  fireEvent.press(screen.getByRole('button', { name: 'Fermer' }));
  await waitFor(() => expect(screen.queryByText('Livres à Analakely')).toBeNull());
  openGroup();
  fireEvent.press(screen.getByRole('button', { name: 'Voir Livre de Analakely' }));
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('BookDetail'));
  expect(navigation.getCurrentRoute()?.params).toEqual({ bookUuid: 'book 1', copyUuid: 'copy 1' });
});
