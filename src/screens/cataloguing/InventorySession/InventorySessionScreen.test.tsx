import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { CameraView } from 'expo-camera';

import { books } from '../../../api/books';
import { cataloguing } from '../../../api/cataloguing';
import { api } from '../../../api/client/api';
import { tellChanged } from '../../../api/client/reloads';
import { TeziAlertProvider } from '../../../components/feedback/TeziAlertProvider';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt, loseAnswer } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { InventorySessionScreen } from './InventorySessionScreen';

// Only a phone has one.
const mockAccess = { granted: true, canAskAgain: true };
jest.mock('expo-camera', () => ({
  CameraView: 'CameraView',
  Camera: {
    getCameraPermissionsAsync: async () => ({ ...mockAccess }),
    requestCameraPermissionsAsync: async () => ({ ...mockAccess }),
  },
}));

/** Known to the public libraries only, to nobody, and to them again. */
const ANNA = '9782999800083';
const UNKNOWN = '9782000000006';
const MOBY_DICK = '9782999800021';
const FOUND_LATER = '9782000000013';
const NEW_BOOK = {
  title: 'Angano',
  author: 'Anonyme',
  condition_state: 'Neuf',
  initial_copy_location_type: 'unknown',
  initial_copy_count: 1,
} as const;

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));

const WithDialogs = () => (
  <TeziAlertProvider>
    <InventorySessionScreen />
  </TeziAlertProvider>
);
async function start() {
  const navigation = await openScreen('InventorySession', WithDialogs, {
    phone: '034 00 000 03',
    from: 'AdminDashboard',
  });
  await press('Démarrer une session');
  await press('Démarrer');
  await screen.findByRole('button', { name: 'Finaliser' });
  return navigation;
}
async function type(isbn: string) {
  const field = await screen.findByPlaceholderText('Saisie manuelle ISBN');
  fireEvent.changeText(field, isbn);
  await press('Ajouter le ISBN saisi manuellement');
  await waitFor(() => expect(field).toHaveDisplayValue(''));
}

afterEach(() => {
  mockAccess.granted = true;
  jest.restoreAllMocks();
});

test('books typed one after another, up to the one that is left to add by hand', async () => {
  const navigation = await start();
  interrupt();
  expect(screen.queryByText('Inventaire')).toBeNull();
  await press('Diminuer exemplaires');
  await press('Augmenter exemplaires');
  await press('Augmenter exemplaires');
  await press('Diminuer exemplaires');
  await press('État du livre : Usé');
  await type(` ${ANNA} `);
  expect(bodiesOf('POST')).toEqual([{ isbn: ANNA, conditionState: 'Usé', copyCount: 2 }]);
  screen.getByText('Anna Karénine ajouté');
  screen.getByText('1 scans · 1 créés');
  await type(ANNA);
  await type(UNKNOWN);
  screen.getByText('3 scans · 1 créés · 1 doublons · 1 erreurs');
  reads('ISBN 9782000000006 | ×2 · Usé | Anna Karénine | ×2 · Usé | Anna Karénine | ×2 · Usé');
  reads('ISBN 9782000000006 | ISBN non reconnu. | Anna Karénine | Léon Tolstoï');
  fireEvent.press(screen.getByRole('button', { name: `Retirer le scan ${UNKNOWN} de la liste` }));
  reads('Livres ajoutés (1) | Anna Karénine | ×2 · Usé');
  screen.getByText('Livres ajoutés (1)');
  expect(screen.queryByText('Livre ajouté')).toBeNull();
  await waitFor(async () =>
    expect((await books.list({ q: 'Anna Karénine' })).data).toMatchObject([
      { copies_available_count: 2 },
    ]),
  );

  await type(FOUND_LATER);
  await books.create({ ...NEW_BOOK, isbn: FOUND_LATER });
  await type(FOUND_LATER);
  await press('Retour');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard'));
  act(() => navigation.navigate('InventorySession'));
  await press('Finaliser');
  await screen.findByText('Session finalisée');
  screen.getByText('ISBN non reconnus (1)');
  reads('Session finalisée | 5 | Scans | 2 | Créés | 1 | Doublons | 2 | Erreurs');
  reads(`Angano | Anonyme | ISBN : ${FOUND_LATER} | Anna Karénine | Léon Tolstoï | ISBN : ${ANNA}`);
  await press(`Ajouter manuellement le livre ${UNKNOWN}`);
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'AddBook',
      params: { mode: 'manual', isbn: UNKNOWN },
    }),
  );
  // The summary is still there afterwards, and does not offer the same book again.
  act(() => navigation.goBack());
  await screen.findByText('Session finalisée');
  expect(screen.queryByText(/^ISBN non reconnus/)).toBeNull();
});

test('an ISBN whose scan got no answer stays in its field, and a session that is not given up stays open', async () => {
  await start();
  let answer = () => undefined as void;
  const held = new Promise<void>((resolve) => (answer = resolve));
  let scans = 0;
  interrupt((request, reply) => {
    if (request.endsWith('/abandon'))
      return Response.json({ success: false, message: 'Trop tard.' });
    if (!request.endsWith('/scan')) return undefined;
    scans += 1;
    return scans === 1 ? held.then(reply) : Promise.reject(new TypeError('cut'));
  });
  const field = await screen.findByPlaceholderText('Saisie manuelle ISBN');
  // The next one may be typed while the first is being added.
  fireEvent.changeText(field, MOBY_DICK);
  await press('Ajouter le ISBN saisi manuellement');
  fireEvent.changeText(field, '978');
  await act(async () => answer());
  await screen.findByText('1 scans · 1 créés');
  expect(field).toHaveDisplayValue('978');

  fireEvent.changeText(field, ANNA);
  await press('Ajouter le ISBN saisi manuellement');
  await screen.findByText(/^Erreur réseau/);
  await press('Ajouter le ISBN saisi manuellement');
  expect(field).toHaveDisplayValue(ANNA);
  await press('Abandonner la session');
  await press('Abandonner');
  await screen.findByText('Trop tard.');
  screen.getByRole('button', { name: 'Finaliser' });
});

test('a session without scans may lack its list and its totals', async () => {
  const data = { uuid: 's', title: 'Inventaire', total_scans: 0, total_created: null, items: null };
  interrupt((request) =>
    /(current|scan)$/.test(request) ? Response.json({ success: true, data }) : undefined,
  );
  mockAccess.granted = false;
  await openScreen('InventorySession', InventorySessionScreen, { phone: '034 00 000 03' });
  await screen.findByText('0 scans · 0 créés');
  screen.getByText('Aucun scan pour le moment');
  await screen.findByText('Autorisation caméra requise');
  expect(screen.UNSAFE_queryByType(CameraView)).toBeNull();
  mockAccess.granted = true;
  await press('Réessayer — demander la permission caméra');
  await waitFor(() => screen.UNSAFE_getByType(CameraView));
  expect(screen.queryByText('Autorisation caméra requise')).toBeNull();
  // An accepted scan without a title has added no book.
  await type(UNKNOWN);
  await screen.findByText('ISBN non reconnu');
});

test('a finished session does not come back with the next visit, and a new one starts', async () => {
  const navigation = await start();
  act(() => navigation.goBack());
  act(() => navigation.navigate('InventorySession'));
  await press('Finaliser');
  await press('Terminé');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('AdminDashboard'));
  act(() => navigation.navigate('InventorySession'));
  await press('Démarrer une session');
  interrupt();
  fireEvent.changeText(screen.getByLabelText('Titre de la session'), 'Au café');
  await press('Sélectionner le dépôt Café des Jacarandas');
  await press('Démarrer');
  await screen.findByRole('button', { name: 'Finaliser' });
  expect(bodiesOf('POST')).toEqual([{ title: 'Au café', depotId: 2, isOrgCenter: false }]);
  screen.getByText('Au café');

  await type(ANNA);
  await press('Abandonner la session');
  await press('Abandonner');
  await screen.findByText('Aucune session active');
  await waitFor(async () => expect((await books.list({ q: 'Anna Karénine' })).data).toEqual([]));
  await press('Démarrer une session');
  await press('Aucun dépôt, bibliothèque perso');
  await press('Démarrer');
  await screen.findByText('Aucun scan pour le moment');
  expect(bodiesOf('POST').at(-1)).toEqual({ title: 'Au café', depotId: null, isOrgCenter: false });
});

test('a session that has begun or ended unseen is shown as it is', async () => {
  let cut: string | null = '/current';
  interrupt((request, reply) => (cut && request.endsWith(cut) ? loseAnswer(reply) : undefined));
  await openScreen('InventorySession', InventorySessionScreen, { phone: '034 00 000 03' });
  await screen.findByText('Aucune session active');
  cut = '/start';
  await press('Démarrer une session');
  await press('Démarrer');
  await screen.findByRole('button', { name: 'Finaliser' });
  await waitFor(() => expect(screen.queryByText('Nouvelle session')).toBeNull());

  const { data } = await cataloguing.currentSession();
  cut = null;
  // On another phone.
  await api.post(`/api/retroactive/inventory-session/${data!.uuid}/finalize`);
  await press('Finaliser');
  await screen.findByText("Cette session d'inventaire n'est plus ouverte.");
  await screen.findByText('Aucune session active');

  await press('Démarrer une session');
  cut = '/current';
  await press('Démarrer');
  await screen.findByText('Session démarrée !');
  cut = null;
  await press('Démarrer une session');
  await press('Démarrer');
  await screen.findByRole('button', { name: 'Finaliser' });
});

test('a code before the camera counts once, and nothing is read while a scan is sent', async () => {
  // The three seconds pass when the test says so, however busy the machine is.
  let clock = Date.now();
  jest.spyOn(Date, 'now').mockImplementation(() => (clock += 1));
  let answer = () => undefined as void;
  const held = new Promise<void>((resolve) => (answer = resolve));
  const asked = interrupt((request, reply) =>
    request.endsWith('/scan') ? held.then(reply) : undefined,
  );
  const scans = () => asked.filter((request) => request.endsWith('/scan')).length;

  const navigation = await start();
  const camera = await waitFor(() => screen.UNSAFE_getByType(CameraView));
  const read = (...codes: string[]) =>
    act(async () => codes.forEach((data) => camera.props.onBarcodeScanned({ data })));
  await read(ANNA, ANNA, MOBY_DICK);
  await waitFor(() => expect(scans()).toBe(1));
  expect(screen.getByRole('button', { name: 'Finalisation en cours' })).toBeDisabled();
  expect(screen.getByRole('button', { name: 'Abandonner la session' })).toBeDisabled();
  clock += 3000;
  await act(async () => answer());
  await screen.findByText('1 scans · 1 créés');

  await read(ANNA);
  expect(scans()).toBe(1);
  await read(MOBY_DICK);
  await screen.findByText('2 scans · 2 créés');
  clock += 3000;
  await read(MOBY_DICK);
  await screen.findByText('3 scans · 2 créés · 1 doublons');

  // Nothing is added unseen, behind a question or another page.
  await press('Abandonner la session');
  await screen.findByText('Abandonner la session ?');
  await read(ANNA);
  await press('Annuler');
  await waitFor(() => expect(screen.queryByText('Abandonner la session ?')).toBeNull());
  expect(scans()).toBe(3);
  act(() => navigation.navigate('Map'));
  await waitFor(() => expect(screen.UNSAFE_queryByType(CameraView)).toBeNull());
});

test('the summary follows a lost answer, once the service can be asked again', async () => {
  await start();
  await type(UNKNOWN);
  let isCut = true;
  interrupt((request, reply) =>
    isCut && /(current|finalize)$/.test(request) ? loseAnswer(reply) : undefined,
  );
  await press('Finaliser');
  await screen.findByText('Erreur lors de la finalisation', {}, { timeout: 10_000 });
  isCut = false;
  act(() => tellChanged('inventory'));
  await screen.findByText('Session finalisée');
  screen.getByText('ISBN non reconnus (1)');
});
