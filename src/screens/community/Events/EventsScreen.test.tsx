import AsyncStorage from '@react-native-async-storage/async-storage';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
import { reads } from '../../../testing/reads';
import { EventsScreen } from './EventsScreen';

const ADMIN = '034 00 000 05';
const cards = () =>
  screen
    .getAllByRole('button', { name: /inscrit/ })
    .map((card) => card.props.accessibilityLabel as string);
const press = async (role: 'tab' | 'button', name: string) =>
  fireEvent.press(await screen.findByRole(role, { name }));

afterEach(() => jest.restoreAllMocks());

test('coming events say how soon they are and whether there is room; they are searched and sorted', async () => {
  const navigation = await openScreen('Events', EventsScreen);
  await screen.findByText('Complet');
  expect(cards()[0]).toMatch(/^Lecture du soir .*, 18:00, à Jardin .*, 9 inscrits, Aujourd'hui$/);
  expect(cards()[1]).toMatch(/7 inscrits, Vous êtes inscrit, Demain$/);
  expect(cards()[2]).toMatch(/7 inscrits sur 8, Demain$/);
  expect(cards()[3]).toMatch(/20 inscrits sur 20, Complet$/);
  const full = screen.getByRole('button', { name: cards()[3] });
  reads('Complet | 2 | Rencontre avec une conteuse d’Ambositra', full);
  reads('20/20 inscrits | Par Lalaina', full);
  reads('Inscrit | Demain | Lecture à deux voix', screen.getByRole('button', { name: cards()[1] }));
  expect(screen.queryByText('Créer')).toBeNull();

  await press('button', 'Trier par Popularité');
  expect(cards()[0]).toMatch(/27 inscrits sur 60/);
  fireEvent(screen.getByText('Complet'), 'endReached');
  await screen.findByText('— fin de la liste —');
  fireEvent.changeText(screen.getByLabelText('Rechercher des événements'), ' RELIURE ');
  expect(cards()).toHaveLength(1);
  fireEvent.press(screen.getByText(/^Atelier reliure/));
  expect(navigation.getCurrentRoute()).toMatchObject({
    name: 'EventDetail',
    params: { uuid: /./ },
  });
});

const lost = () => {
  throw new TypeError('Network request failed');
};
const tooMany = () => Response.json({ success: false, code: 'RATE_LIMITED' }, { status: 429 });

const COPY = 'tezi_cache_events_upcoming';
const RECENT = 'Mode hors-connexion — événements en cache (lecture seule).';
const OLD = [
  'Événements en cache périmé — données potentiellement obsolètes.',
  'Mode hors-connexion — événements en cache périmé.',
];

test.each([
  ['without a connection', lost, 'Connexion indisponible.', 5, [RECENT, RECENT]],
  ['while the service is busy', tooMany, /^Trop de requêtes/, 7, OLD],
])('%s the coming events are those that the phone has kept', async (...row) => {
  const [, fail, failure, hours, notices] = row;
  let isCut = false;
  const asked = interrupt((request) =>
    isCut && request.includes('/api/events') ? fail() : undefined,
  );
  await openScreen('Events', EventsScreen, { phone: ADMIN });
  await screen.findByText('Créer');
  await screen.findByText('Complet');
  await press('tab', 'Passés');
  await screen.findAllByRole('button', { name: /inscrit/ });
  expect(screen.queryByText(/^Lecture du soir/)).toBeNull();
  isCut = true;
  const kept = JSON.parse((await AsyncStorage.getItem(COPY))!);
  const savedAt = kept.savedAt - hours * 3600_000;
  await AsyncStorage.setItem(COPY, JSON.stringify({ ...kept, savedAt }));
  await press('tab', 'À venir');
  // The notice above the list, and the toast.
  await waitFor(() =>
    expect(screen.getAllByText(/ en cache /).map(({ props }) => props.children)).toEqual(notices),
  );
  const { length } = asked;
  fireEvent(screen.getByText('Complet'), 'endReached');
  expect(asked).toHaveLength(length);

  await press('tab', 'Passés');
  await screen.findByText(failure);
  expect(screen.queryAllByText(/ en cache /).length).toBeLessThan(2);
});

test('administrators are offered to create the first event, members are not', async () => {
  interrupt((request) =>
    request.includes('/api/events') ? Response.json({ success: true, data: [] }) : undefined,
  );
  const navigation = await openScreen('Events', EventsScreen, { phone: ADMIN });
  await press('tab', 'Passés');
  await screen.findByText('Aucun événement passé');
  expect(screen.queryByText('Créer le premier événement')).toBeNull();
  await press('tab', 'À venir');
  await press('button', 'Créer le premier événement');
  expect(navigation.getCurrentRoute()?.name).toBe('EventForm');
  screen.unmount();

  await openScreen('Events', EventsScreen);
  await screen.findByText('Aucun événement à venir');
  expect(screen.queryByText('Créer le premier événement')).toBeNull();
});
