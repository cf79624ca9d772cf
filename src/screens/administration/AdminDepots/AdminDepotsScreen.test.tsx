import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Alert } from 'react-native';

import { places } from '../../../api/places';
import { relayPoints } from '../../../api/relayPoints';
import { bodiesOf } from '../../../testing/bodiesOf';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { AdminDepotsScreen } from './AdminDepotsScreen';

let mockIsAllowed = true;
jest.mock('expo-location', () => ({
  Accuracy: {},
  requestForegroundPermissionsAsync: async () => ({ granted: mockIsAllowed }),
  getCurrentPositionAsync: async () => ({ coords: { latitude: -18.9139, longitude: 47.5201 } }),
}));

const open = async () => {
  const navigation = await openScreen('AdminDepots', AdminDepotsScreen, {
    phone: '034 00 000 05',
    from: 'AdminDashboard',
  });
  await screen.findByText('Relais Ankorondrano');
  return navigation;
};
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const type = (placeholder: string, text: string) =>
  fireEvent.changeText(screen.getByPlaceholderText(placeholder), text);

afterEach(() => jest.restoreAllMocks());

test('a point is created at a place of the map, with somebody in charge', async () => {
  // The service may list relay members too, who cannot run a second point.
  interrupt((request, answer) =>
    request.startsWith('GET /api/users/search?q=tsiry')
      ? answer().then(async (response) => {
          const { data } = await response.json();
          const relay = { uuid: 'lala', name: 'Lala', is_relay_member: 1 };
          return Response.json({ success: true, data: [relay, ...data] });
        })
      : undefined,
  );
  const navigation = await open();
  press('Créer un point relais');
  type('Nom du point relais', 'Librairie du Lac');
  type('Nom ou téléphone…', 'tsiry');
  const tsiry = await screen.findByRole('button', { name: /^Sélectionner Tsiry/ });
  expect(screen.queryByRole('button', { name: 'Sélectionner Lala' })).toBeNull();
  fireEvent.press(tsiry);
  press('Délier le membre');
  type('Nom ou téléphone…', 'tsiry');
  fireEvent.press(await screen.findByRole('button', { name: /^Sélectionner Tsiry/ }));
  fireEvent.changeText(screen.getByLabelText('Téléphone'), '034 00 000 77');
  fireEvent.press(screen.getByLabelText('Fermer le Dim'));
  press('Créer');
  await screen.findByText("L'adresse doit faire au moins 5 caractères.");

  // The member leaves the map without choosing a point.
  press('Choisir sur la carte');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('LocationPicker'));
  act(() => navigation.goBack());
  await screen.findByDisplayValue('Librairie du Lac');
  press('Choisir sur la carte');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('LocationPicker'));
  const picked = { pickedLat: -18.9193, pickedLng: 47.5246 };
  act(() => navigation.dispatch(StackActions.popTo('AdminDepots', picked, { merge: true })));
  await screen.findByText('Coordonnées : -18.91930, 47.52460 — quartier : Mahamasina');
  await screen.findByText('Adresse : Mahamasina');
  screen.getByText('Tsiry Rakotondrazaka · 034 00 000 13');
  press('Géolocaliser l’adresse');
  await screen.findByText(/^Coordonnées : .* — quartier : Mahamasina$/);

  press('Créer');
  await screen.findByText('Point relais créé — Tsiry Rakotondrazaka est désormais membre-relais');
  await screen.findByText('Librairie du Lac');
  expect(bodiesOf('POST').at(-1)).toEqual({
    name: 'Librairie du Lac',
    address: expect.stringMatching(/Mahamasina/),
    city: 'Mahamasina',
    phone: '034 00 000 77',
    opening_hours: 'Lun-Sam 8h-17h',
    latitude: expect.closeTo(-18.9, 1),
    longitude: expect.closeTo(47.5, 1),
    linked_member_uuid: expect.any(String),
  });
});

test('a point shows its state, and an edit outlasts a refusal', async () => {
  const points = [
    { id: 1, name: 'Relais Ankorondrano', address: 'Lot 14', phone: '034 00 000 03' },
    { id: 2, name: 'Relais vide', address: 'Ici', is_active: 0 },
  ];
  const ask = jest.spyOn(Alert, 'alert').mockReturnValue();
  let isRefused = true;
  interrupt((request) => {
    if (request === 'GET /api/depots') return Response.json({ success: true, data: points });
    if (!request.startsWith('PUT')) return undefined;
    return Response.json(isRefused ? { success: false, message: 'Non.' } : { success: true });
  });
  await open();
  reads('Relais Ankorondrano | Actif | Lot 14 | 034 00 000 03 | 0 livre(s) en dépôt | Désactiver');
  reads('Relais vide | Inactif | Ici | 0 livre(s) en dépôt | Activer');
  press('Modifier Relais vide');
  type('Nom du point relais', ' ');
  press('Enregistrer');
  await screen.findByText('Champs requis manquants.');
  type('Nom du point relais', 'Relais du Lac ');
  fireEvent.changeText(screen.getByLabelText('Téléphone'), '034 00 000 91');
  fireEvent.press(screen.getByRole('checkbox', { name: 'Activer ce point relais' }));
  press('Enregistrer');
  await screen.findByText('Non.');
  screen.getByDisplayValue('Relais du Lac ');
  isRefused = false;
  press('Enregistrer');
  await screen.findByText('Succès');
  await waitFor(() => expect(screen.queryByText('Modifier le point relais')).toBeNull());
  expect(bodiesOf('PUT').at(-1)).toEqual({
    name: 'Relais du Lac',
    address: 'Ici',
    phone: '034 00 000 91',
    opening_hours: null,
    is_active: 1,
  });
  press('Désactiver Relais Ankorondrano');
  await screen.findByText('Relais Ankorondrano désactivé');
  expect(ask).not.toHaveBeenCalled();
});

test('a look-up that ends late changes nothing of the place chosen since', async () => {
  let answer = () => {};
  const held = new Promise<void>((resolve) => (answer = resolve));
  let isCut = false;
  interrupt((request, reply) => {
    if (isCut && request.includes('/reverse?')) return Promise.reject(new TypeError());
    if (request.includes('/search?q=Nulle')) return Response.json([]);
    return request.includes('/search?q=Ivato') ? held.then(reply) : undefined;
  });
  const navigation = await open();
  press('Créer un point relais');
  type('Adresse', 'Ivato');
  press('Géolocaliser l’adresse');
  // The point would be created without its place.
  expect(screen.getByRole('button', { name: 'Créer' })).toBeDisabled();
  press('Utiliser ma position (GPS)');
  const here = /^Coordonnées : -18.91390, 47.52010/;
  await screen.findByText(here);
  await act(async () => answer());
  screen.getByText(here);
  // The address of the position replaces what was typed.
  await waitFor(() => expect(screen.getByPlaceholderText('Adresse').props.value).toMatch(/, /));

  // No address is found for the next place, and the former district must not stay.
  isCut = true;
  press('Choisir sur la carte');
  await waitFor(() =>
    expect(navigation.getCurrentRoute()).toMatchObject({
      name: 'LocationPicker',
      params: { initialLat: -18.9139, initialLng: 47.5201, returnScreen: 'AdminDepots' },
    }),
  );
  const toamasina = { pickedLat: -18.1492, pickedLng: 49.4023 };
  act(() => navigation.dispatch(StackActions.popTo('AdminDepots', toamasina, { merge: true })));
  await screen.findByText('Coordonnées : -18.14920, 49.40230');

  type('Adresse', 'Nulle part');
  press('Géolocaliser l’adresse');
  await screen.findByText('Géolocalisation échouée — le point sera créé sans coordonnées.');
  type('Nom du point relais', 'Librairie du Lac');
  press('Créer');
  await screen.findByText('Point relais créé');
  expect(bodiesOf('POST').at(-1)).toEqual({
    name: 'Librairie du Lac',
    address: 'Nulle part',
    city: '',
    phone: '',
    opening_hours: '7j/7 8h-17h',
  });
  await screen.findByText('Librairie du Lac');

  // The next point begins with empty fields.
  mockIsAllowed = false;
  press('Créer un point relais');
  expect(screen.getByPlaceholderText('Nom du point relais')).toHaveProp('value', '');
  expect(screen.getByPlaceholderText('Adresse')).toHaveProp('value', '');
  press('Utiliser ma position (GPS)');
  await screen.findByText(/^Permission de localisation refusée\./);
  press('Ouvrir la carte');
  await waitFor(() => expect(navigation.getCurrentRoute()?.name).toBe('LocationPicker'));
  mockIsAllowed = true;
});

test('saving a point leaves what a colleague has changed since the sheet opened', async () => {
  await open();
  press('Modifier Relais Ankorondrano');
  type('Nom du point relais', 'Relais du Lac');
  const saturdayEnd = screen.getByLabelText('Heure de fermeture Matin Sam');
  fireEvent.changeText(saturdayEnd, '7');
  press('Enregistrer');
  await screen.findByText(/^Horaires du Sam .*créneau requis/);
  fireEvent.changeText(saturdayEnd, '12');
  const { id } = (await places.depots()).data!.find(({ name }) => name === 'Relais Ankorondrano')!;
  await relayPoints.change(id, { phone: '034 99 999 99', is_active: 0 });
  press('Enregistrer');
  await screen.findByText('Succès');
  expect((await places.depots()).data).toContainEqual(
    expect.objectContaining({
      id,
      name: 'Relais du Lac',
      phone: '034 99 999 99',
      opening_hours: 'Lun-Ven 8h-18h, Sam 8h-12h',
      is_active: false,
    }),
  );
});

test('a point with books is switched off after a question, once, and a refusal says why', async () => {
  const ask = jest.spyOn(Alert, 'alert').mockImplementation((_title, _text, buttons) => {
    buttons?.at(-1)?.onPress?.();
  });
  const refusal = { success: false, message: 'Un lot est en route vers ce point.' };
  const asked = interrupt((request) =>
    request.startsWith('PUT') && bodiesOf('PUT').length > 1 ? Response.json(refusal) : undefined,
  );
  await open();
  press('Désactiver Relais Ankorondrano');
  press('Désactiver Relais Ankorondrano — chargement');
  await screen.findByText('Relais Ankorondrano désactivé');
  await screen.findByRole('button', { name: 'Activer Relais Ankorondrano' });
  expect(ask).toHaveBeenCalledTimes(1);
  const [, question, answers] = ask.mock.lastCall!;
  expect(question).toMatch(/^Relais Ankorondrano contient \d+ livre\(s\)\. /);
  expect(answers?.map(({ text }) => text)).toEqual(['Annuler', 'Confirmer']);
  expect(asked.filter((request) => request.startsWith('PUT'))).toHaveLength(1);
  expect(bodiesOf('PUT')).toEqual([{ is_active: 0 }]);

  press('Activer Relais Ankorondrano');
  await screen.findByText(refusal.message);
  await screen.findByRole('button', { name: 'Activer Relais Ankorondrano' });
  expect(ask).toHaveBeenCalledTimes(1);
});

test.each(['Lun-Ven 8h-12h 14h-18h (sauf jours fériés)', 'Lun-Sam 8h-24h'])(
  'a corrected address leaves the hours as they were written: %s',
  async (hours) => {
    await open();
    const point = async () =>
      (await places.depots()).data!.find(({ name }) => name === 'Relais Ankorondrano')!;
    await relayPoints.change((await point()).id, { opening_hours: hours });
    await screen.findByText('Relais Ankorondrano');
    press('Modifier Relais Ankorondrano');
    type('Adresse', 'Lot II J 12');
    press('Enregistrer');
    await screen.findByText('Succès');
    expect(await point()).toMatchObject({ address: 'Lot II J 12', opening_hours: hours });
  },
);

test('hours in an older writing are kept, and what was emptied stays empty', async () => {
  await open();
  press("Modifier Bibliothèque de l'école d'Ivandry");
  expect(screen.getByDisplayValue('Sur RDV')).toBeTruthy();
  type('Lun-Ven 8h-17h, Sam 8h-12h', ' ');
  type('Adresse', 'Ici');
  press('Enregistrer');
  await screen.findByText('Succès');
  await screen.findByText('Ici');
  press("Modifier Bibliothèque de l'école d'Ivandry");
  expect(screen.queryByDisplayValue('Sur RDV')).toBeNull();
});

test('hours that are no text, and a state that is not given, can be read and kept', async () => {
  const point = { id: 1, name: 'Relais Ankorondrano', is_active: null, book_count: '3' };
  const opening_hours = [{ day: 'Lundi', hours: '8h-12h' }];
  interrupt((request) => {
    const isList = request === 'GET /api/depots';
    if (!isList && !request.startsWith('PUT')) return undefined;
    return Response.json({ success: true, data: isList ? [{ ...point, opening_hours }] : null });
  });
  await open();
  press('Modifier Relais Ankorondrano');
  screen.getByDisplayValue('Lundi: 8h-12h');
  press('Enregistrer');
  await screen.findByText('Succès');
  expect(bodiesOf('PUT')).toMatchObject([{ opening_hours: 'Lundi: 8h-12h', is_active: 1 }]);
});
