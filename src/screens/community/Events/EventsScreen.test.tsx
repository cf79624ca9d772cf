import { fireEvent, screen } from '@testing-library/react-native';

import { interrupt } from '../../../testing/interrupt';
import { openScreen } from '../../../testing/openScreen';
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
  expect(screen.queryByText('Créer')).toBeNull();

  await press('button', 'Trier par Popularité');
  expect(cards()[0]).toMatch(/27 inscrits sur 60/);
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

test.each([
  ['without a connection', lost, 'Connexion indisponible.'],
  ['while the service is busy', tooMany, /^Trop de requêtes/],
])('%s the coming events are those that the phone has kept', async (_, fail, failure) => {
  const notice = 'Mode hors-connexion — événements en cache (lecture seule).';
  let isCut = false;
  const asked = interrupt((request) =>
    isCut && request.includes('/api/events') ? fail() : undefined,
  );
  await openScreen('Events', EventsScreen, { phone: ADMIN });
  await screen.findByText('Créer');
  await screen.findByText('Complet');
  await press('tab', 'Passés');
  await screen.findAllByText(/2026|2027|2028/);
  isCut = true;
  await press('tab', 'À venir');
  // The notice above the list, and the toast.
  expect(await screen.findAllByText(notice)).toHaveLength(2);
  const { length } = asked;
  fireEvent(screen.getByText('Complet'), 'endReached');
  expect(asked).toHaveLength(length);

  await press('tab', 'Passés');
  await screen.findByText(failure);
  expect(screen.queryAllByText(notice).length).toBeLessThan(2);
});
