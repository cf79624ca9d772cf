import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { FlatList, Linking } from 'react-native';

import type { RelayDirectoryEntry } from '../../../api/places';
import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { FindRelayScreen } from './FindRelayScreen';

const WITHOUT_POSITION = '034 00 000 11';

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const openTab = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));

afterEach(() => jest.restoreAllMocks());

test('a search finds what is written with accents, within the tab', async () => {
  await openScreen('FindRelay', FindRelayScreen, { phone: WITHOUT_POSITION });
  await press(/^Rechercher un relais/);
  fireEvent.changeText(screen.getByLabelText('Champ de recherche de relais'), ' COTE MAHA ');
  await screen.findByText('1 relai · triés par nom');
  screen.getByText('Kiosque du lac Anosy');

  // The nearest relay members come first: the list must not stay scrolled to its middle.
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToOffset');
  openTab('Membres Relais');
  expect(scroll).toHaveBeenCalledWith({ offset: 0, animated: false });
  screen.getByText(/^Aucun relais ne correspond à « COTE MAHA »\./);
  fireEvent.press(screen.getAllByRole('button', { name: 'Effacer la recherche' })[1]!);
  await screen.findByText(/^\d+ relais · triés par nom$/);
  expect(screen.queryByText('Point Relais')).toBeNull();

  // A closed search leaves nothing out.
  fireEvent.changeText(screen.getByLabelText('Champ de recherche de relais'), 'bakoly');
  await screen.findByText('1 relai · triés par nom');
  await press('Fermer la recherche');
  await screen.findByText(/^\d+ relais · triés par nom$/);
  expect(screen.queryByLabelText('Champ de recherche de relais')).toBeNull();
});

test('a picked position is saved once and sorts the relays; one from a link is not', async () => {
  const asked = interrupt();
  const navigation = await openScreen('FindRelay', FindRelayScreen, { phone: WITHOUT_POSITION });
  await press(/^Localisation non définie/);
  expect(navigation.getCurrentRoute()?.params).toEqual({ returnScreen: 'FindRelay' });

  const comeBack = (pickedLat: unknown, pickedLng: unknown) =>
    act(() =>
      navigation.dispatch(
        CommonActions.navigate('FindRelay', { pickedLat, pickedLng }, { merge: true, pop: true }),
      ),
    );
  comeBack('1', '2');
  comeBack(-18.9, 47.5);
  await screen.findByText('Position enregistrée — distances actualisées.');
  await screen.findByText(/triés par distance$/);
  expect(screen.queryByRole('button', { name: /^Localisation non définie/ })).toBeNull();
  expect(asked.filter((request) => request.startsWith('PATCH'))).toHaveLength(1);
  expect(asked.at(-1)).toBe('GET /api/depots/directory?lat=-18.9&lng=47.5');
});

test('what the cards say, where they lead, and which numbers are called', async () => {
  const dial = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const items: RelayDirectoryEntry[] = [
    {
      kind: 'depot',
      id: 1,
      name: 'Chez Hery',
      type: 'member',
      manager_name: 'Hery',
      description: 'Sonnez deux fois.',
      books_count: 3,
      phone: '+261 (34) 00-00',
      opening_hours: '"Lun 8h-9h"',
      distance_km: 0.4567,
      latitude: -18.9,
      longitude: 47.5,
    },
    { kind: 'org', name: 'Siège central', city: 'Tana', phone: '034 00 000 00' },
    {
      kind: 'member',
      uuid: 'u1',
      name: 'Onja',
      phone: '034/12',
      relay_hours: 'Sam 9h-10h',
      relay_depot_name: 'Le Kiosque',
      relay_depot_active: false,
      distance_km: 12.34,
    },
  ];
  interrupt((request) =>
    request.includes('/directory')
      ? Response.json({ success: true, data: { items, myPosition: { lat: -18.9, lng: 47.5 } } })
      : undefined,
  );
  const navigation = await openScreen('FindRelay', FindRelayScreen);
  await screen.findByText('3 relais · triés par distance');
  reads(`Chez Hery | Point Relais | Domicile | 457 m | Adresse non précisée | Responsable : Hery |
    +261 (34) 00-00 | Lun 8h-9h | Sonnez deux fois. | Livres (3) | Carte | Appeler`);
  reads(`Onja | Membre Relais | 12,3 km | Localisation non précisée |
    Point relais : Le Kiosque (inactif) | Disponible : Sam 9h-10h | 034/12 |
    Livres (0) | Contacter | Profil | Appeler`);
  // The head office has neither a profile nor messages.
  reads('Siège central | Siège | Tana | 034 00 000 00 | Appeler | O | Onja');
  for (const [name, route, params] of [
    [/^Voir les livres du point relais/, 'DepotBooks', { depotId: 1, depotName: 'Chez Hery' }],
    [/^Voir les livres du membre/, 'DepotBooks', { memberUuid: 'u1', memberName: 'Onja' }],
    [/^Contacter/, 'Conversation', { userUuid: 'u1', userName: 'Onja' }],
    ['Voir Chez Hery sur la carte', 'Map', { focusLat: -18.9, focusLabel: 'Chez Hery' }],
  ] as const) {
    await press(name);
    expect(navigation.getCurrentRoute()).toMatchObject({ name: route, params });
    act(() => navigation.goBack());
  }
  fireEvent.press(screen.getAllByRole('button', { name: 'Voir le profil de Onja' }).at(-1)!);
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'UserProfile',
    params: { userUuid: 'u1' },
  });
  act(() => navigation.goBack());
  await press('Appeler Onja au 034/12');
  await screen.findByText('Numéro de téléphone invalide');
  await press('Appeler +261 (34) 00-00');
  await press('Appeler 034 00 000 00');
  expect(dial.mock.calls).toEqual([['tel:+261340000'], ['tel:0340000000']]);
});

test('a failed load says why, and can be tried again', async () => {
  let isRefused = true;
  interrupt((request) =>
    isRefused && request.includes('/directory') ? Response.json({ success: false }) : undefined,
  );
  await openScreen('FindRelay', FindRelayScreen, { phone: '034 00 000 03' });
  await screen.findByText('Impossible de charger les relais.');
  expect(screen.queryByText('Aucun relais disponible')).toBeNull();
  isRefused = false;
  await press('Réessayer');
  await screen.findByText(/triés par distance$/);
  // Relay members are in the list too, and do not write to themselves.
  openTab('Membres Relais');
  await screen.findByRole('button', { name: /^Contacter Bakoly/ });
  screen.getByRole('button', { name: /^Voir les livres du membre relais Voahirana/ });
  expect(screen.queryByRole('button', { name: /^Contacter Voahirana/ })).toBeNull();
  await waitFor(() => expect(screen.queryByText('Impossible de charger les relais.')).toBeNull());
});
